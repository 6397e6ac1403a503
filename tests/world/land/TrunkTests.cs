using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Player;

namespace Drelan.Kesh.Tests.World;

public sealed class TrunkTests
{
    [Fact]
    public void Trees_and_stones_are_solid_up_to_where_they_are_seen()
    {
        using var game = new PlayerGame().Land();
        var land = game.Game.Bean<ITerrainManager>().GetTerrainOnPoint(game.Position)!;
        foreach (var (thing, height, isSolid) in new[]
        {
            ("TreeWithHoney_1", 1.5f, true), ("TreeWithHoney_1Empty", 1.5f, true), ("TreeBig_1Empty", 1.5f, false),
            ("BoulderMossy_1", 0.5f, true), ("BoulderMossy_1", 1.8f, false),
            ("MoldOnFallenTree_1", 0.4f, true), ("MoldOnFallenTree_1", 0.9f, false),
        })
        {
            game.Game.In(() => land.SetTree(0, land.PrototypeOf(game.Game.Engine.Templates[$"Land/{thing}"]), isShown: true));
            game.Game.Step();
            var found = new List<Collider>();
            game.Game.In(() =>
            {
                var place = land.Transform.Position + land.Trees[0].Position * land.Size;
                game.Game.Engine.Physics.OverlapSphere(place + Vector3.UnitY * height, 0.1f, found);
            });
            Assert.True(found.Count > 0 == isSolid, $"{thing} is {(isSolid ? "not " : "")}solid {height} m above the ground.");
        }
    }

    [Fact]
    public void A_player_who_lands_on_a_boulder_stands_there_and_can_jump()
    {
        using var game = new PlayerGame().Land();
        var land = game.Game.Bean<ITerrainManager>().GetTerrainOnPoint(game.Position)!;
        game.Game.In(() => land.SetTree(0, land.PrototypeOf(game.Game.Engine.Templates["Land/BoulderMossy_1"]), isShown: true));
        var place = land.ToWorld(land.Trees[0]);
        game.Game.In(() => game.Player.Transform.Position = place + new Vector3(0.3f, 2, 0));
        game.Game.Step(100);
        var stand = game.Position;
        Assert.True(stand.Y > place.Y + 0.7f, $"The player has slid down to {stand - place}.");
        Assert.False(game.Player.Animator.GetBool("InAir"));
        game.Press(InputType.Jump);
        game.Game.Until(() => game.Position.Y > stand.Y + 0.8f, 1, "The player jumps");
    }
}
