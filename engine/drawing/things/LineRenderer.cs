using System.Numerics;

namespace Drelan.Engine;

/// <summary>A ribbon through points that always turns its broad side to the camera, for trails, ropes and traces.</summary>
public sealed class LineRenderer : Component
{
    private Renderer? renderer;

    /// <summary>The points of the ribbon, in the world.</summary>
    public List<Vector3> Points { get; } = [];

    /// <summary>Width at the first point, in metres.</summary>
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
