using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.Kesh.Tests.Play;
using NSubstitute;

namespace Drelan.Kesh.Tests.World;

public sealed class GrassTests
{
    /// <summary>The renderer ignores grass for a tile that has some, even if it was none.</summary>
    [Fact]
    public void A_tile_that_is_gone_before_its_grass_is_made_gets_it_when_it_returns()
    {
        using var game = TestGame.WithBeans(o =>
        {
            TestUtils.Mock<IWorkbenchCraftManager>().GetWorkbenchInstances().Returns([]);
            o.With<GrassManager>();
        });
        var (coord, drawer) = (new TileCoord(2, -1), game.Bean<IGPUDrawer>());
        Tell(TileSate.Added, TileSate.Removed);
        drawer.DidNotReceive().AddInstances(coord, Arg.Any<List<DrawInstance>>());
        Tell(TileSate.Added);
        drawer.Received(1).AddInstances(coord, Arg.Any<List<DrawInstance>>());

        void Tell(params TileSate[] states)
        {
            var listener = game.Bean<ITerrainTreesManager>().ReceivedCalls()
                .SelectMany(call => call.GetArguments())
                .OfType<Action<TerrainTreeTileEventData>>()
                .Single();
            game.In(() => Array.ForEach(states, state => listener(new(coord, state))));
            game.Step(3);
        }
    }

    [Fact]
    public void No_grass_grows_through_the_carpet_of_Veles()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(new(StoryPlaces.VelesHill.X, 30, StoryPlaces.VelesHill.Y - 8));
        player.Game.In(player.Avatar!.GoToNav);
        var grass = player.Game.Bean<IGPUDrawer>();
        player.Until(() => !grass.IsGrowingAt(player.Position), "The grass has grown");
        player.Step(5);
        var throne = player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<GrasslessGround>()).Single().Transform;
        var tufts = (
            from field in ((Component)grass).SceneObject.AllBelow<InstanceField>()
            from cell in field.Cells
            from tuft in cell.Shown.ToArray()
            select throne.ToLocal(tuft.Position)).ToArray();
        Assert.Contains(tufts, tuft => MathF.Abs(tuft.X) < 4 && tuft.Z is > -5 and < 0);
        Assert.DoesNotContain(tufts, tuft => MathF.Abs(tuft.X) < 0.7f && tuft.Z is > -3.9f and < -0.9f);
    }
}
