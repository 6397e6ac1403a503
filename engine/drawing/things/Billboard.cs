using System.Numerics;

namespace Drelan.Engine;

/// <summary>A picture in the world that always faces the camera.</summary>
public sealed class Billboard : Component
{
    private Renderer? renderer;

    public Texture? Texture { get; set; }

    /// <summary>Width in metres. The height follows from the shape of the picture.</summary>
    public float Width { get; set; } = 1;

    public Color Tint { get; set; } = Color.White;

    /// <summary>Offset from the object's position, along the axes of the world.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Whether the picture stays upright when the camera looks down.</summary>
    public bool Upright { get; set; }

    /// <summary>Whether the picture is visible through everything.</summary>
    public bool OnTop { get; set; }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Billboards.Add(this);
    }

    protected override void OnDisabled() => renderer?.Billboards.Remove(this);
}
