using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// A bird. Whoever comes near makes it fly away from him, also spirits: birds see them. While it preens or dabbles it sees nobody,
/// and that is when one can get hold of it.
/// </summary>
public sealed class FlyingMob : MobBase
{
    private static readonly int idleAction = AnimatorGraph.Id("IdleAction");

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
        CurrentBehaviour.PerformUpdate();
    }

    protected override void OnDamageReceived(DamageContainer damageContainer)
    {
        base.OnDamageReceived(damageContainer);
        ChangeBehaviour(ActiveBehaviour);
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
