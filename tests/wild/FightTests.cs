using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>
/// Whole fights with the weapons that players have by then. Players who watch for warnings must do clearly better than players
/// who only click.
/// </summary>
public sealed class FightTests : IDisposable
{
    /// <summary>Seconds that a player takes to see a warning and react to it.</summary>
    private const float Reaction = 0.32f;

    private readonly SoloPlayer player = new();
    private float warnedAt;

    private TestGame Game => player.Game;

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_player_who_dodges_loses_less_health_than_one_who_only_attacks()
    {
        player.PlayAlone();
        var start = player.Position;
        foreach (var (weapon, creatures) in new (string, string[])[]
        {
            (WeaponType.StoneAxe, [MobType.Wolf]), (WeaponType.StoneSpear, [MobType.Boar]), (WeaponType.BoneSpear, [MobType.Moose]),
            (WeaponType.BoneSpear, [MobType.Volkolak]),
            // Players who call the imps out of their temple may still have a simple weapon.
            (WeaponType.WoodenSpear, [MobType.Imp, MobType.Imp, MobType.ImpGreen, MobType.Imp, MobType.Imp]),
        })
        {
            Take(weapon);
            var (clicks, looks) = (0f, 0f);
            for (var i = 0; i < 3; i++)
                (clicks, looks) = (clicks + Hunt(creatures, start, looks: false), looks + Hunt(creatures, start, looks: true));
            Assert.True(looks < 0.6f * clicks, $"{creatures[0]} costs who clicks {clicks / 3}, and who looks {looks / 3}.");
        }
    }

    [Theory]
    [InlineData(MobType.Fox)]
    [InlineData(MobType.Boar)]
    public void A_creature_hurts_a_standing_player_without_pushing_him(string creature)
    {
        player.PlayAlone();
        var start = player.Position;
        Game.In(() => Game.Bean<IMobManager>().SpawnMobManually(creature, start + new Vector3(0, 0.5f, 4), Maths.Yaw(180)));
        Game.Step(500);
        Assert.True(player.Avatar!.PlayerHealth.GetHealth() < 90);
        Assert.InRange(Maths.Flat(player.Position - start).Length(), 0, 0.3f);
    }

    /// <summary>
    /// Writes the cost of each fight to the file that FIGHTS names, for players who only click and for those who watch. Does
    /// nothing without it.
    /// </summary>
    [Fact]
    public void The_cost_of_each_fight_can_be_written_to_a_file()
    {
        if (Environment.GetEnvironmentVariable("FIGHTS") is not { } file)
            return;
        player.PlayAlone();
        var start = player.Position;
        foreach (var weapon in new[] { WeaponType.WoodenClub, WeaponType.StoneAxe, WeaponType.WoodenSpear, WeaponType.FlintSpear, WeaponType.BoneSpear })
        {
            Take(weapon);
            foreach (var creature in Wildlife.All.Select(territory => territory.Creature).Where(Beasts.Fights))
                File.AppendAllText(file, $"{creature} {weapon} {Hunt([creature], start, looks: false):0} {Hunt([creature], start, looks: true):0}\n");
        }
    }

    [Fact]
    public void The_fight_against_Vizuv_takes_minutes()
    {
        player.PlayAlone();
        Take(WeaponType.Sword);
        var arena = Game.In(() => Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null))!;
        StandAt(arena.CallPoint.Transform.Position + Vector3.UnitY);
        Game.In(() => Game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        Game.Until(() => arena.Boss is { IsInSight: true }, what: "He has come");
        var he = arena.Boss!;
        Fight(() => he.Transform, () => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<GroundMarker>()).Any(mark => !mark.IsRipple
            && Vector3.Distance(mark.Transform.Position, player.Avatar!.Transform.Position) < mark.Radius + 1), seconds: 30);
        Assert.InRange(30 / (1 - he.Health.HealthPercent), 150, 700);
    }

    /// <returns>The health that the fight has cost.</returns>
    private float Hunt(string[] creatures, Vector3 place, bool looks)
    {
        var mobs = Game.Bean<IMobManager>();
        StandAt(place);
        var ids = Game.In(() => creatures.Select((creature, i) =>
            mobs.SpawnMobManually(creature, place + new Vector3(2.5f * (i - creatures.Length / 2), 0, 8), Maths.Yaw(180))).ToArray());
        var foes = mobs.GetNearMobs(40).Where(mob => ids.Contains(mob.MobInstanceId)).ToArray();
        var cost = Fight(() => foes.Where(foe => !foe.IsDead()).MinBy(foe => Vector3.Distance(foe.Transform.Position, player.Position))?.Transform,
            () => looks && foes.Any(foe => !foe.IsDead() && foe.SceneObject.Get<Animator>()!.CurrentState() is { Tag: "Attack", NormalizedTime: < 0.4f }), seconds: 120);
        Assert.All(foes, foe => Assert.True(foe.IsDead(), $"{foe.GetMobName()} has {foe.Health} left."));
        Game.In(() => Array.ForEach(ids, mobs.UnspawnMob));
        return cost;
    }

    /// <summary>Runs to the enemies and clicks. After a warning has been seen, dashes away. The player can't die.</summary>
    /// <returns>The health that the fight has cost.</returns>
    private float Fight(Func<Transform?> enemy, Func<bool> isWarned, float seconds)
    {
        var (health, cost) = (player.Avatar!.PlayerHealth, 0f);
        for (var time = 0f; time < seconds && enemy() is { } next; time += GameClock.PhysicsStep)
        {
            Game.In(() =>
            {
                warnedAt = !isWarned() ? float.MaxValue : Math.Min(warnedAt, time);
                var way = Maths.Flat(next.Position - player.Avatar!.Transform.Position);
                var leaves = time - warnedAt > Reaction;
                Go(leaves ? Vector3.Cross(Vector3.UnitY, way) - way : way.Length() > 2.6f ? way : default);
                Press(InputType.Sprint, leaves);
                Press(InputType.Attack, !leaves && way.Length() <= 2.6f && time % 0.3f < 0.1f);
            });
            Game.Step();
            cost += health.GetMaxHealth() - health.GetHealth();
            health.SetHealth(health.GetMaxHealth());
        }
        Game.In(() => Go(default));
        return cost;
    }

    private void Go(Vector3 way)
    {
        var (to, forward) = (Maths.Normal(way), Maths.Normal(Maths.Flat(Game.Bean<ICameraManager>().GetGameCameraForward())));
        Press(InputType.VerticalMove, Vector3.Dot(to, forward));
        Press(InputType.HorizontalMove, Vector3.Dot(to, Vector3.Cross(Vector3.UnitY, forward)));
    }

    private void Press(InputType input, bool isDown) => Press(input, isDown ? 1 : 0);

    private void Press(InputType input, float value) => Game.Bean<IInputManager>().RaiseInputEvent(input, value);

    private void Take(string weapon) =>
        Game.In(() => Game.Bean<IInventoryManager>().EquipItem(Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!));

    private void StandAt(Vector3 place)
    {
        Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(place));
        Game.Step(30);
    }
}
