using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.World;

public sealed class SharedForageTests
{
    [Fact]
    public void Only_one_of_two_players_gets_the_same_mushroom()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
            Open(room[i]);
        var mushroom = new TreeSaveData
        {
            Hash = "-548046814", TreeTypeId = TerrainTreeType.MushroomWhite, Enabled = false, Coord = new TileCoord(-3, 2),
        };
        var answers = new List<bool>();
        for (var i = 0; i < room.Count; i++)
            room[i].In(() => room[i].Bean<ITerrainTreesManager>().SetTree(mushroom, answers.Add));
        room.Until(() => answers.Count == 2);
        Assert.Single(answers, true);

        // A player who saw it disappear can get it once it is back, and not before.
        foreach (var isBack in new[] { false, true })
        {
            if (isBack)
                room[0].In(() => room[0].Bean<ITerrainTreesManager>().ResetTree(mushroom.Hash));
            room.Step(10);
            answers.Clear();
            room[1].In(() => room[1].Bean<ITerrainTreesManager>().SetTree(mushroom, answers.Add));
            room.Until(() => answers.Count == 1);
            Assert.Equal(isBack, answers[0]);
        }
    }

    private static void Open(TestGame game) => game.Open(scene =>
    {
        TestUtils.Mock<IWorkbenchCraftManager>().GetWorkbenchInstances().Returns([]);
        var beans = new SceneObject("Beans");
        new ObjectBuilder(beans).With<MemoryPreferences>().With<LoadSceneManager>().With<RoomPropertiesManager>()
            .With<MainThreadExecutor>().With<ExternalThreadExecuter>().With<TerrainTreesManager>();
        scene.Object(beans).Object("Context", o =>
            o.With<SceneContext>(made => (made.IsTestContext, made.SingletonBeanPresetObjects) = (true, [beans])));
    });
}
