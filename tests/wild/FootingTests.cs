using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Play;

namespace Drelan.Kesh.Tests.Wild;

public sealed class FootingTests
{
    [Fact]
    public void Steps_sound_like_what_the_player_stands_on()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var fallenTree = LandSites.At(seed: 0, column: -1, row: 1).Centre;
        foreach (var (what, place, footing) in new[]
        {
            ("the stone at which Vizuv is called", StoryPlaces.VizuvStone, Footing.Stone),
            ("the log road to Vizuv's pond", StoryPlaces.InArena(new(0, 0, -40)), Footing.Wood),
            ("the water of Vizuv's pond", StoryPlaces.Arena, Footing.Water),
            ("a fallen tree", new(fallenTree.X, 0, fallenTree.Y), Footing.Wood),
        })
        {
            game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(place + 30 * Vector3.UnitY));
            game.Until(() => game.Bean<ITerrainManager>().IsFullLoaded(), 60, "All land is loaded");
            game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(place with { Y = Top(place) + 0.1f }));
            game.Step(50);
            Assert.Equal((what, footing), (what, game.In(player.Avatar!.SceneObject.Get<FigureSounds>()!.FindFooting)));
        }

        float Top(Vector3 place) => game.In(() =>
            game.Engine.Physics.Raycast(place + 20 * Vector3.UnitY, -Vector3.UnitY, out var hit, 40) ? hit.Point.Y : place.Y);
    }
}
