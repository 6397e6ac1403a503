using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>A weapon or shield in a player's hand. It hits each target once per attack.</summary>
public sealed class PlayerWeapon : Component
{
    private readonly HashSet<Hittable> hittedTargets = [];
    private Collider? collider;
    private Action<Hittable>? hitCallback;

    public void Init(Action<Hittable>? onHit) => hitCallback = onHit;

    /// <summary>Lets the weapon hit targets, or not. Switching it off forgets the targets that it has hit.</summary>
    public void SetWeaponActive(bool active)
    {
        if (collider is not null)
            collider.Enabled = active;
        if (!active)
            hittedTargets.Clear();
    }

    public void Touch(Hittable target) => hitCallback?.Invoke(target);

    protected override void OnCreated()
    {
        collider = SceneObject.Get<Collider>();
        if (collider is not null)
            (collider.IsTrigger, collider.Enabled) = (true, false);
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.SceneObject.Tag != ObjectTags.Player && other.SceneObject.Get<Hittable>() is { } target && !IsBehindWall(target)
            && hittedTargets.Add(target))
            hitCallback?.Invoke(target);
    }

    private bool IsBehindWall(Hittable target) => SceneObject.GetAbove<NetworkPlayer>() is { } holder
        && Cover.IsBetween(Engine, holder.Transform.Position, target.Transform.Position);
}
