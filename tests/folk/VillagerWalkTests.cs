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
    [InlineData(false, "0 2 4 0.3  0 -2 4 0.3  2 0 0.3 4  -2 0 0.3 4")]
    public void A_villager_walks_round_obstacles_and_never_through_them(bool arrives, string stands)
    {
        var things = stands.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(length => float.Parse(length, CultureInfo.InvariantCulture))
            .ToArray();
        using var game = new TestGame(new() { Seed = 3 });
        game.Put("Ground", new(0, -0.5f, 0), o => o.OnLayer(GameLayers.Terrain).Box(60, 1, 60));
        for (var i = 0; i < things.Length; i += 4)
            game.Put("Thing", new(things[i], 1, things[i + 1]), o => o.OnLayer(GameLayers.Building).Box(things[i + 2], 2, things[i + 3]));
        var villager = game.Put("Villager", default,
            o => o.With<CapsuleCollider>(body => (body.Radius, body.Height, body.Offset) = (0.3f, 1.8f, new(0, 0.9f, 0)))).Transform;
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
        Assert.True(arrives == there, $"The villager is at {villager.Position} after {walk.AstrayFor} s off his way.");
    }
}
