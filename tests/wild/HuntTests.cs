using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>The real game, with a single player in the woods.</summary>
public sealed class HuntTests : IDisposable
{
    private readonly SoloPlayer player = new();
    private readonly List<MobEventParameters> deaths = [];

    public HuntTests()
    {
        player.PlayAlone();
        Game.Until(() => Game.Bean<ITerrainManager>().IsFullLoaded(), 60, "All land is loaded");
        Game.Step(10);
        Game.In(() => Mobs.AddListener<MobEvent>(deaths.Add, EventContextType.Scene));
        Take(WeaponType.FlintAxe);
    }

    private TestGame Game => player.Game;

    private IMobManager Mobs => Game.Bean<IMobManager>();

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_wolf_attacks_can_be_killed_and_returns_only_after_a_while()
    {
        var home = HomeOf(MobType.Wolf);
        var wolf = Meet(home, 5);
        var health = player.Avatar!.PlayerHealth;
        Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 5, 10, "The wolf bites");

        // It follows neither a player who is far away nor a spirit.
        StandAt(wolf.Transform.Position + 27 * wolf.Transform.Forward, 200);
        Assert.True(Distance() > 24, $"The wolf has come as near as {Distance()} m.");
        Game.In(player.Avatar!.GoToNav);
        StandAt(wolf.Transform.Position + 6 * wolf.Transform.Forward);
        Assert.True(Distance() > 4, $"The wolf is {Distance()} m away from the spirit.");
        Game.In(Game.Bean<IPlayerManager>().ResurrectLocalPlayer);
        StandAt(wolf.Transform.Position + 2 * wolf.Transform.Forward, 1);

        Strike(wolf);
        Assert.True(wolf.IsDead(),
            $"The wolf has {wolf.Health} health left and is {Vector3.Distance(wolf.Transform.Position, player.Position)} m away.");
        Assert.Equal([MobType.Wolf], deaths.Select(death => death.mobInfo.MobType));
        Game.Until(() => Game.Bean<IWorldInventoryManager>().GetNearLoots().Count > 0, what: "The wolf's loot lies near the player");
        Game.Until(() => !wolf.IsAlive(), 12, "The wolf's body disappears");

        // No new creature appears while the player stays there, nor if he comes back too early.
        StandAt(home.Transform.Position + new Vector3(90, 0, 0));
        Game.Step(20, 0.3);
        StandAt(home.Transform.Position + new Vector3(10, 0, 0));
        Assert.DoesNotContain(Mobs.GetNearMobs(60), mob => mob.GetSpawnerHash() == home.GetSpawnerHash());
        for (var seconds = 0f; seconds < wolf.Info.RespawnCooldown + 6; seconds += 0.3f)
            Game.Step(seconds: 0.3);
        StandAt(home.Transform.Position + new Vector3(90, 0, 0));
        Meet(home, 12);

        float Distance() => Vector3.Distance(player.Position, wolf.Transform.Position);
    }

    [Fact]
    public void A_deer_is_tilted_with_the_slope_that_it_stands_on()
    {
        StandAt(new(24, 0, 104));
        Game.In(() => Mobs.SpawnMobManually(MobType.Deer, player.Position + new Vector3(1, 0.3f, 2), Quaternion.Identity));
        Game.Step(90);
        var deer = Mobs.GetNearMobs(30).First(mob => mob.Info.MobType == MobType.Deer);
        var skeleton = deer.SceneObject.Get<Animator>()!.Skeleton;
        foreach (var hoof in (int[])[Bones.FootL, Bones.FootR])
        {
            var place = deer.Transform.ToWorld(skeleton.Place(hoof));
            Assert.True(Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground));
            Assert.InRange(place.Y - ground.Y, 0, 0.2f);
        }
    }

    [Fact]
    public void A_hare_flees_from_players_it_sees_and_can_be_hunted_from_behind()
    {
        var hare = Meet(HomeOf(MobType.Hare), 5);
        var start = hare.Transform.Position;
        Game.Until(() => Vector3.Distance(start, hare.Transform.Position) > 4, 5, "The hare runs");
        Game.Until(() => Vector3.Distance(player.Position, hare.Transform.Position) > 11, 10, "The hare has got away");
        Game.Step(50);
        start = hare.Transform.Position;
        Game.Step(50);
        Assert.True(Vector3.Distance(start, hare.Transform.Position) < 0.5f, "The hare does not stop where it is safe.");

        // Strikes from behind while the hare eats. If the blows only wound it, the player has to start again.
        for (var tries = 0; tries < 4 && !hare.IsDead(); tries++)
        {
            StandAt(hare.Transform.Position - hare.Transform.Forward * 1.8f, 2);
            Strike(hare, blows: 3);
            Game.Step(150);
        }
        Assert.Equal(MobType.Hare, Assert.Single(deaths).mobInfo.MobType);
    }

    [Theory]
    [InlineData(MobType.Deer)]
    [InlineData(MobType.Hare)]
    public void Fleeing_animals_are_faster_than_the_player(string kind)
    {
        var prey = Spawn(kind, player.Position + 6 * Vector3.UnitZ, 180);
        for (var chases = 0; chases < 4; chases++)
        {
            Game.Until(() => Distance() > 11, 10, "The animal has got away");
            player.RunTo(prey.Transform.Position);
            Assert.True(Distance() > 3, $"The animal was only {Distance()} m away in chase {chases}.");
        }

        float Distance() => Vector3.Distance(player.Position, prey.Transform.Position);
    }

    [Fact]
    public void A_duck_can_be_caught_while_it_preens_and_flies_away_otherwise()
    {
        var place = player.Position + new Vector3(30, 0, 0);
        Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place));
        for (var caught = 0; caught < 2; caught++)
        {
            StandAt(place - new Vector3(14, 0, 0), 20);
            var id = Game.In(() => Mobs.SpawnMobManually(MobType.Duck, place, Maths.Yaw(90)));
            var duck = Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
            var isBusy = caught == 0;
            Game.Until(
                () => duck.SceneObject.Get<Animator>()!.CurrentState().Name == "IdleAction" == isBusy
                    && duck.SceneObject.Get<Animator>()!.IsFading() == isBusy, 20);
            StandAt(place - new Vector3(3, 0, 0), 10);
            Assert.Equal(isBusy, duck.Transform.Position.Y < place.Y + 0.3f);
            if (!isBusy)
                continue;
            Strike(duck, blows: 3);
            Assert.True(duck.IsDead());
        }
    }

    [Fact]
    public void An_arrow_hits_a_distant_deer_which_flees_and_is_used_up()
    {
        Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default));
        var place = player.Position + new Vector3(12, 0, 0);
        Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place));
        var id = Game.In(() => Mobs.SpawnMobManually(MobType.Deer, place, Quaternion.Identity));
        var deer = Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        player.LookAt(deer.Transform.Position + Vector3.UnitY);
        Strike(deer, blows: 1);
        Game.Until(() => deer.Health < deer.MaxHealth, 3, "The arrow hits the deer");
        Assert.Equal(1, player.Count(WeaponType.WoodenArrows));
        Assert.True(Vector3.Distance(player.Position, deer.Transform.Position) > 8, "The player has moved towards the deer.");
        Game.Until(() => Vector3.Distance(player.Position, deer.Transform.Position) > Archery.Range, 10, "The deer has run out of reach");
    }

    [Fact]
    public void Arrows_hit_a_near_boar_in_the_middle_of_the_screen()
    {
        Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default));
        var boar = Spawn(MobType.Boar, player.Position + 3 * Vector3.UnitZ, 90);
        boar.SceneObject.Get<Animator>()!.Speed = 0;
        // The first shot moves the camera further to the side.
        for (var shot = 0; shot < 2; shot++)
        {
            var health = boar.Health;
            player.LookAt(boar.Transform.Position + Vector3.UnitY / 2);
            Strike(boar, blows: 1);
            Game.Until(() => boar.Health < health, 2, $"Arrow {shot + 1} hits the boar");
        }
    }

    [Fact]
    public void Flint_arrows_add_to_the_damage_of_the_bow()
    {
        Take(WeaponType.StickBow);
        Game.In(() => player.Bag.AddToInventory(WeaponType.FlintArrows, 8, default));
        var moose = Spawn(MobType.Moose, player.Position + 3 * Vector3.UnitZ, 90);
        moose.SceneObject.Get<Animator>()!.Speed = 0;
        for (var shot = 0; shot < 8; shot++)
        {
            var health = moose.Health;
            player.LookAt(moose.Transform.Position + Vector3.UnitY);
            Strike(moose, blows: 1);
            Game.Until(() => moose.Health < health, 2, $"Arrow {shot + 1} hits the moose");
            // The bow alone does 4 to 7.
            Assert.InRange(health - moose.Health, 6, 15);
        }
    }

    [Theory]
    [InlineData(MobType.Wolf)]
    [InlineData(MobType.Fox)]
    [InlineData(MobType.Boar)]
    public void An_attacker_reaches_the_player_when_the_attack_hits_from_any_distance(string kind)
    {
        foreach (var distance in new[] { 1.1f, 1.4f, 1.8f, 2.2f, 2.6f })
        {
            var health = player.Avatar!.PlayerHealth;
            var beast = Spawn(kind, player.Position + distance * Vector3.UnitZ, 180);
            var muzzle = new List<float>();
            for (var before = health.GetHealth(); health.GetHealth() > before - 2;)
            {
                Assert.True(muzzle.Count < 500, $"The attack from {distance} m doesn't hit.");
                Game.Step();
                muzzle.Add(MuzzleDistance());
            }
            Game.Step(2);
            var arrived = MuzzleDistance();
            Assert.True(muzzle[^5] - arrived > 0.08f, $"The attack from {distance} m hits 0.1 seconds after the muzzle has arrived.");
            Game.Step(3);
            Assert.True(arrived - MuzzleDistance() < 0.05f, $"The attack from {distance} m hits before the muzzle has arrived.");
            Game.In(() =>
            {
                Mobs.UnspawnMob(beast);
                health.SetHealth(health.GetMaxHealth());
            });
            Game.Step(5);

            float MuzzleDistance() => Vector3.Distance(Maths.Flat(player.Position), Maths.Flat(
                beast.Transform.ToWorld(beast.SceneObject.Get<Animator>()!.Skeleton.Place(Bones.Jaw))));
        }
    }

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
            var beast = Spawn(kind, origin - 6.5f * Vector3.Transform(Vector3.UnitZ, Maths.Yaw(yaw)), yaw);
            var highest = 0f;
            Game.Until(() =>
            {
                highest = Math.Max(highest, beast.Transform.Position.Y - origin.Y);
                return health.GetHealth() < health.GetMaxHealth() - 2;
            }, 6, $"{kind} reaches the player");
            Assert.True(highest < 0.5f, $"{kind} was thrown {highest} m above the floor.");
            Game.In(() =>
            {
                Mobs.UnspawnMob(beast);
                health.SetHealth(health.GetMaxHealth());
            });
            Game.Step(5);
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
        var beast = Spawn(kind, ground - 6 * Vector3.UnitZ, 0);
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
        Game.In(() => Mobs.SpawnMobManually(kind, hut + new Vector3(0, 0.5f, 0.6f), Maths.Look(-away * Vector3.UnitZ)));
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
        Game.In(() => Mobs.SpawnMobManually(kind, hut + new Vector3(0, 0.5f, 2.4f), Maths.Yaw(180)));
        Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 2, 15, "The attacker reaches the player");
    }

    [Fact]
    public void An_attacker_that_waits_before_a_house_notices_when_the_player_comes_out_or_is_far_away()
    {
        var ground = player.Position;
        RaiseHut(ground, porch: 0, wallYaw: 0, back: 1);
        // From there, a step of the search ends right below the lintel.
        var detour = ((GroundMob)Spawn(MobType.Wolf, ground - 4.88f * Vector3.UnitZ, 0)).Detour;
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
        var wolf = Spawn(MobType.Wolf, player.Position + 2 * Vector3.UnitX, 0);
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
    public void An_attacker_behind_others_goes_on_instead_of_waiting()
    {
        for (var yaw = 0; yaw < 360; yaw += 30)
            Spawn(MobType.Boar, player.Position + Vector3.Transform(1.6f * Vector3.UnitZ, Maths.Yaw(yaw)), yaw)
                .SceneObject.Get<Animator>()!.Speed = 0;
        var wolf = Spawn(MobType.Wolf, player.Position + 6 * Vector3.UnitZ, 180);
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
        var moose = Spawn(MobType.Moose, ground + new Vector3(-2, 0, 0.6f), 210);
        Game.In(() => moose.Hittable.Hit(new() { DamageAmount = 1 }));
        for (var i = 0; i < 100; i++)
        {
            Game.Step();
            var breast = moose.Transform.ToWorld(moose.SceneObject.Get<SphereCollider>()!.Offset) - ground;
            Assert.False(breast is { X: > -1.2f, Z: > -1.2f }, $"After {i} frames, the moose's breast is at {breast}.");
        }
    }

    [Fact]
    public void The_name_of_an_enemy_stays_visible_at_close_range()
    {
        var wolf = Spawn(MobType.Wolf, player.Position + 2 * Vector3.UnitZ, 180);
        Game.Until(() => player.Avatar!.PlayerHealth.GetHealth() < 85, 10, "The wolf bites");
        player.LookAt(player.Position + 60 * Maths.Normal(Maths.Flat(wolf.Transform.Position - player.Position)) + Vector3.UnitY);
        Game.Step(20);
        Assert.Contains("Wolf", player.Words());
    }

    [Fact]
    public void Names_are_hidden_behind_walls()
    {
        var place = player.Position + new Vector3(14, 0, 0);
        Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out place));
        Game.In(() => Mobs.SpawnMobManually(MobType.Deer, place, Maths.Yaw(90)));
        player.LookAt(place + Vector3.UnitY);
        Game.Until(() => player.Words().Contains("Deer"), 2, "The deer's name is shown");

        Game.In(() =>
        {
            Game.Bean<IBuildingManager>().SetFreeBuild(true);
            Game.Bean<ITerrainManager>().TryGetPointOnTerrain(player.Position + new Vector3(7, 0, 0), out var ground);
            Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenWall, ground, Maths.Yaw(90), grounded: true, moved: false, null);
        });
        Game.Until(() => !player.Words().Contains("Deer"), 2, "The wall hides the deer's name");
    }

    [Fact]
    public void A_bird_killed_in_the_air_falls_to_the_ground()
    {
        var place = player.Position + new Vector3(1.5f, 6, 0);
        var id = Game.In(() => Mobs.SpawnMobManually(MobType.Owl, place, Quaternion.Identity));
        var owl = Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        Game.In(() => owl.Hittable.Hit(new() { DamageAmount = 20, LootMultiplier = 1 }));
        Game.Until(() => Game.Bean<IWorldInventoryManager>().GetNearLoots().Count > 0, what: "The owl's loot lies near the player");
        Game.Until(() => Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(owl.Transform.Position, out var ground)
            && owl.Transform.Position.Y < ground.Y + 0.1f), 3, "The owl lies on the ground");
    }

    [Fact]
    public void What_a_duck_leaves_floats_on_its_pond()
    {
        var pond = HomeOf(MobType.Duck).Transform.Position;
        StandAt(pond);
        Assert.True(player.Position.Y < pond.Y - 0.1f, "The player stands in the water.");
        var id = Game.In(() => Mobs.SpawnMobManually(MobType.Duck, pond + Vector3.UnitY, Quaternion.Identity));
        var duck = Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        Game.In(() => duck.Hittable.Hit(new() { DamageAmount = 20, LootMultiplier = 1 }));
        Game.In(() => player.Bag.DropInventoryItem(0));
        Game.Until(() => Loot().Count > 1, what: "The loot and what the player drops lie near him");
        Assert.All(Loot(), stack => Assert.Equal(pond.Y, stack.position.Y, 0.01f));

        List<LootItem> Loot() => Game.In(() => Game.Bean<IWorldInventoryManager>().GetLootsWithin(10));
    }

    [Fact]
    public void Animals_wade_through_shallow_water_but_never_walk_below_the_surface()
    {
        var pond = HomeOf(MobType.Duck).Transform.Position;
        var shore = Game.In(() => Enumerable.Range(1, 200).Select(i => pond + new Vector3(i * 0.5f, 0, 0))
            .First(place => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) && ground.Y > pond.Y));
        StandAt(shore - new Vector3(6, 0, 0));
        var id = Game.In(() => Mobs.SpawnMobManually(MobType.Wolf, shore + Vector3.UnitX, Maths.Yaw(-90)));
        var wolf = Mobs.GetNearMobs(60).Find(mob => mob.MobInstanceId == id)!;
        var lowest = 0f;
        for (var i = 0; i < 400; i++)
        {
            Game.Step();
            lowest = Math.Min(lowest, wolf.Transform.Position.Y - wolf.Lowest);
        }
        Assert.True(lowest > -0.2f, $"The wolf was {-lowest} m too deep in the water.");
    }

    private void Take(string weapon) => Game.In(() =>
    {
        player.Bag.AddToInventory(weapon, 1, default);
        player.Bag.EquipFromSlot(Enumerable.Range(0, 20).First(slot => player.Bag.GetSlotItem(slot)?.itemId == weapon));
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

    private MobBase Spawn(string kind, Vector3 place, float yaw)
    {
        var id = Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground)
            ? Mobs.SpawnMobManually(kind, ground, Maths.Yaw(yaw)) : default);
        return Mobs.GetNearMobs(60).Find(mob => mob.MobInstanceId == id)!;
    }

    private MobSpawner HomeOf(string mob) => Game.In(() => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
        .Where(spawner => spawner.MobType == mob).MinBy(spawner => spawner.Transform.Position.Length())!);

    /// <summary>Goes near a home until its creature appears, and then stands in front of the creature.</summary>
    private MobBase Meet(MobSpawner home, float distance)
    {
        StandAt(home.Transform.Position + home.Transform.Forward * 18);
        MobBase? found = null;
        Game.Until(() => (found = Mobs.GetNearMobs(40).Find(mob => mob.GetSpawnerHash() == home.GetSpawnerHash())) is not null,
            what: home.MobType);
        StandAt(found!.Transform.Position + found.Transform.Forward * distance, 1);
        return found;
    }

    private void StandAt(Vector3 place, int steps = 100)
    {
        Game.In(() =>
        {
            Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground);
            Game.Bean<IPlayerManager>().TeleportPlayer(ground);
        });
        Game.Step(steps);
    }

    private void Strike(MobBase mob, int blows = 30)
    {
        for (var i = 0; i < 2 * blows && !mob.IsDead(); i++)
        {
            Game.In(() => Game.Bean<IInputManager>().RaiseInputEvent(InputType.Attack, i % 2));
            Game.Step(12);
        }
        Game.In(() => Game.Bean<IInputManager>().RaiseInputEvent(InputType.Attack, 0));
    }
}
