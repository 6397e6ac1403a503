using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Effects;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Flames with their light, sparks and smoke, and other lights in the air.</summary>
public static class Fires
{
    public static readonly ParticleKind Smoke = new()
    {
        Rate = 4, Life = (6, 9), Size = (0.14f, 0.95f), Start = new(0.86f, 0.87f, 0.9f, 0.4f), End = new(0.9f, 0.91f, 0.94f, 0),
        Velocity = new(0, 0.95f, 0), Spread = 0.12f, Wander = 0.3f, Box = new(0.15f, 0, 0.15f),
    };

    public static readonly ParticleKind ChimneySmoke =
        Smoke with { Rate = 3.5f, Start = new(0.88f, 0.89f, 0.92f, 0.5f), Size = (0.13f, 0.9f) };

    public static readonly ParticleKind Sparks = new()
    {
        Rate = 9, Life = (1.2f, 2.8f), Size = (0.026f, 0.008f), Start = new(1, 0.65f, 0.25f), End = new(1, 0.3f, 0.1f, 0.2f), Shines = true,
        Brightness = 6, Velocity = new(0, 1.3f, 0), Spread = 0.3f, Wander = 0.25f, Box = new(0.35f, 0.1f, 0.35f),
    };

    /// <summary>The glow of the air around a fire.</summary>
    public static readonly ParticleKind Halo = new()
    {
        Rate = 2, Life = (1.5f, 2.5f), Size = (1.7f, 2.1f), Start = new(1, 0.62f, 0.3f, 0.16f), End = new(1, 0.55f, 0.25f, 0.16f),
        Shines = true, Brightness = 0.8f, Box = new(0.1f, 0.1f, 0.1f),
    };

    public static readonly ParticleKind Fireflies = new()
    {
        Rate = 12, Life = (6, 10), Size = (0.03f, 0.03f), Start = new(1, 0.9f, 0.45f), End = new(0.9f, 1, 0.4f), Shines = true,
        Brightness = 3.4f, Spread = 0.12f, Wander = 0.9f, Box = new(22, 1, 22),
    };

    /// <summary>Lights that drift through the spirit world.</summary>
    public static readonly ParticleKind Wisps = new()
    {
        Rate = 12, Life = (7, 12), Size = (0.11f, 0.05f), Start = new(0.62f, 1, 0.96f), End = new(0.35f, 0.85f, 1), Shines = true,
        Brightness = 3, Spread = 0.1f, Wander = 0.7f, Box = new(26, 1.6f, 26),
    };

    /// <summary>Adds a burning fire to an object: flames, light, sparks, smoke and sound.</summary>
    /// <param name="strength">Size of the fire; 1 is a campfire.</param>
    public static T Burning<T>(this T builder, float strength = 1) where T : ObjectBuilder
    {
        builder.Piece(Campfire.Flames)
            .With<FlameLight>(light =>
            {
                light.Strength = strength;
                light.Radius = 13 * MathF.Sqrt(strength);
            })
            .With<ParticleEmitter>(emitter => emitter.Kind = Sparks)
            .With<AudioSource>(source =>
            {
                (source.Sound, source.Loops, source.PlaysOnEnable, source.Group) =
                    (NatureSounds.Fire, true, true, SoundManager.EffectGroup);
                (source.SpatialBlend, source.NearDistance, source.FarDistance, source.Volume) = (1, 1.5f, 18, Math.Min(1, 0.6f * strength));
            })
            .Child("Halo", halo => halo.At(0, 0.6f, 0).With<ParticleEmitter>(emitter => emitter.Kind = Halo))
            .Child("Smoke", smoke => smoke.At(0, 1, 0).With<ParticleEmitter>(emitter => emitter.Kind = Smoke));
        return builder;
    }

    /// <summary>Adds the area around a fire in which players get warm. It is as large as around a campfire that they have built.</summary>
    public static ObjectBuilder Warming(this ObjectBuilder fire) => fire.Reach(new(5.6f, 2, 5.6f)).With<BonfireTrigger>();
}
