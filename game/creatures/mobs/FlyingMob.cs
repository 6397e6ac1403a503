using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// A bird. It flies away from every player who comes near, even from spirits. While it preens or dabbles, it notices nobody, so that
/// players can catch it.
/// </summary>
public sealed class FlyingMob : MobBase
{
    /// <summary>Speed at which a shot bird flies on while it falls, in metres a second.</summary>
    private const float LastWay = 1.2f;

    private static readonly int idleAction = AnimatorGraph.Id("IdleAction");

    private float fallSpeed;

    /// <summary>The ground, the floor or the surface of the water below the bird.</summary>
    protected override Vector3 LootPlace => FindFooting() is { } footing
        ? footing with { Y = Math.Max(footing.Y, Lowest) }
        : Transform.Position;

    protected override void OnUpdate()
    {
        if (!Inited)
            return;
        base.OnUpdate();
        if (!IsMine)
            return;
        if (CurrentBehaviour == IdleBehaviour && !Animator.CurrentState().Is(idleAction) && FindDisturber() is { } near)
        {
            if (Maths.Flat(Transform.Position - near.Position) is var away && away != Vector3.Zero)
                Transform.Rotation = Maths.Look(away);
            ChangeBehaviour(ActiveBehaviour);
        }
        if (IsDead())
            Fall();
        CurrentBehaviour.PerformUpdate();
    }

    protected override void OnDamageReceived(DamageContainer damageContainer)
    {
        base.OnDamageReceived(damageContainer);
        ChangeBehaviour(ActiveBehaviour);
    }

    private void Fall()
    {
        var floor = LootPlace.Y;
        if (Transform.Position.Y <= floor)
            return;
        fallSpeed += 9.81f * Engine.Clock.Delta;
        var place = Transform.Position + (Transform.Forward * LastWay - Vector3.UnitY * fallSpeed) * Engine.Clock.Delta;
        Transform.Position = place with { Y = Math.Max(place.Y, floor) };
    }

    private Transform? FindDisturber()
    {
        var players = PlayersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (Vector3.Distance(players[i].Transform.Position, Transform.Position) < Info.ActivateDistance)
                return players[i].Transform;
        return null;
    }
}
