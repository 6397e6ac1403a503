using System.Numerics;

namespace Drelan.Engine;

/// <summary>A ribbon through points that always shows its broad side, as trails, ropes and traces do.</summary>
public sealed class LineRenderer : Component
{
    private Renderer? renderer;

    /// <summary>In the world, unless <see cref="Local"/>.</summary>
    public List<Vector3> Points { get; } = [];

    /// <summary>The points are in the object's own space.</summary>
    public bool Local { get; set; }

    /// <summary>Metres, at the first and at the last point.</summary>
    public float StartWidth { get; set; } = 0.05f;

    public float EndWidth { get; set; } = 0.05f;

    public Color StartColour { get; set; } = Color.White;

    public Color EndColour { get; set; } = Color.White;

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Lines.Add(this);
    }

    protected override void OnDisabled() => renderer?.Lines.Remove(this);
}
