using System.Numerics;

namespace Drelan.Engine;

/// <summary>Lights its surroundings like a fire. The few that matter most for the picture are drawn.</summary>
public sealed class FlameLight : Component
{
    private Renderer? renderer;

    /// <summary>Metres it reaches.</summary>
    public float Radius { get; set; } = 13;

    public Color Colour { get; set; } = new(1, 0.69f, 0.45f);

    /// <summary>1 is a campfire.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>From its object's place, in its own space.</summary>
    public Vector3 Offset { get; set; } = new(0, 0.75f, 0);

    /// <summary>How much it flickers, 0 to 1.</summary>
    public float Flicker { get; set; } = 0.12f;

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Flames.Add(this);
    }

    protected override void OnDisabled() => renderer?.Flames.Remove(this);
}
