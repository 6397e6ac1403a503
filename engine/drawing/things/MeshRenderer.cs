using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws a mesh at its object's place. Renderers with the same mesh are drawn together, so thousands of building pieces cost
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

    /// <summary>Factor for the material's colour, for this renderer alone.</summary>
    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>
    /// Whether the mesh dissolves where it hides the <see cref="Camera.Subject"/>, as the plants of an <see cref="InstanceField"/> do.
    /// </summary>
    public bool Dissolves { get; set; }

    /// <summary>Whether the mesh dissolves right at the eye, as the figure does that holds it.</summary>
    public bool DissolvesAtEye { get; set; }

    /// <summary>Opposite corners of the bounding box, in the object's own space. Low has the smallest values.</summary>
    public (Vector3 Low, Vector3 High) LocalBounds => mesh is null ? default : (mesh.Data.Low, mesh.Data.High);

    /// <summary>Index among the renderers of the same mesh, kept by their <see cref="PieceBatch"/>. -1 while it is in none.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Whether the place has to be computed again for the next picture.</summary>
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
    /// <summary>Adds a visible mesh to the object that is being built.</summary>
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
