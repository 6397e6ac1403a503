using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Shows a mesh where its object stands. All that share a mesh are drawn together, so thousands of building pieces cost
/// little as long as they are of few kinds.
/// </summary>
public sealed class MeshRenderer : Component
{
    private static readonly Material plain = new();

    private Renderer? renderer;
    private Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (mesh == value)
                return;
            renderer?.Pieces.Remove(this);
            mesh = value;
            renderer?.Pieces.Add(this);
        }
    }

    public Material Material { get; set; } = plain;

    /// <summary>Multiplies the material's colour for this one alone.</summary>
    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Gives way where it hides what the picture is about, as the plants of an <see cref="InstanceField"/> do.</summary>
    public bool Dissolves { get; set; }

    /// <summary>Corner with the smallest values and its opposite, in the object's own space.</summary>
    public (Vector3 Low, Vector3 High) LocalBounds => mesh is null ? default : (mesh.Data.Low, mesh.Data.High);

    /// <summary>Its place in the renderer's list for its mesh, kept by that list.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Its place in the picture has to be worked out anew.</summary>
    internal bool HasMoved { get; set; }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Pieces.Add(this);
        Transform.Moved += Move;
    }

    protected override void OnDisabled()
    {
        Transform.Moved -= Move;
        renderer?.Pieces.Remove(this);
        renderer = null;
    }

    private void Move(Transform _) => HasMoved = true;
}

public static class MeshRendererRecipe
{
    /// <summary>Adds a visible mesh to the object in the making.</summary>
    public static T Piece<T>(this T builder, Mesh mesh, Color? tint = null) where T : ObjectBuilder
    {
        builder.Built.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Tint = tint ?? Color.White;
        });
        return builder;
    }
}
