using System.Numerics;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Particles that float in the air around the camera: seeds in the sunlight, and fireflies from dusk on, but not in houses.</summary>
public sealed class AirLife : Component
{
    /// <summary>How far in front of the camera the particles float, in metres. <see cref="Below"/> is how far below it.</summary>
    private const float Ahead = 10;
    private const float Below = 1.2f;

    /// <summary>Height up to which a roof keeps fireflies away, in metres.</summary>
    private const float Roofs = 12;

    private static readonly ParticleKind seeds = new()
    {
        Rate = 6, Life = (7, 11), Size = (0.011f, 0.011f), Start = new(1, 0.97f, 0.9f, 0.85f), End = new(1, 0.97f, 0.9f, 0),
        Velocity = new(0.22f, 0.03f, 0.12f), Spread = 0.1f, Wander = 0.8f, Box = new(13, 1.4f, 13),
    };

    private ParticleEmitter day = null!;
    private ParticleEmitter night = null!;

    protected override void OnCreated()
    {
        day = Add("Seeds", seeds);
        night = Add("Fireflies", Fires.Fireflies);
        var buildings = Engine.Layers.Mask(GameLayers.Building);
        night.Allows = place => !Engine.Physics.Raycast(place, Vector3.UnitY, out _, Roofs, buildings);
    }

    protected override void OnLateUpdate()
    {
        var hour = Renderer.Of(Engine).Day.Hour;
        Follow(day, hour is > 7 and < 18.5f);
        Follow(night, hour is < 4.5f or > 19.5f);
    }

    private void Follow(ParticleEmitter emitter, bool plays)
    {
        // The particles float in the world, not in the camera's view, so they stay in place when the camera turns.
        emitter.Transform.SetPose(Transform.Position + Maths.Flat(Transform.Forward) * Ahead - Vector3.UnitY * Below, Quaternion.Identity);
        if (plays && !emitter.IsPlaying)
            emitter.Play(emitter.Kind.Life.Most);
        else if (!plays && emitter.IsPlaying)
            emitter.Stop();
    }

    private ParticleEmitter Add(string name, ParticleKind kind)
    {
        var holder = new SceneObject(name);
        holder.SetParent(SceneObject, keepWorldPose: false);
        return holder.Add<ParticleEmitter>(emitter => (emitter.Kind, emitter.PlaysAtOnce) = (kind, false));
    }
}
