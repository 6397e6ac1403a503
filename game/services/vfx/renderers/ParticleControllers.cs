using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Displays an effect with the particle emitter on its own object or below it.</summary>
public class SimplePSController : BaseVFXRendererController
{
    private ParticleEmitter? particleSystem;

    public ParticleEmitter ParticleSystem
    {
        get => particleSystem ??= SceneObject.GetBelow<ParticleEmitter>()
            ?? throw new VFXException($"{SceneObject} has no ParticleEmitter.");
        set => particleSystem = value;
    }

    public override void Emit(VFXParameters parameters) => ParticleSystem.Emit(1);

    public override void Play(VFXParameters parameters) => ParticleSystem.Play();

    public override void Play(VFXParameters parameters, float timeShift) => ParticleSystem.Play(Math.Max(0, timeShift));

    public override void Stop() => ParticleSystem.Stop();
}

public sealed class CountPSController : SimplePSController
{
    public int EmitCount { get; set; } = 1;

    public override void Emit(VFXParameters parameters) => ParticleSystem.Emit(EmitCount);

    /// <summary>Does nothing, as this effect can't start in the middle.</summary>
    public override void Play(VFXParameters parameters, float timeShift) { }
}

/// <summary>For effects that are visible without being played.</summary>
public sealed class HaloRendererController : BaseVFXRendererController;

/// <summary>Displays the trace of a shot as one particle, which lives until it has flown the length of the trace.</summary>
public sealed class ShotTracerRendererController : SimplePSController
{
    public override void Emit(VFXParameters parameters)
    {
        var length = WrongVFXParametersException.Require<ShotTracerVFXParameters>(this, parameters).Length;
        var kind = ParticleSystem.Kind;
        var life = length / Math.Max(0.01f, kind.Velocity.Length());
        ParticleSystem.Kind = kind with { Life = (life, life) };
        ParticleSystem.Emit(1);
    }

    public override void Play(VFXParameters parameters) { }

    public override void Play(VFXParameters parameters, float timeShift) { }

    public override void Stop() { }
}

public sealed class SizedBoxEffectRendererController : SimplePSController
{
    /// <summary>Scale of the particle emitter for a box with sides of one metre.</summary>
    public Vector3 NormalizedBoxScale { get; set; } = Vector3.One;

    public override void Emit(VFXParameters parameters)
    {
        Fit(parameters);
        base.Emit(parameters);
    }

    public override void Play(VFXParameters parameters)
    {
        Fit(parameters);
        base.Play(parameters);
    }

    public override void Play(VFXParameters parameters, float timeShift) { }

    private void Fit(VFXParameters parameters) => ParticleSystem.Transform.LocalScale =
        NormalizedBoxScale * WrongVFXParametersException.Require<SizedBoxEffectParametrs>(this, parameters).Dimensions;
}

/// <summary>Fills a round or rectangular zone with the particles of all emitters below this object.</summary>
public sealed class VoidZoneRendererController : BaseVFXRendererController
{
    private List<ParticleEmitter>? particles;

    private List<ParticleEmitter> Particles => particles ??= SceneObject.AllBelow<ParticleEmitter>();

    public override void Emit(VFXParameters parameters)
    {
        Fit(parameters);
        foreach (var system in Particles)
            system.Emit(1);
    }

    public override void Play(VFXParameters parameters)
    {
        Fit(parameters);
        foreach (var system in Particles)
            system.Play();
    }

    public override void Stop()
    {
        foreach (var system in Particles)
            system.Stop();
    }

    private void Fit(VFXParameters parameters)
    {
        var zone = WrongVFXParametersException.Require<VoidZoneEffectParametrs>(this, parameters);
        var isBox = zone.PlacementType == VoidZonePlacementType.Box;
        Transform.Rotation = isBox ? zone.Rotation : Quaternion.Identity;
        // Emitters fill boxes, which are given by half their size. A round zone uses a square that fits inside the circle.
        var half = isBox ? zone.Size / 2 : new Vector3(zone.Radius * 0.7f);
        foreach (var system in Particles)
            system.Kind = system.Kind with { Box = half };
    }
}
