/*
 * Adjusts particle settings to the motion of the object that an effect follows.
 * SimulateGlobalSpacePSController measures its own movement in each physics step, while the tire
 * and boat controllers take a velocity from the parameters and look up settings in curves when
 * they emit. For boats, Play leads to Emit, which calls Follow, and Follow asks the subclass's At
 * for the settings that differ. Changes are made by assigning a modified copy to
 * ParticleSystem.Kind.
 */
using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Smoke that drifts with the movement of the object that it is attached to.</summary>
public sealed class SimulateGlobalSpacePSController : SimplePSController
{
    private Vector3 lastPosition;
    /// <summary>
    /// The emitter's velocity as it was at creation. Each step adds its force to this value instead
    /// of the current one, so that forces do not pile up.
    /// </summary>
    private Vector3 ownVelocity;
    private float playTime;
    private ParentedVFXParameters? parentedVfxParameters;

    /// <summary>
    /// Speed that new particles get, by the metres that the object has moved in a physics step. Applies to each axis separately.
    /// </summary>
    public Curve ForcePerSpeed { get; set; } = new();

    public override void Play(VFXParameters parameters)
    {
        Remember(parameters, 0);
        base.Play(parameters);
    }

    public override void Play(VFXParameters parameters, float timeShift)
    {
        Remember(parameters, timeShift);
        base.Play(parameters, timeShift);
    }

    public override void FixedUpdateProcess()
    {
        if (!ParticleSystem.IsPlaying)
            return;
        // Points from the new position back to the old one, in the object's own axes. Moving 0.2
        // along the local Z axis gives (0, 0, -0.2), so ForcePerSpeed is read at negative values
        // for forward movement.
        var moved = Vector3.Transform(lastPosition - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        lastPosition = Transform.Position;
        var force = new Vector3(ForcePerSpeed.At(moved.X), ForcePerSpeed.At(moved.Y), ForcePerSpeed.At(moved.Z));
        ParticleSystem.Kind = ParticleSystem.Kind with { Velocity = ownVelocity + force };
        playTime += GameClock.PhysicsStep;
        // Reports the position through the caller's parameters. With a positive duration it wraps
        // around: 5.5 seconds into an effect of 2 seconds gives 1.5. Otherwise it is the whole
        // time played.
        if (parentedVfxParameters is not null)
            parentedVfxParameters.TimeShift = ParticleSystem.Kind.Duration is > 0 and var duration ? playTime % duration : playTime;
    }

    protected override void OnCreated() => ownVelocity = ParticleSystem.Kind.Velocity;

    /// <summary>
    /// Starts measuring from the current position; otherwise the first step would count the
    /// distance from an earlier run as movement. Parameters of another type give null here, and
    /// then no TimeShift is reported.
    /// </summary>
    private void Remember(VFXParameters parameters, float timeShift)
    {
        (lastPosition, playTime) = (Transform.Position, timeShift);
        parentedVfxParameters = parameters as ParentedVFXParameters;
    }
}

/// <summary>Dust that a wheel throws up where it touches the ground.</summary>
public sealed class TireParentedEffectController : SimplePSController
{
    public Curve LifetimeByVelocity { get; set; } = new();

    public override void Emit(VFXParameters parameters)
    {
        // Other parameters skip the setup, and the particle is emitted with the current settings.
        if (parameters is TireParentedVFXParameters tire)
        {
            var life = LifetimeByVelocity.At(tire.ParentVelocity.Length());
            var place = ParticleSystem.Transform;
            place.Position = tire.EmitPosition;
            // The inverse rotation turns the wheel's velocity into the emitter's own axes.
            ParticleSystem.Kind = ParticleSystem.Kind with
            {
                Velocity = Vector3.Transform(tire.ParentVelocity, Quaternion.Inverse(place.Rotation)),
                Life = (life, life),
            };
        }
        base.Emit(parameters);
    }
}

/// <summary>Particles along the path of a boat. Their number grows with its speed.</summary>
public abstract class BoatEffectController : SimplePSController
{
    public Curve LifetimeByVelocity { get; set; } = new();

    /// <summary>The number of particles for each metre of the path.</summary>
    public Curve RateOverDistanceByVelocity { get; set; } = new();

    public override void Play(VFXParameters parameters)
    {
        // Boat parameters go through Emit, so repeated calls to Play update the running emitter
        // rather than start it again.
        if (parameters is BoatEffectsParentedVFXParameters)
            Emit(parameters);
        else
            base.Play(parameters);
    }

    protected void Follow(BoatEffectsParentedVFXParameters boat)
    {
        var speed = boat.ParentVelocity.Length();
        var life = LifetimeByVelocity.At(speed);
        // Multiplying by the speed turns particles per metre into a rate over time: 2 per metre at
        // speed 5 gives 10, and standing still gives 0. Life and Rate are applied after At and
        // replace what it returned for them.
        ParticleSystem.Kind =
            At(ParticleSystem.Kind, speed) with { Life = (life, life), Rate = RateOverDistanceByVelocity.At(speed) * speed };
        if (!ParticleSystem.IsPlaying)
            ParticleSystem.Play();
    }

    protected abstract ParticleKind At(ParticleKind kind, float speed);
}

public sealed class WaterAerosolParentedEffectController : BoatEffectController
{
    public Curve StartSizeByVelocity { get; set; } = new();

    public Curve StartSpeedByVelocity { get; set; } = new();

    public override void Emit(VFXParameters parameters)
    {
        if (parameters is not BoatEffectsParentedVFXParameters boat)
        {
            base.Emit(parameters);
            return;
        }
        // Without a parent, the emitter keeps its rotation.
        if (boat.Parent is { } parent)
            ParticleSystem.Transform.LocalRotation = parent.LocalRotation;
        Follow(boat);
    }

    protected override ParticleKind At(ParticleKind kind, float speed)
    {
        var size = StartSizeByVelocity.At(speed);
        return kind with { Size = (size, size), Velocity = Vector3.UnitZ * StartSpeedByVelocity.At(speed) };
    }
}

/// <summary>Waves behind a boat, which grow until they disappear.</summary>
public sealed class WaterTrailParentedEffectController : BoatEffectController
{
    public Curve MaxSizeByVelocity { get; set; } = new();

    public override void Emit(VFXParameters parameters)
    {
        // Other parameters are ignored, whereas the aerosol controller emits one particle for
        // them.
        if (parameters is BoatEffectsParentedVFXParameters boat)
            Follow(boat);
    }

    protected override ParticleKind At(ParticleKind kind, float speed) => kind with { Size = (1, MaxSizeByVelocity.At(speed)) };
}
