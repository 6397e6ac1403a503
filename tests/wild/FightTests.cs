using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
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

/// <summary>Whole fights, with the weapons of their time: none can be won by mere clicking for nothing, and all by who looks.</summary>
public sealed class FightTests : IDisposable
{
    /// <summary>Seconds until somebody has seen a warning and does something about it.</summary>
    private const float Reaction = 0.32f;

    private readonly Stranger player = new();
    private float warnedAt;

    private TestGame Game => player.Game;

    public void Dispose() => player.Dispose();

    [Fact]
    public void Who_steps_aside_comes_off_better_than_who_only_clicks()
    {
        player.PlayAlone();
        var start = player.Position;
        foreach (var (creature, weapon) in new[]
        {
            (MobType.Boar, WeaponType.StoneSpear), (MobType.Wolf, WeaponType.FlintSpear), (MobType.Moose, WeaponType.BoneSpear),
            (MobType.Volkolak, WeaponType.BoneSpear),
        })
        {
            Take(weapon);
            var (clicks, looks) = (0f, 0f);
            for (var i = 0; i < 3; i++)
                (clicks, looks) = (clicks + Hunt(creature, start, looks: false), looks + Hunt(creature, start, looks: true));
            Assert.True(looks < 0.8f * clicks, $"{creature} costs who clicks {clicks / 3}, and who looks {looks / 3}.");
        }
    }

    [Fact]
    public void The_lord_of_the_pond_lasts_for_minutes()
    {
        player.PlayAlone();
        Take(WeaponType.Sword);
        var arena = Game.In(() => Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<BossArena>()).First(found => found is not null))!;
        StandAt(arena.CallPoint.Transform.Position + Vector3.UnitY);
        Game.In(() => Game.Bean<IBossManager>().SpawnWorldBoss(arena.BossName, arena.BossSpawnPoint.Transform.Position));
        Game.Until(() => arena.Boss is { IsInSight: true }, what: "He has come");
        var he = arena.Boss!;
        Fight(he.Transform, () => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<FlatMark>()).Any(mark => !mark.IsRipple
            && Vector3.Distance(mark.Transform.Position, player.Avatar!.Transform.Position) < mark.Radius + 1), () => false, seconds: 30);
        Assert.InRange(30 / (1 - he.Health.HealthPercent), 150, 700);
    }

    /// <returns>The health that it has cost.</returns>
    private float Hunt(string creature, Vector3 place, bool looks)
    {
        var mobs = Game.Bean<IMobManager>();
        StandAt(place);
        var id = Game.In(() => mobs.SpawnMobManually(creature, place + Vector3.UnitZ * 8, Maths.Yaw(180)));
        var mob = mobs.GetNearMobs(40).Find(one => one.MobInstanceId == id)!;
        var animator = mob.SceneObject.Get<Animator>()!;
        var cost = Fight(mob.Transform, () => looks && animator.CurrentState() is { Tag: "Attack", NormalizedTime: < 0.6f }, mob.IsDead, seconds: 60);
        Assert.True(mob.IsDead(), $"{creature} has {mob.Health} left.");
        Game.In(() => mobs.UnspawnMob(id));
        return cost;
    }

    /// <summary>Runs up and clicks; as soon as a warning has been seen, dashes away from it. Does not die, whatever happens.</summary>
    /// <returns>The health that it has cost.</returns>
    private float Fight(Transform enemy, Func<bool> isWarned, Func<bool> isOver, float seconds)
    {
        var (health, cost) = (player.Avatar!.PlayerHealth, 0f);
        for (var time = 0f; time < seconds && !isOver(); time += GameClock.PhysicsStep)
        {
            Game.In(() =>
            {
                warnedAt = !isWarned() ? float.MaxValue : Math.Min(warnedAt, time);
                var way = Maths.Flat(enemy.Position - player.Avatar!.Transform.Position);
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
