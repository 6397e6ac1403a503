using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A bird. Whoever comes near makes it fly, also spirits: birds see them.</summary>
public sealed class FlyingMob : MobBase
{
    protected override void OnUpdate()
    {
        if (!Inited)
            return;
        base.OnUpdate();
        if (!IsMine)
            return;
        if (CurrentBehaviour == IdleBehaviour && IsDisturbed())
            ChangeBehaviour(ActiveBehaviour);
        CurrentBehaviour.PerformUpdate();
    }

    protected override void OnDamageReceived(DamageContainer damageContainer)
    {
        base.OnDamageReceived(damageContainer);
        ChangeBehaviour(ActiveBehaviour);
    }

    private bool IsDisturbed()
    {
        var players = PlayersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (Vector3.Distance(players[i].Transform.Position, Transform.Position) < Info.ActivateDistance)
                return true;
        return false;
    }
}
