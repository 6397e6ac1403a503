/*
 * Scales the wave and fire emitters of an explosion to the radius in the parameters. Emit and Play
 * call Fit first, which calculates the settings from the default values, so repeated explosions do
 * not add up. Both emitters must be assigned before use.
 */
using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Displays the wave and the fire of an explosion, which grow with its radius.</summary>
public sealed class SizedExplosionRendererController : BaseVFXRendererController
{
    public ParticleEmitter WaveParticleSystem { get; set; } = null!;

    public ParticleEmitter FireParticleSystem { get; set; } = null!;

    /// <summary>The radius that the default values below are meant for, in metres.</summary>
    public float RadiusForDefaultParams { get; set; } = 1;

    public float DefaultWaveStartSize { get; set; } = 1;

    public float DefaultFireStartSpeed { get; set; } = 1;

    public float DefaultFireConeRadius { get; set; } = 1;

    public bool IsConstantStartSize { get; set; }

    public bool IgnoreParametersJustPlay { get; set; }

    public override void Emit(VFXParameters parameters)
    {
        Fit(parameters);
        WaveParticleSystem.Emit(1);
    }

    public override void Play(VFXParameters parameters)
    {
        Fit(parameters);
        WaveParticleSystem.Play();
        FireParticleSystem.Play();
    }

    public override void Stop()
    {
        WaveParticleSystem.Stop();
        FireParticleSystem.Stop();
    }

    private void Fit(VFXParameters parameters)
    {
        // Comes before the type check, so any parameters are accepted in this mode and the
        // emitters keep their settings.
        if (IgnoreParametersJustPlay)
            return;
        var radius = WrongVFXParametersException.Require<SizedExplosionParametrs>(this, parameters).Radius;
        // Radius 6 with defaults meant for 2 gives 3, which triples the fire's speed and, unless
        // its size is constant, the wave. RadiusForDefaultParams must not be zero.
        var growth = radius / RadiusForDefaultParams;
        var size = DefaultWaveStartSize * (IsConstantStartSize ? 1 : growth);
        // Small explosions narrow the cone, but large ones do not widen it: with a default of 1,
        // radius 0.5 gives 0.5 and radius 6 gives 1.
        var cone = Math.Min(radius, DefaultFireConeRadius);
        WaveParticleSystem.Kind = WaveParticleSystem.Kind with { Size = (size, size) };
        FireParticleSystem.Kind =
            FireParticleSystem.Kind with { Spread = DefaultFireStartSpeed * growth, Box = new Vector3(cone, 0, cone) };
    }
}
