/*
 * Routes effect calls to the scene's effects by key. PostResolved hands the pool manager to the
 * entries of Effects and builds the key index, so Effects must be assigned before it runs; until
 * then lookups find nothing. Afterwards the late update and physics callbacks forward to the
 * effects that asked for updates.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;

namespace Drelan.Kesh.Global.VFX;

[Singleton]
[PostResolveDependency(typeof(IPoolManager))]
public sealed class VFXManager : Component, IVFXManager, IPostResolved
{
    [Inject] private readonly IPoolManager poolManager = null!;

    private readonly Dictionary<string, BaseVFX> indexMap = [];
    private readonly List<BaseVFX> updatables = [];
    private bool hideBlood;

    /// <summary>The effects of the scene. If several have the same key, the first one is used.</summary>
    public IReadOnlyList<BaseVFX> Effects { get; set; } = [];

    public void PostResolved()
    {
        foreach (var effect in Effects)
        {
            effect.Init(poolManager);
            indexMap.TryAdd(effect.EffectType, effect);
            // Read once, after Init, so a later change of NeedUpdate is not noticed. An effect
            // that lost its key to an earlier duplicate is still updated.
            if (effect.NeedUpdate)
                updatables.Add(effect);
        }
    }

    public void EmitEffect(VFXParameters parameters) => Shown(parameters)?.EmitEffect(parameters);

    public void PlayEffect(VFXParameters parameters) => Shown(parameters)?.PlayEffect(parameters);

    public void PlayEffect(VFXParameters parameters, float timeShift) => Shown(parameters)?.PlayEffect(parameters, timeShift);

    public void StopEffect(VFXParameters parameters) => Find(parameters)?.StopEffect(parameters);

    public void HideBlood(bool value) => hideBlood = value;

    protected override void OnLateUpdate()
    {
        foreach (var effect in updatables)
            effect.LateUpdateProcess();
    }

    protected override void OnPhysicsStep()
    {
        foreach (var effect in updatables)
            effect.FixedUpdateProcess();
    }

    /// <summary>
    /// An empty key, "None" and a key missing from the index all give null, which the callers' ?.
    /// turns into a call that does nothing.
    /// </summary>
    private BaseVFX? Find(VFXParameters parameters) =>
        parameters.EffectType is "" or VisualEffectType.None ? null : indexMap.GetValueOrDefault(parameters.EffectType);

    private BaseVFX? Shown(VFXParameters parameters) =>
        hideBlood && parameters.EffectType == VisualEffectType.HitBlood ? null : Find(parameters);
}
