using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>The real game, with a single player in the woods.</summary>
public sealed partial class HuntTests : IDisposable
{
    private readonly Hunter player = new();
    private readonly List<MobEventParameters> deaths = [];

    public HuntTests() => Game.In(() => player.Mobs.AddListener<MobEvent>(deaths.Add, EventContextType.Scene));

    private TestGame Game => player.Game;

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
        Assert.DoesNotContain(player.Mobs.GetNearMobs(60), mob => mob.GetSpawnerHash() == home.GetSpawnerHash());
        for (var seconds = 0f; seconds < wolf.Info.RespawnCooldown + 6; seconds += 0.3f)
            Game.Step(seconds: 0.3);
        StandAt(home.Transform.Position + new Vector3(90, 0, 0));
        Meet(home, 12);

        float Distance() => Vector3.Distance(player.Position, wolf.Transform.Position);
    }

    [Fact]
    public void No_creature_appears_in_a_house_that_stands_on_its_home()
    {
        var home = HomeOf(MobType.Hare);
        Meet(home, 12);
        Build(BuildingType.WoodenFloor, home.Transform.Position, 0);
        StandAt(home.Transform.Position + new Vector3(90, 0, 0));
        StandAt(home.Transform.Position + new Vector3(10, 0, 0), 300);
        Assert.DoesNotContain(player.Mobs.GetNearMobs(60), mob => mob.GetSpawnerHash() == home.GetSpawnerHash());
    }

    [Fact]
    public void A_player_who_comes_back_to_the_place_where_a_wolf_lives_does_not_find_it_beside_him()
    {
        StandAt(HomeOf(MobType.Wolf).Transform.Position);
        player.Leave();
        player.PlayAlone();
        Game.Step(100);
        Assert.Empty(player.Mobs.GetNearMobs(10));
    }

    [Fact]
    public void A_deer_is_tilted_with_the_slope_that_it_stands_on()
    {
        StandAt(new(24, 0, 104));
        Game.In(() => player.Mobs.SpawnMobManually(MobType.Deer, player.Position + new Vector3(1, 0.3f, 2), Quaternion.Identity));
        Game.Step(90);
        var deer = player.Mobs.GetNearMobs(30).First(mob => mob.Info.MobType == MobType.Deer);
        var skeleton = deer.SceneObject.Get<Animator>()!.Skeleton;
        foreach (var hoof in (int[])[Bones.FootL, Bones.FootR])
        {
            var place = deer.Transform.ToWorld(skeleton.Place(hoof));
            Assert.True(Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground));
            Assert.InRange(place.Y - ground.Y, 0, 0.2f);
        }
    }

    [Fact]
    public void The_skin_of_a_boar_lies_flat_on_a_steep_hillside()
    {
        StandAt(new(24, 0, 104));
        var boar = player.Spawn(MobType.Boar, player.Position + Vector3.UnitZ, 0);
        Game.In(() => boar.Hittable.Hit(new() { DamageAmount = 100, LootMultiplier = 1 }));
        var loot = Game.Bean<IWorldInventoryManager>();
        Game.Until(() => loot.GetNearLoots().Count > 0, 3, "The boar leaves its loot");
        var skin = loot.GetNearLoots().First(stack => stack.itemName == ResourceType.BoarSkin).gameObject!;
        foreach (var side in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ })
        {
            var edge = skin.Transform.ToWorld(side * 0.3f);
            Assert.True(Game.Bean<ITerrainManager>().TryGetPointOnTerrain(edge, out var ground));
            Assert.InRange(edge.Y - ground.Y, -0.1f, 0.1f);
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
        var prey = player.Spawn(kind, player.Position + 6 * Vector3.UnitZ, 180);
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
            var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Duck, place, Maths.Yaw(90)));
            var duck = player.Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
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

    [Theory]
    [InlineData(WeaponType.StoneAxe)]
    [InlineData(WeaponType.StickBow)]
    public void A_player_attacks_the_boar_that_he_sees_and_not_a_nearer_one_behind_a_wall(string weapon)
    {
        player.Take(weapon);
        Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenArrows, 2, default));
        Build(BuildingType.WoodenWall, player.Position + new Vector3(1.7f, 0, 1.6f), 0);
        var (seen, hidden) = (player.Spawn(MobType.Boar, player.Position + new Vector3(0, 0, 3.5f), 180),
            player.Spawn(MobType.Boar, player.Position + new Vector3(1.2f, 0, 2.4f), 180));
        foreach (var boar in new[] { seen, hidden })
            boar.SceneObject.Get<Animator>()!.Speed = 0;
        player.LookAt(hidden.Transform.Position + Vector3.UnitY / 2);
        Strike(seen, blows: 1);
        Game.Until(() => seen.Health < seen.MaxHealth, 2, "The attack hits the boar in sight");
    }

    [Fact]
    public void A_player_who_strikes_on_turns_to_the_next_moose_when_the_first_goes_behind_a_wall()
    {
        player.Take(WeaponType.StoneAxe);
        var place = player.Position;
        Build(BuildingType.WoodenWall, place + new Vector3(1.7f, 0, 1.6f), 0);
        var (first, next) = (player.Spawn(MobType.Moose, place + new Vector3(-1.2f, 0, 1.6f), 180),
            player.Spawn(MobType.Moose, place + new Vector3(0, 0, 6), 180));
        foreach (var moose in new[] { first, next })
            moose.SceneObject.Get<Animator>()!.Speed = 0;
        Strike(first, blows: 3);
        Assert.True(first.Health < first.MaxHealth, "The player has not hit the first moose.");
        (first.Transform.Position, next.Transform.Position) = (place + new Vector3(1.4f, 0, 2.6f), place + new Vector3(-2.2f, 0, -1.2f));
        Strike(next, blows: 10);
        Assert.True(next.Health < next.MaxHealth, "The player goes on striking the wall.");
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
            var beast = player.Spawn(kind, player.Position + distance * Vector3.UnitZ, 180);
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
                player.Mobs.UnspawnMob(beast);
                health.SetHealth(health.GetMaxHealth());
            });
            Game.Step(5);

            float MuzzleDistance() => Vector3.Distance(Maths.Flat(player.Position), Maths.Flat(
                beast.Transform.ToWorld(beast.SceneObject.Get<Animator>()!.Skeleton.Place(Bones.Jaw))));
        }
    }

    [Fact]
    public void A_moose_that_runs_down_a_slope_hits_the_player_and_does_not_stand_on_his_head()
    {
        var health = player.Avatar!.PlayerHealth;
        // It picks one of its two attacks at random each time.
        for (var attack = 0; attack < 8; attack++)
        {
            StandAt(new(38.9f, 0, 127.3f));
            var moose = player.Spawn(MobType.Moose, player.Position - new Vector3(3.8f, 0, 4.6f), 39);
            Game.Until(() => health.GetHealth() < health.GetMaxHealth() - 10, 6, $"Attack {attack + 1} hits");
            Game.In(() =>
            {
                player.Mobs.UnspawnMob(moose);
                health.SetHealth(health.GetMaxHealth());
            });
        }
    }

    [Fact]
    public void The_name_of_an_enemy_stays_visible_at_close_range()
    {
        var wolf = player.Spawn(MobType.Wolf, player.Position + 2 * Vector3.UnitZ, 180);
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
        Game.In(() => player.Mobs.SpawnMobManually(MobType.Deer, place, Maths.Yaw(90)));
        player.LookAt(place + Vector3.UnitY);
        Game.Until(() => player.Words().Contains("Deer"), 2, "The deer's name is shown");

        Build(BuildingType.WoodenWall, player.Position + new Vector3(7, 0, 0), 90);
        Game.Until(() => !player.Words().Contains("Deer"), 2, "The wall hides the deer's name");
    }

    [Fact]
    public void A_bird_killed_in_the_air_falls_to_the_ground()
    {
        var place = player.Position + new Vector3(1.5f, 6, 0);
        var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Owl, place, Quaternion.Identity));
        var owl = player.Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        Game.In(() => owl.Hittable.Hit(new() { DamageAmount = 20, LootMultiplier = 1 }));
        Game.Until(() => Game.Bean<IWorldInventoryManager>().GetNearLoots().Count > 0, what: "The owl's loot lies near the player");
        Game.Until(() => Game.In(() => Game.Bean<ITerrainManager>().TryGetPointOnTerrain(owl.Transform.Position, out var ground)
            && owl.Transform.Position.Y < ground.Y + 0.1f), 3, "The owl lies on the ground");
    }

    [Fact]
    public void A_bird_killed_above_a_floor_lies_on_it_with_its_loot()
    {
        var floor = player.Position + new Vector3(3, 1, 0);
        Game.In(() =>
        {
            Game.Bean<IBuildingManager>().SetFreeBuild(true);
            Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenFloor, floor, Quaternion.Identity, grounded: true, moved: false, null);
        });
        Game.Step(5);
        var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Owl, floor + 2 * Vector3.UnitY, Quaternion.Identity));
        var owl = player.Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
        Game.In(() => owl.Hittable.Hit(new() { DamageAmount = 20, LootMultiplier = 1 }));
        Game.Step(100);
        Assert.Equal(floor.Y, owl.Transform.Position.Y, 0.1f);
        var loot = Game.In(() => Game.Bean<IWorldInventoryManager>().GetLootsWithin(10));
        Assert.NotEmpty(loot);
        Assert.All(loot, stack => Assert.Equal(floor.Y, stack.position.Y, 0.1f));
    }

    [Fact]
    public void What_a_duck_leaves_floats_on_its_pond()
    {
        var pond = HomeOf(MobType.Duck).Transform.Position;
        StandAt(pond);
        Assert.True(player.Position.Y < pond.Y - 0.1f, "The player stands in the water.");
        var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Duck, pond + Vector3.UnitY, Quaternion.Identity));
        var duck = player.Mobs.GetNearMobs(40).Find(mob => mob.MobInstanceId == id)!;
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
        var id = Game.In(() => player.Mobs.SpawnMobManually(MobType.Wolf, shore + Vector3.UnitX, Maths.Yaw(-90)));
        var wolf = player.Mobs.GetNearMobs(60).Find(mob => mob.MobInstanceId == id)!;
        var lowest = 0f;
        for (var i = 0; i < 400; i++)
        {
            Game.Step();
            lowest = Math.Min(lowest, wolf.Transform.Position.Y - wolf.Lowest);
        }
        Assert.True(lowest > -0.2f, $"The wolf was {-lowest} m too deep in the water.");
    }

    private MobSpawner HomeOf(string mob) => Game.In(() => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
        .Where(spawner => spawner.MobType == mob).MinBy(spawner => spawner.Transform.Position.Length())!);

    /// <summary>Goes near a home until its creature appears, and then stands in front of the creature.</summary>
    private MobBase Meet(MobSpawner home, float distance)
    {
        StandAt(home.Transform.Position + home.Transform.Forward * 18);
        MobBase? found = null;
        Game.Until(() => (found = player.Mobs.GetNearMobs(40).Find(mob => mob.GetSpawnerHash() == home.GetSpawnerHash())) is not null,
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

    /// <summary>Builds a piece on the ground above or below a place.</summary>
    private void Build(string piece, Vector3 place, float yaw) => Game.In(() =>
    {
        Game.Bean<IBuildingManager>().SetFreeBuild(true);
        Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground);
        Game.Bean<IBuildingManager>().BuildOnWorldPoint(piece, ground, Maths.Yaw(yaw), grounded: true, moved: false, null);
    });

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
