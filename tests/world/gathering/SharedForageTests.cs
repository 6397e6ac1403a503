using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.World;

public sealed class SharedForageTests
{
    private const string StonesKey = NotRefreshableSourcesManager.NotRefreshableSourcesStatePreferenceKey;

    [Fact]
    public void Of_two_players_who_pick_the_same_mushroom_one_gets_it()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
            Open(room[i]);
        var mushroom = new TreeSaveData { Hash = "-548046814", TreeTypeId = TerrainTreeType.MushroomWhite, Enabled = false, Coord = new TileCoord(-3, 2) };
        var answers = new List<bool>();
        for (var i = 0; i < room.Count; i++)
            room[i].In(() => room[i].Bean<ITerrainTreesManager>().SetTree(mushroom, answers.Add));
        room.Until(() => answers.Count == 2);
        Assert.Single(answers, true);

        // Whoever saw it vanish may ask again once it is back.
        room[0].In(() => room[0].Bean<ITerrainTreesManager>().ResetTree(mushroom.Hash));
        room.Step(10);
        room[1].In(() => room[1].Bean<ITerrainTreesManager>().SetTree(mushroom, answers.Add));
        room.Until(() => answers.Count == 3);
        Assert.True(answers[^1]);
    }

    [Fact]
    public void Of_two_counts_for_a_stone_the_smaller_is_true_whoever_wrote_it_how_often()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
            Open(room[i]);
        foreach (var (told, known) in new[] { (2, 2), (1, 1), (3, 1) })
        {
            var record = new NotRefreshableSourcesState { notRefreshableSources = { [-7] = new() { blocksCount = told } }, lastChangeActor = 2 };
            room[1].In(() => room[1].Bean<IRoomPropertiesManager>().SetProperty($"{StonesKey}/2", record, safe: false));
            room.Step(10);
            Assert.Equal(known, room[0].Bean<IPreferenceManager>().LoadValue(StonesKey, new NotRefreshableSourcesState()).BlocksOf(-7));
            Assert.Equal(known, room[1].Bean<IRoomPropertiesManager>().GetProperty<NotRefreshableSourcesState>(StonesKey)!.BlocksOf(-7));
        }
    }

    private static void Open(TestGame game) => game.Open(scene =>
    {
        var beans = new SceneObject("Beans");
        new ObjectBuilder(beans).With<MemoryPreferences>().With<LoadSceneManager>().With<RoomPropertiesManager>()
            .With<MainThreadExecutor>().With<ExternalThreadExecuter>().With<TerrainTreesManager>().With<NotRefreshableSourcesManager>();
        scene.Object(beans).Object("Context", o => o.With<SceneContext>(made => (made.IsTestContext, made.SingletonBeanPresetObjects) = (true, [beans])));
    });
}
