using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Shows an effect with the particles on its own object or below it.</summary>
public class SimplePSController : BaseVFXRendererController
{
    private ParticleEmitter? particleSystem;

    public ParticleEmitter ParticleSystem
    {
        get => particleSystem ??= SceneObject.GetBelow<ParticleEmitter>() ?? throw new VFXException($"{SceneObject} has no particles.");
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

    /// <summary>Can't start in the middle.</summary>
    public override void Play(VFXParameters parameters, float timeShift) { }
}

/// <summary>For effects that need nothing but to be there.</summary>
public sealed class HaloRendererController : BaseVFXRendererController;

/// <summary>One particle that lives as long as it needs to fly the trace's length.</summary>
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
    /// <summary>The scale of the particles' object for a box of one metre.</summary>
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

/// <summary>Fills a round or a square zone with all particles below it.</summary>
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
        // Particles are born in boxes of half sizes; the widest one inside a circle stands for the circle.
        var half = isBox ? zone.Size / 2 : new Vector3(zone.Radius * 0.7f);
        foreach (var system in Particles)
            system.Kind = system.Kind with { Box = half };
    }
}
