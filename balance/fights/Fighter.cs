using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Balance;

/// <summary>
/// Plays fights in a running game, as a player who only clicks or as one who also watches for warnings. All methods must be called
/// inside that game.
/// </summary>
internal sealed class Fighter(GameEngine engine)
{
    /// <summary>Seconds that a player takes to see a warning and react to it.</summary>
    private const float Reaction = 0.32f;

    private float warnedAt;

    private static NetworkPlayer Avatar => Bean<IPlayerManager>().GetLocalPlayer()!;

    public void Take(string weapon) => Bean<IInventoryManager>().EquipItem(Bean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!);

    public void StandAt(Vector3 place)
    {
        Bean<IPlayerManager>().TeleportPlayer(place);
        for (var i = 0; i < 30; i++)
            engine.Step(GameClock.PhysicsStep);
    }

    /// <summary>Fights creatures until all of them are dead.</summary>
    /// <param name="looks">Whether the player watches for warnings.</param>
    /// <returns>The health that the fight has cost.</returns>
    public float Hunt(string[] creatures, Vector3 place, bool looks)
    {
        var mobs = Bean<IMobManager>();
        StandAt(place);
        var ids = creatures.Select((creature, i) =>
            mobs.SpawnMobManually(creature, place + new Vector3(2.5f * (i - creatures.Length / 2), 0, 8), Maths.Yaw(180))).ToArray();
        var foes = mobs.GetNearMobs(40).Where(mob => ids.Contains(mob.MobInstanceId)).ToArray();
        var cost = Fight(() =>
            foes.Where(foe => !foe.IsDead()).MinBy(foe => Vector3.Distance(foe.Transform.Position, Avatar.Transform.Position))?.Transform,
            () => looks && foes.Any(foe =>
                !foe.IsDead() && foe.SceneObject.Get<Animator>()!.CurrentState() is { Tag: "Attack", NormalizedTime: < 0.4f }),
            seconds: 120);
        if (Array.Find(foes, foe => !foe.IsDead()) is { } survivor)
            throw new TimeoutException($"{survivor.GetMobName()} has {survivor.Health} left.");
        Array.ForEach(ids, mobs.UnspawnMob);
        return cost;
    }

    /// <summary>Runs to the enemies and clicks. After a warning has been seen, dashes away. The player can't die.</summary>
    /// <param name="enemy">Returns the next enemy; null ends the fight.</param>
    /// <returns>The health that the fight has cost.</returns>
    public float Fight(Func<Transform?> enemy, Func<bool> isWarned, float seconds)
    {
        var (health, cost) = (Avatar.PlayerHealth, 0f);
        for (var time = 0f; time < seconds && enemy() is { } next; time += GameClock.PhysicsStep)
        {
            warnedAt = !isWarned() ? float.MaxValue : Math.Min(warnedAt, time);
            var way = Maths.Flat(next.Position - Avatar.Transform.Position);
            var leaves = time - warnedAt > Reaction;
            Go(leaves ? Vector3.Cross(Vector3.UnitY, way) - way : way.Length() > 2.6f ? way : default);
            Press(InputType.Sprint, leaves);
            Press(InputType.Attack, !leaves && way.Length() <= 2.6f && time % 0.3f < 0.1f);
            engine.Step(GameClock.PhysicsStep);
            cost += health.GetMaxHealth() - health.GetHealth();
            health.SetHealth(health.GetMaxHealth());
        }
        Go(default);
        return cost;
    }

    private static void Go(Vector3 way)
    {
        var (to, forward) = (Maths.Normal(way), Maths.Normal(Maths.Flat(Bean<ICameraManager>().GetGameCameraForward())));
        Press(InputType.VerticalMove, Vector3.Dot(to, forward));
        Press(InputType.HorizontalMove, Vector3.Dot(to, Vector3.Cross(Vector3.UnitY, forward)));
    }

    private static void Press(InputType input, bool isDown) => Press(input, isDown ? 1 : 0);

    private static void Press(InputType input, float value) => Bean<IInputManager>().RaiseInputEvent(input, value);

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
