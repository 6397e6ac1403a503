namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Lets weapons hit the creature or player that the object belongs to.</summary>
public sealed class Hittable : Component
{
    private IDead? hittableOwner;
    private NetworkObject? damageReceiver;

    public void Hit(DamageContainer damage) =>
        damageReceiver?.Call(nameof(IRPCDamageReceiver.RPCApplyDamage), Receivers.All, damage);

    public bool IsDead() => !hittableOwner.IsAlive() || hittableOwner.IsDead();

    protected override void OnCreated()
    {
        hittableOwner = SceneObject.GetAbove<IDead>();
        damageReceiver = SceneObject.GetAbove<NetworkObject>();
    }
}
