using System.Globalization;
using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Tests.Engine.Physics;

namespace Drelan.Kesh.Tests.Folk;

/// <summary>A villager walks to a place 12 m ahead of him.</summary>
public sealed class VillagerWalkTests
{
    private static readonly Vector3 goal = new(0, 0, 12);

    /// <param name="stands">The things in his way: the middle of each thing along x and z, and its lengths.</param>
    [Theory]
    [InlineData(true, "")]
    [InlineData(true, "0.1 4 0.5 0.5")]
    [InlineData(true, "0 4 0.6 0.6  0.9 6 0.6 0.6  -0.6 8 0.6 0.6")]
    [InlineData(true, "1 6 6 0.3")]
    [InlineData(true, "0.4 6 5 5")]
    [InlineData(true, "0 6 5 0.3  2.5 3.5 0.3 5  -2.5 3.5 0.3 5")]
    [InlineData(false, "0 10 4 0.3  0 14 4 0.3  2 12 0.3 4  -2 12 0.3 4")]
    [InlineData(false, "0 2 4 0.3  0 -2 4 0.3  2 0 0.3 4  -2 0 0.3 4")]
    public void A_villager_walks_round_obstacles_and_never_through_them(bool arrives, string stands)
    {
        var things = stands.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(length => float.Parse(length, CultureInfo.InvariantCulture))
            .ToArray();
        using var game = new TestGame(new() { Seed = 3 });
        var villager = Stand(game, things);
        var walk = new NPCWalk(villager, float.MinValue);

        var there = false;
        while (!there && walk.AstrayFor < 8)
        {
            game.Step();
            game.In(() => there = walk.Proceed(goal, Quaternion.Identity, 0.02f));
            for (var i = 0; i < things.Length; i += 4)
                Assert.False(MathF.Abs(villager.Position.X - things[i]) < things[i + 2] / 2
                    && MathF.Abs(villager.Position.Z - things[i + 1]) < things[i + 3] / 2,
                    $"He is in the wall at {villager.Position}.");
        }
        // He gives up as soon as he knows that there is no way.
        Assert.True(arrives ? there : float.IsInfinity(walk.AstrayFor),
            $"The villager is at {villager.Position} after {walk.AstrayFor} s off his way.");
    }

    [Fact]
    public void A_villager_waits_before_a_doorway_until_the_player_in_it_steps_aside()
    {
        using var game = new TestGame(new() { Seed = 3 });
        var villager = Stand(game, [-1.5f, 8, 2, 0.3f, 1.5f, 8, 2, 0.3f, -2.5f, 11, 0.3f, 6, 2.5f, 11, 0.3f, 6, 0, 14, 5, 0.3f]);
        var player = game.Put("Player", new(0, 0, 8), o => Upright(o).With<Body>(body => body.IsKinematic = true)).Transform;
        var (walk, there) = (new NPCWalk(villager, float.MinValue), false);
        for (var i = 0; i < 1000 && !there; i++)
        {
            if (i == 500)
            {
                Assert.InRange(villager.Position.Z, 5, 7);
                game.In(() => player.Position = new(5, 0, 0));
            }
            game.Step();
            game.In(() => there = walk.Proceed(goal, Quaternion.Identity, 0.02f));
        }
        Assert.True(there, $"The villager is at {villager.Position}.");
    }

    /// <summary>Puts a villager and things in his way on a plain.</summary>
    /// <param name="things">The middle of each thing along x and z, and its lengths.</param>
    private static Transform Stand(TestGame game, float[] things)
    {
        game.Put("Ground", new(0, -0.5f, 0), o => o.OnLayer(GameLayers.Terrain).Box(60, 1, 60));
        for (var i = 0; i < things.Length; i += 4)
            game.Put("Thing", new(things[i], 1, things[i + 1]), o => o.OnLayer(GameLayers.Building).Box(things[i + 2], 2, things[i + 3]));
        return game.Put("Villager", default, o => Upright(o)).Transform;
    }

    private static ObjectBuilder Upright(ObjectBuilder figure) =>
        figure.With<CapsuleCollider>(body => (body.Radius, body.Height, body.Offset) = (0.3f, 1.8f, new(0, 0.9f, 0)));
}
