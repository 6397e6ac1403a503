using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>Attackers find their way to players around walls and each other, but not into houses.</summary>
public sealed class SiegeTests : IDisposable
{
    private readonly Hunter player = new();

    private TestGame Game => player.Game;

    public void Dispose() => player.Dispose();

    [Fact]
    public void Attackers_climb_floors_and_beds_to_reach_the_player()
    {
        var health = player.Avatar!.PlayerHealth;
        var (buildings, origin) = (Game.Bean<IBuildingManager>(), player.Position + FloorPlan.Step * Vector3.UnitY);
        var places = from x in new[] { -2.4f, 0, 2.4f } from z in new[] { -2.4f, 0, 2.4f } select origin + new Vector3(x, 0, z);
        Game.In(() =>
        {
            buildings.SetFreeBuild(true);
            foreach (var place in places)
                buildings.BuildOnWorldPoint(BuildingType.WoodenFloor, place, Quaternion.Identity, grounded: true, moved: false, null);
            buildings.BuildOnWorldPoint(
                BuildingType.StrawBed, origin + 2 * Vector3.UnitZ, Maths.Yaw(90), grounded: false, moved: false, null);
        });
        Game.Step(60);
        foreach (var (kind, yaw) in new[] { (MobType.Boar, 180), (MobType.Wolf, 0), (MobType.Imp, 90), (MobType.Volkolak, 0) })
        {
            var beast = player.Spawn(kind, origin - 6.5f * Vector3.Transform(Vector3.UnitZ, Maths.Yaw(yaw)), yaw);
            var highest = 0f;
            Game.Until(() =>
            {
                highest = Math.Max(highest, beast.Transform.Position.Y - origin.Y);
                return health.GetHealth() < health.GetMaxHealth() - 2;
            }, 6, $"{kind} reaches the player");
            Assert.True(highest < 0.5f, $"{kind} was thrown {highest} m above the floor.");
            Game.In(() =>
            {
                player.Mobs.UnspawnMob(beast);
                health.SetHealth(health.GetMaxHealth());
            });
            Game.Step(5);
        }
    }

    [Theory]
    [InlineData(MobType.Boar, BuildingType.StrawFence)]
    [InlineData(MobType.Moose, BuildingType.StrawFence)]
    [InlineData(MobType.Boar, BuildingType.StrawHayBale)]
    [InlineData(MobType.Boar, BuildingType.WoodenTable)]
    [InlineData(MobType.Boar, BuildingType.BoundaryPost)]
    [InlineData(MobType.Boar, BuildingType.Torch)]
    [InlineData(MobType.Boar, BuildingType.WoodenTable, 0)]
    public void Attackers_run_round_what_stops_them_before_the_player(string kind, string thing, float away = 1.2f)
    {
        var health = player.Avatar!.PlayerHealth;
        Build(thing, new(away, 0, 0));
        if (away == 0)
            Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(player.Position + Vector3.UnitY));
        Game.Step(20);
        player.Spawn(kind, player.Position + 6 * Vector3.UnitX, -90);
        Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 2, 10, "The attacker reaches the player");
    }

    [Fact]
    public void A_moose_that_turns_beside_a_fence_does_not_get_onto_it()
    {
        var first = new Vector3(1, 0, -0.7f);
        Build(BuildingType.StrawFence, first, 25);
        Build(BuildingType.StrawFence, first + Vector3.Transform(BuildingGrid.Cell * Vector3.UnitZ, Maths.Yaw(25)), 25);
        Game.Step(20);
        var moose = player.Spawn(MobType.Moose, player.Position + 6 * Vector3.UnitX, -90);
        for (var i = 0; i < 250; i++)
        {
            Game.Step();
            Assert.InRange(moose.Transform.Position.Y - player.Position.Y, -0.5f, 0.5f);
        }
    }

    [Fact]
    public void An_attacker_that_finds_no_way_round_the_fences_attacks_over_them()
    {
        foreach (var side in new[] { -1.2f, 1.2f })
        {
            Build(BuildingType.StrawFence, new(side, 0, 0));
            Build(BuildingType.StrawFence, new(0, 0, side), 90);
        }
        foreach (var kind in new[] { MobType.Boar, MobType.Wolf })
        {
            var attacker = player.Spawn(kind, player.Position + 6 * Vector3.UnitX, -90);
            for (var attack = 0; attack < 3; attack++)
            {
                Game.Until(() => attacker.Animator.CurrentState().Tag == "Attack", 10, $"{kind} attacks");
                Game.Until(() => attacker.Animator.CurrentState().Tag != "Attack", 10, "The attack ends");
            }
            Game.In(() => player.Mobs.UnspawnMob(attacker));
        }
    }

    [Theory]
    [InlineData(MobType.Imp, 0)]
    [InlineData(MobType.Imp, -1)]
    [InlineData(MobType.Boar, 0)]
    [InlineData(MobType.Wolf, -1)]
    [InlineData(MobType.Wolf, -1, 180)]
    [InlineData(MobType.Moose, 0)]
    [InlineData(MobType.Boar, 0, 180, 8)]
    [InlineData(MobType.Wolf, 0, 180, 0, true)]
    [InlineData(MobType.Wolf, 0, 0, 0, true, false)]
    public void Attackers_stay_out_of_a_house_without_a_door(
        string kind, int porch, int wallYaw = 0, int back = 0, bool hasYard = false, bool hasRoof = true)
    {
        var ground = player.Position;
        // The houses of a village are as near to a hall's doorway as the hall's own back wall.
        if (back > 0)
            RaiseNeighbours(ground);
        RaiseHut(ground, porch, wallYaw, back, hasRoof);
        if (hasYard)
            Raise(new HouseDrawing("Wooden").Walls(0, -1, -3, 2, 1), ground);
        var beast = player.Spawn(kind, ground - 6 * Vector3.UnitZ, 0);
        var nearest = float.MaxValue;
        for (var i = 0; i < 250; i++)
        {
            Game.Step();
            nearest = Math.Min(nearest, Maths.Flat(beast.Transform.Position - ground).Length());
        }
        Assert.InRange(nearest, 1.4f, 2.7f);
    }

    [Theory]
    [InlineData(MobType.Imp, 5)]
    [InlineData(MobType.Boar, 5)]
    [InlineData(MobType.Wolf, 5)]
    [InlineData(MobType.Wolf, 5, 180)]
    [InlineData(MobType.Moose, -5)]
    public void An_attacker_in_a_house_comes_out_through_the_doorway(string kind, int away, int wallYaw = 0)
    {
        var (health, hut) = (player.Avatar!.PlayerHealth, player.Position + away * Vector3.UnitZ);
        RaiseHut(hut, porch: 0, wallYaw);
        // The moose has its head in the back wall there, as if it had turned beside the wall.
        Game.In(() => player.Mobs.SpawnMobManually(kind, hut + new Vector3(0, 0.5f, 0.6f), Maths.Look(-away * Vector3.UnitZ)));
        Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 2, 20, "The attacker reaches the player");
    }

    /// <summary>The back room has its doorway on the other side than the front room.</summary>
    [Theory]
    [InlineData(MobType.Imp, 0)]
    [InlineData(MobType.Wolf, 180)]
    public void An_attacker_in_the_back_room_finds_its_way_out_of_the_house(string kind, int wallYaw)
    {
        var (health, hut) = (player.Avatar!.PlayerHealth, player.Position + 4 * Vector3.UnitZ);
        RaiseHut(hut, porch: 0, wallYaw: 0, back: 1);
        Raise(new HouseDrawing("Wooden").Put("Wall", 0, 0, 0.5f).Put("WallWithDoor", 1, 0, 0.5f, wallYaw), hut);
        Game.In(() => player.Mobs.SpawnMobManually(kind, hut + new Vector3(0, 0.5f, 2.4f), Maths.Yaw(180)));
        Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 2, 15, "The attacker reaches the player");
    }

    [Fact]
    public void An_attacker_that_waits_before_a_house_notices_when_the_player_comes_out_or_is_far_away()
    {
        var ground = player.Position;
        RaiseHut(ground, porch: 0, wallYaw: 0, back: 1);
        // From there, a step of the search ends right below the lintel.
        var detour = ((GroundMob)player.Spawn(MobType.Wolf, ground - 4.88f * Vector3.UnitZ, 0)).Detour;
        Game.In(() =>
        {
            Search(player.Position + 2.4f * Vector3.UnitZ);
            Assert.True(detour.IsLost);
            detour.Find(ground - 2.2f * Vector3.UnitZ, 0.02f);
            Assert.False(detour.IsWaiting);
            Search(ground + 30 * Vector3.UnitZ);
            Assert.False(detour.IsLost);
        });

        void Search(Vector3 goal)
        {
            for (var i = 0; i < 400 && !detour.IsLost; i++)
                detour.Find(goal, 0.02f);
        }
    }

    [Fact]
    public void An_attacker_that_runs_on_while_it_searches_for_a_new_way_does_not_turn_back()
    {
        var wolf = player.Spawn(MobType.Wolf, player.Position + 2 * Vector3.UnitX, 0);
        var detour = ((GroundMob)wolf).Detour;
        Game.In(() =>
        {
            var goal = wolf.Transform.Position + 10 * Vector3.UnitZ;
            Vector3? way = null;
            while (way is null)
                way = detour.Find(goal, 0.02f);
            for (var i = 0; i < 6; i++)
            {
                wolf.Transform.Position += Vector3.UnitZ;
                way = detour.Find(goal + 3 * Vector3.UnitZ, 0.005f);
                Assert.True(way?.Z > 0, $"After {i + 1} steps, the wolf is led to {way}.");
            }
        });
    }

    [Fact]
    public void An_attacker_that_runs_on_while_it_searches_for_a_way_to_a_far_player_does_not_give_up()
    {
        var wolf = player.Spawn(MobType.Wolf, player.Position + 2 * Vector3.UnitX, 0);
        var detour = ((GroundMob)wolf).Detour;
        Game.In(() =>
        {
            // A little farther than the search reaches.
            var goal = wolf.Transform.Position + 18 * Vector3.UnitZ;
            while (!detour.IsWaiting)
                detour.Find(goal, 0.005f);
            wolf.Transform.Position += 3 * Vector3.UnitZ;
            while (detour.IsWaiting && !detour.IsLost)
                detour.Find(goal, 0.005f);
            Assert.False(detour.IsLost);
        });
    }

    [Fact]
    public void An_attacker_behind_others_goes_on_instead_of_waiting()
    {
        for (var yaw = 0; yaw < 360; yaw += 30)
            player.Spawn(MobType.Boar, player.Position + Vector3.Transform(1.6f * Vector3.UnitZ, Maths.Yaw(yaw)), yaw)
                .SceneObject.Get<Animator>()!.Speed = 0;
        var wolf = player.Spawn(MobType.Wolf, player.Position + 6 * Vector3.UnitZ, 180);
        var detour = ((GroundMob)wolf).Detour;
        Game.In(() =>
        {
            Vector3? way = null;
            for (var i = 0; i < 200 && way is null; i++)
                way = detour.Find(player.Position, 0.02f);
            Assert.True(way?.Z < 0);
        });
    }

    /// <summary>Physics would push the moose through the wall.</summary>
    [Fact]
    public void A_moose_that_waits_beside_a_house_does_not_turn_its_head_into_the_wall()
    {
        var ground = player.Position;
        RaiseHut(ground, porch: 0, wallYaw: 0, back: 1);
        Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(ground + new Vector3(-0.7f, 0.3f, 2.2f)));
        var moose = player.Spawn(MobType.Moose, ground + new Vector3(-2, 0, 0.6f), 210);
        Game.In(() => moose.Hittable.Hit(new() { DamageAmount = 1 }));
        for (var i = 0; i < 100; i++)
        {
            Game.Step();
            var breast = moose.Transform.ToWorld(moose.SceneObject.Get<SphereCollider>()!.Offset) - ground;
            Assert.False(breast is { X: > -1.2f, Z: > -1.2f }, $"After {i} frames, the moose's breast is at {breast}.");
        }
    }

    /// <summary>Builds something on the ground beside the player.</summary>
    private void Build(string thing, Vector3 offset, float yaw = 0) => Game.In(() =>
    {
        Game.Bean<IBuildingManager>().SetFreeBuild(true);
        Game.Bean<ITerrainManager>().TryGetPointOnTerrain(player.Position + offset, out var ground);
        Assert.NotNull(Game.Bean<IBuildingManager>().BuildOnWorldPoint(thing, ground, Maths.Yaw(yaw), grounded: true, moved: false, null));
    });

    /// <summary>Builds a hut with a width of two cells and a ceiling, and with an open doorway to the front.</summary>
    /// <param name="porch">Row of cells at which the floor begins: 0 for the first one of the hut.</param>
    /// <param name="wallYaw">Yaw of the wall with the doorway. At 180°, its outer side is in the room.</param>
    /// <param name="back">The last row of cells.</param>
    private void RaiseHut(Vector3 ground, int porch, int wallYaw, int back = 0, bool hasRoof = true)
    {
        var hut = new HouseDrawing("Wooden").Floors(0, 0, porch, 1, back).Walls(0, 0, 0, 1, back, Side.Front)
            .Put("WallWithDoor", 0, 0, -0.5f, wallYaw).Put("Wall", 1, 0, -0.5f);
        Raise(hasRoof ? hut.Floors(1, 0, 0, 1, back) : hut, ground);
    }

    private void Raise(HouseDrawing house, Vector3 ground)
    {
        Game.In(() =>
        {
            Game.Bean<IBuildingManager>().SetFreeBuild(true);
            house.Raise(Game.Bean<IBuildingManager>(), ground, 0);
        });
        Game.Step(60);
    }

    /// <summary>Builds small houses on all sides of the yard before a hut.</summary>
    private void RaiseNeighbours(Vector3 hut) => Game.In(() =>
    {
        Game.Bean<IBuildingManager>().SetFreeBuild(true);
        var houses = new HouseDrawing("Wooden");
        foreach (var (x, z) in new[] { (-7, -2), (-4, -6), (0, -7), (4, -6), (8, -2) })
            houses.Floors(0, x, z, x + 1, z + 1).Walls(0, x, z, x + 1, z + 1);
        houses.Raise(Game.Bean<IBuildingManager>(), hut, 0);
    });
}
