using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Quests;

/// <summary>A scene with saves, a room and some content, in which all else is a substitute.</summary>
internal static class SavedScene
{
    /// <param name="game">Alone, or in a room.</param>
    /// <param name="substitute">Adds those that need more than an empty answer.</param>
    /// <param name="services">Adds those that are to be tested.</param>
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
            scene.Object(beans).Object("Context", o => o.With<SceneContext>(made => (made.IsTestContext, made.SingletonBeanPresetObjects) = (true, [beans])));
        });
    }
}
