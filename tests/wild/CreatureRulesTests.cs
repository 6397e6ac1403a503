using System.Numerics;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>The rules by which creatures turn, live and attack, without a world around them.</summary>
public sealed class CreatureRulesTests
{
    [Theory]
    [InlineData(false, true, true, 0)]
    [InlineData(true, true, false, 1)]
    [InlineData(true, false, true, -1)]
    public void A_creature_turns_away_from_the_blocked_side(bool front, bool left, bool right, int sign)
    {
        var steering = new Steering(5, 5);
        steering.Feel(front, left, right);
        Assert.Equal(sign, steering.AvoidanceSign);
    }

    [Fact]
    public void A_creature_keeps_turning_to_the_chosen_side_until_the_way_is_free()
    {
        var steering = new Steering(5, 5);
        steering.Feel(front: true, left: true, right: false);
        steering.Feel(front: true, left: false, right: true);
        Assert.Equal(1, steering.AvoidanceSign);
        Assert.True(steering.Steer(Vector3.UnitZ, -Vector3.UnitX, 0.02f));
        Assert.True(steering.Forward.X > 0, "The creature turns right, although its goal is on the left.");
        steering.Feel(front: false, left: false, right: false);
        Assert.Equal(0, steering.AvoidanceSign);
    }

    [Theory]
    [InlineData(true, false, -1, false)]
    [InlineData(true, false, 1, true)]
    [InlineData(false, true, 1, false)]
    [InlineData(false, true, -1, true)]
    public void A_creature_does_not_turn_towards_an_obstacle_beside_it(bool left, bool right, float towards, bool turns)
    {
        var steering = new Steering(5, 5) { Forward = Vector3.UnitZ };
        steering.Feel(front: false, left, right);
        Assert.Equal(turns, steering.Steer(Vector3.UnitZ, new(towards, 0, 1), 0.02f));
    }

    [Fact]
    public void A_turn_ends_at_the_wanted_direction()
    {
        var steering = new Steering(5, 5) { Forward = Vector3.UnitZ };
        for (var i = 0; i < 100; i++)
            steering.Turn(new(1, 3, 0), 0.02f);
        Assert.True(Vector3.Distance(Vector3.UnitX, steering.Forward) < 0.001f, $"The creature looks along {steering.Forward}.");
    }

    [Fact]
    public void A_creatures_home_is_identified_by_its_type_and_position_on_the_map()
    {
        Assert.Equal(MobSpawner.HashOf(0, 12.25f, "Hare"), MobSpawner.HashOf(-0f, 12.25f, "Hare"));
        Assert.NotEqual(MobSpawner.HashOf(0, 12.25f, "Hare"), MobSpawner.HashOf(0, 12.25f, "Wolf"));
        Assert.NotEqual(MobSpawner.HashOf(0, 12.25f, "Hare"), MobSpawner.HashOf(0.25f, 12.25f, "Hare"));
    }

    /// <summary>The boss looks along +z, or to the right after a quarter turn.</summary>
    [Theory]
    [InlineData(0, 0, 4, true)]
    [InlineData(0, 4, 0.1f, true)]
    [InlineData(0, -4, 0.1f, true)]
    [InlineData(0, 0, 4.3f, false)]
    [InlineData(0, 0, -1, false)]
    [InlineData(90, 3, 0, true)]
    [InlineData(90, -3, 0, false)]
    public void A_boss_hits_everybody_in_the_half_circle_in_front_of_him(float yaw, float x, float z, bool isHit) =>
        Assert.Equal(isHit, BossSkills.IsInside(new(x, 0, z), Maths.Yaw(yaw), distance: 4.2f, cone: 180));
}
