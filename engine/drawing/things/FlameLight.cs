using System.Numerics;

namespace Drelan.Engine;

/// <summary>A light that flickers like a fire. Only the few that light the picture most are drawn.</summary>
public sealed class FlameLight : Component
{
    private Renderer? renderer;

    /// <summary>How far the light reaches, in metres.</summary>
    public float Radius { get; set; } = 13;

    public Color Colour { get; set; } = new(1, 0.69f, 0.45f);

    /// <summary>Brightness relative to a campfire, which has 1.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>Offset from the object's position, in the object's own space.</summary>
    public Vector3 Offset { get; set; } = new(0, 0.75f, 0);

    /// <summary>How much the light flickers, 0 to 1.</summary>
    public float Flicker { get; set; } = 0.12f;

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Flames.Add(this);
    }

    protected override void OnDisabled() => renderer?.Flames.Remove(this);
}
