using System.Numerics;

namespace Drelan.Engine;

/// <summary>A picture in the world that always faces the camera.</summary>
public sealed class Billboard : Component
{
    private Renderer? renderer;

    public Texture? Texture { get; set; }

    /// <summary>Metres across; the height follows the picture's shape.</summary>
    public float Width { get; set; } = 1;

    public Color Tint { get; set; } = Color.White;

    /// <summary>From its object's place, along the world's axes.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Keeps its head up when the camera looks down.</summary>
    public bool Upright { get; set; }

    /// <summary>Seen through everything.</summary>
    public bool OnTop { get; set; }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Billboards.Add(this);
    }

    protected override void OnDisabled() => renderer?.Billboards.Remove(this);
}
