/*
 * Moves an effect's renderer to the place given by the parameters before it emits or plays. Placed
 * checks the parameter type, gets the renderer from Begin, lets the subclass set its transform
 * through Place, and returns it for the call to Emit or Play. ShotTracerVFX skips this when
 * playing. LightningEffect stands outside the scheme, as its end points are not applied to a
 * transform.
 */
using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Base of the effects that are placed anew with every call.</summary>
public abstract class PlacedEffect<T> : BaseVFX where T : VFXParameters
{
    public override void EmitEffect(VFXParameters parameters) => Placed(parameters).Emit(parameters);

    public override void PlayEffect(VFXParameters parameters) => Placed(parameters).Play(parameters);

    protected abstract void Place(Transform instance, T parameters);

    protected BaseVFXRendererController Placed(VFXParameters parameters)
    {
        // Checked before Begin, so that wrong parameters throw before a renderer is requested.
        var own = WrongVFXParametersException.Require<T>(this, parameters);
        var renderer = Begin(parameters);
        Place(renderer.Transform, own);
        return renderer;
    }

    /// <summary>Returns a rotation that looks in the direction. Also works if the direction is zero.</summary>
    protected static Quaternion Towards(Vector3 direction) => Maths.Look(direction + new Vector3(0.00001f));
}

public class SimplePointEffect : PlacedEffect<SimplePointVFXParameters>
{
    protected override void Place(Transform instance, SimplePointVFXParameters parameters) => instance.Position = parameters.Position;
}

/// <summary>
/// Sets the position alone; SizedExplosionRendererController reads the radius from the same
/// parameters.
/// </summary>
public class SizedExplosionEffect : PlacedEffect<SizedExplosionParametrs>
{
    protected override void Place(Transform instance, SizedExplosionParametrs parameters) => instance.Position = parameters.Position;
}

/// <summary>
/// Leaves the rotation to VoidZoneRendererController, which uses the zone's own for a box and
/// identity for a round zone.
/// </summary>
public class VoidZoneEffect : PlacedEffect<VoidZoneEffectParametrs>
{
    protected override void Place(Transform instance, VoidZoneEffectParametrs parameters) => instance.Position = parameters.Position;
}

public class SimpleDirectedEffect : PlacedEffect<SimpleDirectedVFXParameters>
{
    protected override void Place(Transform instance, SimpleDirectedVFXParameters parameters) =>
        (instance.Position, instance.Rotation) = (parameters.Position, Towards(parameters.Direction));
}

public class ShotTracerVFX : PlacedEffect<ShotTracerVFXParameters>
{
    /// <summary>Plays without placing the trace: only <see cref="PlacedEffect{T}.EmitEffect"/> does that.</summary>
    public override void PlayEffect(VFXParameters parameters) => Begin(parameters).Play(parameters);

    protected override void Place(Transform instance, ShotTracerVFXParameters parameters) =>
        (instance.Position, instance.Rotation) = (parameters.Position, Towards(parameters.Direction));
}

public class LightningEffect : BaseVFX
{
    /// <summary>
    /// Checks the type but places nothing: LightningRendererController takes both ends of the bolt
    /// from the parameters.
    /// </summary>
    public override void EmitEffect(VFXParameters parameters) =>
        base.EmitEffect(WrongVFXParametersException.Require<SimpleLightningVFXParameters>(this, parameters));
}
