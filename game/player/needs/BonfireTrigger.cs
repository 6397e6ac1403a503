using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerManager;

/// <summary>Warms the local player while he stands in the object's trigger.</summary>
public sealed class BonfireTrigger : Component
{
    private IPlayerManager? playerManager;
    private IEffectsManager? effectsManager;
    private bool warms;

    protected override void OnDisabled()
    {
        if (warms)
            effectsManager!.RemoveEffect(EffectType.Warmness);
        warms = false;
    }

    protected override void OnTriggerEntered(Collider other) => Warm(other);

    protected override void OnTriggerStayed(Collider other) => Warm(other);

    protected override void OnTriggerLeft(Collider other)
    {
        if (!IsLocalPlayer(other))
            return;
        warms = false;
        effectsManager!.RemoveEffect(EffectType.Warmness);
    }

    private void Warm(Collider other)
    {
        if (!IsLocalPlayer(other))
            return;
        warms = true;
        effectsManager!.ApplyEffect(EffectType.Warmness);
    }

    private bool IsLocalPlayer(Collider other)
    {
        if (other.SceneObject.Tag != ObjectTags.Player)
            return false;
        // Fires of the land also burn in scenes without players and their services.
        playerManager ??= SceneContext.Instance.GetBean<IPlayerManager>();
        effectsManager ??= SceneContext.Instance.GetBean<IEffectsManager>();
        return other.SceneObject == playerManager.GetLocalPlayer()?.SceneObject;
    }
}
