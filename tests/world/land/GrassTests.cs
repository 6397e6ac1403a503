using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.TreesManager;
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
}
