using System.Numerics;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Chips and sparks that fly when a tool strikes. Events of the animator's clips call the methods by their names.</summary>
public sealed class WorkChips : Component
{
    private static readonly ParticleKind wood = new()
    {
        Burst = 14, Duration = 0.05f, Rate = 0, Life = (0.45f, 0.9f), Size = (0.035f, 0.022f), Start = new(0.87f, 0.72f, 0.5f),
        End = new(0.6f, 0.45f, 0.3f, 0.6f),
        Box = new(0.05f, 0.06f, 0.05f), Velocity = new(0, 1.5f, -0.9f), Spread = 1.3f, Gravity = 7, Drag = 0.6f,
    };

    private static readonly ParticleKind stone =
        wood with { Start = new(0.66f, 0.67f, 0.66f), End = new(0.45f, 0.46f, 0.46f, 0.6f), Size = (0.028f, 0.018f) };

    private static readonly ParticleKind sparks = new()
    {
        Burst = 7, Duration = 0.05f, Rate = 0, Life = (0.15f, 0.35f), Size = (0.016f, 0.006f), Start = new(1, 0.8f, 0.4f),
        End = new(1, 0.35f, 0.1f, 0.2f), Shines = true, Brightness = 6, Velocity = new(0, 1.2f, -0.8f), Spread = 1.9f, Gravity = 6,
    };

    private ParticleEmitter? chips;
    private ParticleEmitter? glints;

    private void Chop() => Fly(ref chips, wood, new(0.1f, 1.05f, 0.85f));

    private void Mine()
    {
        var place = new Vector3(0.1f, 0.6f, 0.9f);
        Fly(ref chips, stone, place);
        Fly(ref glints, sparks, place);
    }

    /// <param name="place">Position at which the tool strikes, relative to the figure's feet.</param>
    private void Fly(ref ParticleEmitter? emitter, ParticleKind kind, Vector3 place)
    {
        if (emitter is null)
        {
            var holder = new SceneObject("Chips");
            holder.SetParent(SceneObject, keepWorldPose: false);
            emitter = holder.Add<ParticleEmitter>(made => made.PlaysAtOnce = false);
        }
        emitter.Transform.LocalPosition = place;
        emitter.Kind = kind;
        emitter.Play();
    }
}
