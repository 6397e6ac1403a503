using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.UICamera;

namespace Drelan.Kesh.Global.VFX.Test;

public sealed class GunFirePseudoTag : Component;

public sealed class TracerPseudoTag : Component;

public sealed class UIEffectPseudoTag : Component;

public sealed class UICameraPseudoTag : Component;

/// <summary>
/// Plays effects for a manual test: the space bar shoots, = and - start and stop the fire, / and \ the effect on the user
/// interface. After each action, all keys pause for <see cref="Cooldown"/>.
/// </summary>
public sealed class EffectsHandyTest : Component
{
    private double readyTime = -1;
    private VFXManager? effectsManager;
    private ShotTracerVFXParameters tracerParams1 = null!;
    private ShotTracerVFXParameters tracerParams2 = null!;
    private ParentedVFXParameters parentedVFXParams1 = null!;
    private ParentedVFXParameters parentedVFXParams2 = null!;
    private BaseUIVFXParameters uiParams = null!;

    [SelectiveString("VisualEffect")]
    public string TracerType { get; set; } = VisualEffectType.None;

    [SelectiveString("VisualEffect")]
    public string FireType { get; set; } = VisualEffectType.None;

    [SelectiveString("VisualEffect")]
    public string UIEffectType { get; set; } = VisualEffectType.None;

    /// <summary>Seconds until the next action is possible.</summary>
    public float Cooldown { get; set; } = 0.5f;

    public Transform Muzzle1 { get; set; } = null!;

    public Transform Muzzle2 { get; set; } = null!;

    public RectTransform TargetRect { get; set; } = null!;

    private VFXManager Effects => effectsManager ??= SceneContext.Instance.GetBean<VFXManager>();

    public void MakeAShot()
    {
        ShootFromMuzzle(tracerParams1, Muzzle1);
        ShootFromMuzzle(tracerParams2, Muzzle2);
        Effects.EmitEffect(parentedVFXParams1);
        Effects.EmitEffect(parentedVFXParams2);
    }

    public void PlayFire()
    {
        Effects.PlayEffect(parentedVFXParams1);
        Effects.PlayEffect(parentedVFXParams2);
    }

    public void StopFire()
    {
        Effects.StopEffect(parentedVFXParams1);
        Effects.StopEffect(parentedVFXParams2);
    }

    public void PlayUIEffect()
    {
        uiParams.ViewPosition = new(Random.Shared.NextSingle(), Random.Shared.NextSingle(), Random.Shared.NextSingle());
        Effects.PlayEffect(uiParams);
    }

    public void StopUIEffect() => Effects.StopEffect(uiParams);

    protected override void OnStart()
    {
        (tracerParams1, tracerParams2) = (new(TracerType), new(TracerType));
        parentedVFXParams1 = new(FireType, Muzzle1, Vector3.Zero);
        parentedVFXParams2 = new(FireType, Muzzle2, Vector3.Zero);
        uiParams = new(UIEffectType, TargetRect, new(0.5f), SceneContext.Instance.GetBean<IUICameraManager>());
    }

    protected override void OnUpdate()
    {
        var keys = Engine.Module<InputDevices>().Keys;
        Act(keys.IsDown(Key.Space), MakeAShot);
        Act(keys.IsDown(Key.Equal), PlayFire);
        Act(keys.IsDown(Key.Minus), StopFire);
        Act(keys.IsDown(Key.Slash), PlayUIEffect);
        Act(keys.IsDown(Key.Backslash), StopUIEffect);
    }

    private void Act(bool isAsked, Action action)
    {
        if (!isAsked || Engine.Clock.Time < readyTime)
            return;
        readyTime = Engine.Clock.Time + Cooldown;
        action();
    }

    private void ShootFromMuzzle(ShotTracerVFXParameters tracerParams, Transform muzzle)
    {
        tracerParams.Set(muzzle.Position, muzzle.Forward, Random.Shared.Next(10, 150), null, -1);
        Effects.EmitEffect(tracerParams);
    }
}
