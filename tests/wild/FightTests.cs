using System.Numerics;
using Drelan.Kesh.Balance;
using Drelan.Kesh.Common;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>
/// Whole fights with the weapons that players have by then. Players who watch for warnings must do clearly better than players
/// who only click.
/// </summary>
public sealed class FightTests : IDisposable
{
    private readonly BuilderPlayer player = new();
    private readonly Fighter fighter;

    public FightTests()
    {
        player.PlayAlone();
        fighter = new(Game.Engine);
    }

    private TestGame Game => player.Game;

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_player_who_dodges_loses_less_health_than_one_who_only_attacks()
    {
        var start = player.Position;
        foreach (var (weapon, creatures) in new (string, string[])[]
        {
            (WeaponType.StoneAxe, [MobType.Wolf]), (WeaponType.StoneSpear, [MobType.Boar]), (WeaponType.BoneSpear, [MobType.Moose]),
            (WeaponType.BoneSpear, [MobType.Volkolak]),
            // Players who call the imps out of their temple may still have a simple weapon.
            (WeaponType.WoodenSpear, [MobType.Imp, MobType.Imp, MobType.ImpGreen, MobType.Imp, MobType.Imp]),
        })
        {
            Game.In(() => fighter.Take(weapon));
            var (clicks, looks) = (0f, 0f);
            for (var i = 0; i < 3; i++)
                (clicks, looks) = (clicks + Hunt(looks: false), looks + Hunt(looks: true));
            Assert.True(looks < 0.6f * clicks,
                $"{creatures[0]} costs a player who only clicks {clicks / 3} health, and one who watches for warnings {looks / 3}.");

            float Hunt(bool looks) => Game.In(() => fighter.Hunt(creatures, start, looks));
        }
    }

    [Theory]
    [InlineData(WeaponType.StoneAxe, 50, 0.45f)]
    [InlineData(WeaponType.StoneAxe, 144, 0.45f)]
    [InlineData(WeaponType.Sword, 50, 0.45f)]
    [InlineData(WeaponType.Sword, 50, 1)]
    public void Each_blow_hits_a_boar_that_stands_further_down(string weapon, int framesPerSecond, float metres)
    {
        var start = player.Position;
        Game.In(() => fighter.Take(weapon));
        Game.In(() => Game.Engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Step")).At(start).OnLayer(GameLayers.Building)
            .With<BoxCollider>(box => box.Size = new(1, 2 * metres, 1))));
        Game.In(() => fighter.StandAt(start + new Vector3(0, metres + 0.05f, 0)));
        var boar = PutBoarAt(start + new Vector3(0, 0, 1.2f));
        for (var blow = 0; blow < 3; blow++)
        {
            var health = boar.Health;
            player.Hand.Tap(Key.LeftControl);
            Game.Step((int)(1.26 * framesPerSecond), 1.0 / framesPerSecond);
            Assert.True(boar.Health < health, $"Blow {blow + 1} misses a boar at {boar.Transform.Position - player.Position}.");
        }
    }

    [Fact]
    public void A_blow_at_the_start_of_a_jump_hits_a_boar()
    {
        Game.In(() => fighter.Take(WeaponType.StoneAxe));
        var boar = PutBoarAt(player.Position + new Vector3(0, 0, 1.2f));
        player.Hand.Press(Key.Space);
        Game.Step(2);
        player.Hand.Release(Key.Space);
        player.Tap(Key.LeftControl);
        Game.Step(40);
        Assert.True(boar.Health < boar.MaxHealth, "The blow misses.");
    }

    /// <param name="between">What stands between the player and the creature. Null for nothing.</param>
    [Theory]
    [InlineData(MobType.Fox, null)]
    [InlineData(MobType.Boar, null)]
    [InlineData(MobType.Boar, BuildingType.Torch)]
    public void A_creature_hurts_a_standing_player_without_pushing_him(string creature, string? between)
    {
        var start = player.Position;
        Game.In(() =>
        {
            var buildings = Game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            if (between is not null)
                buildings.BuildOnWorldPoint(
                    between, start + new Vector3(0, 0, 0.7f), Quaternion.Identity, grounded: true, moved: false, null);
            Game.Bean<IMobManager>().SpawnMobManually(creature, start + new Vector3(0, 0.5f, 4), Maths.Yaw(180));
        });
        Game.Step(500);
        Assert.True(player.Avatar!.PlayerHealth.GetHealth() < 90);
        Assert.InRange(Maths.Flat(player.Position - start).Length(), 0, 0.3f);
    }

    [Fact]
    public void A_wall_protects_a_player_and_a_boar_from_each_other()
    {
        var start = player.Position;
        player.Settle(new(6, 0, -6), start + new Vector3(0, 0.3f, 0), HouseDrawings.Hut);
        // The hut's back wall is 3.6 m from its origin.
        player.Shorten(start + new Vector3(0, 0.5f, 3.1f));
        var id = Game.In(() => Game.Bean<IMobManager>().SpawnMobManually(MobType.Boar, start + new Vector3(0, 0.3f, 7), Maths.Yaw(180)));
        Game.Step(150);
        var boar = Game.Bean<IMobManager>().GetNearMobs(20).Find(mob => mob.MobInstanceId == id)!;
        Game.In(() => fighter.Take(WeaponType.BoneSpear));
        for (var i = 0; i < 30; i++)
        {
            // By itself, the boar would look for a way round the house.
            Game.In(() =>
            {
                boar.Transform.Position = boar.Transform.Position with { X = player.Position.X, Z = start.Z + 4.5f };
                if (i % 10 == 0)
                    boar.Attack(0);
            });
            player.Tap(Key.LeftControl);
            Game.Step(10);
        }
        Assert.InRange(boar.Transform.Position.Z - player.Position.Z, 0.5f, 1.6f);
        var health = player.Avatar!.PlayerHealth;
        Assert.Equal((1, health.GetMaxHealth()), (boar.GetHealthPercent(), health.GetHealth()));
    }

    /// <summary>Physics would throw a player whose head is in the ceiling through the walls.</summary>
    [Fact]
    public void A_leap_at_a_boar_behind_a_bench_does_not_end_in_the_ceiling()
    {
        var floor = player.Position + new Vector3(0, 0.3f, 0);
        var buildings = player.Settle(
            new(6, 0, -6), floor, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1).Walls(0, 0, 0, 0, 1).Floors(1, 0, 0, 0, 1));
        Game.In(() =>
        {
            fighter.Take(WeaponType.StoneAxe);
            fighter.StandAt(floor + new Vector3(0, 0.1f, 0));
            buildings.BuildOnWorldPoint(
                BuildingType.WoodenBench, floor + new Vector3(0, 0, 0.9f), Quaternion.Identity, grounded: false, moved: false, null);
        });
        PutBoarAt(floor + new Vector3(0, 0, 2.2f));
        player.Hand.Tap(Key.LeftControl);
        Game.Step(60);
        Assert.InRange(player.Position.Y - floor.Y, 0, 0.1f);
    }

    /// <summary>The leap takes the player's feet into the side of the bench, which may only push him gently.</summary>
    [Fact]
    public void A_leap_past_a_bench_does_not_throw_the_player_aside()
    {
        var floor = player.Position + new Vector3(0, 0.3f, 0);
        var buildings = player.Settle(new(6, 0, -6), floor, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1));
        Game.In(() =>
        {
            fighter.Take(WeaponType.StoneAxe);
            fighter.StandAt(floor + new Vector3(0, 0.1f, 0));
            buildings.BuildOnWorldPoint(
                BuildingType.WoodenBench, floor + new Vector3(0.17f, 0, 1.5f), Maths.Yaw(90), grounded: false, moved: false, null);
        });
        PutBoarAt(floor + new Vector3(0, 0, 3));
        player.Hand.Tap(Key.LeftControl);
        for (var step = 0; step < 40; step++)
        {
            var last = player.Position;
            Game.Step();
            Assert.InRange(MathF.Abs(player.Position.X - last.X), 0, 0.07f);
        }
        Assert.InRange(player.Position.Z - floor.Z, 1.7f, 2.3f);
    }

    [Fact]
    public void The_fight_against_Vizuv_takes_minutes()
    {
        var arena = Game.In(() =>
            Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null))!;
        Game.In(() =>
        {
            fighter.Take(WeaponType.Sword);
            fighter.StandAt(arena.CallPoint.Transform.Position + Vector3.UnitY);
            Game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position);
        });
        Game.Until(() => arena.Boss is { IsInSight: true }, what: "Vizuv has come");
        var vizuv = arena.Boss!;
        Game.In(() => fighter.Fight(() => vizuv.Transform,
            () => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<GroundMarker>()).Any(mark => !mark.IsRipple
                && Vector3.Distance(mark.Transform.Position, player.Avatar!.Transform.Position) < mark.Radius + 1), seconds: 30));
        Assert.InRange(30 / (1 - vizuv.Health.HealthPercent), 150, 700);
    }

    /// <summary>Adds a boar that stands still and looks at the player.</summary>
    private MobBase PutBoarAt(Vector3 place)
    {
        var boar = Game.In(() =>
        {
            Game.Bean<IMobManager>().SpawnMobManually(MobType.Boar, place, Maths.Yaw(180));
            return Game.Bean<IMobManager>().GetNearMobs(5).Single();
        });
        boar.SceneObject.Get<Animator>()!.Speed = 0;
        boar.SceneObject.Get<Body>()!.IsKinematic = true;
        return boar;
    }
}
