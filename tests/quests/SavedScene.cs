using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Quests;

/// <summary>Opens a scene with saves, a room and some content, in which everything else is a substitute.</summary>
internal static class SavedScene
{
    /// <param name="game">A game that is alone or in a room.</param>
    /// <param name="substitute">Adds substitutes that need more than empty answers.</param>
    /// <param name="services">Adds the services that are tested.</param>
    public static void Open(TestGame game, Action substitute, IReadOnlyList<Database> content, Action<ObjectBuilder> services)
    {
        game.In(() =>
        {
            if (!game.Engine.Rooms.InRoom)
            {
                game.Engine.Rooms.OfflineMode = true;
                game.Engine.Rooms.Create("", new());
            }
            Mocks.ClearMocks();
            substitute();
        });
        game.Open(scene =>
        {
            var beans = new SceneObject("Beans");
            services(new ObjectBuilder(beans)
                .With<LoadSceneManager>().With<MainThreadExecutor>().With<SerializationKeyBuilder>().With<JSONSerializer>()
                .With<CryptographyManager>().With<PreferenceManager>().With<CloudPreferenceManager>().With<RoomPropertiesManager>()
                .With<DatabaseManager>(index => index.Databases = content));
            scene.Object(beans).Object("Context", o =>
                o.With<SceneContext>(made => (made.IsTestContext, made.SingletonBeanPresetObjects) = (true, [beans])));
        });
    }
}
