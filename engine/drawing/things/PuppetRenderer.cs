using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws a figure of bones with one call. Whoever animates it fills <see cref="Bones"/> once a frame.
/// </summary>
public sealed class PuppetRenderer : Component
{
    public const int MostBones = 24;
    public const int ColourGroups = 10;

    private static readonly Material plain = new();

    private Renderer? renderer;

    public PuppetRenderer() => ResetBones();

    public PuppetMesh? Mesh { get; set; }

    /// <summary>The stitches that <see cref="PuppetVertex.Pattern"/> points into: red is thread, green darkens.</summary>
    public Texture? Patterns { get; set; }

    /// <summary>Three rows for each bone, from the rest pose to the pose shown, in the object's space.</summary>
    public Vector4[] Bones { get; } = new Vector4[MostBones * 3];

    /// <summary>
    /// Colours of the groups, sRGB 0 to 1. Group 0 keeps the mesh's own colours, 6 colours the embroidery, 8 glows.
    /// </summary>
    public Vector4[] Tints { get; } = [.. Enumerable.Repeat(Vector4.One, ColourGroups)];

    public Material Material { get; set; } = plain;

    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Of the ball that holds the figure in every pose, in its own space.</summary>
    public Vector3 Centre { get; set; } = new(0, 1, 0);

    public float Radius { get; set; } = 1.6f;

    /// <summary>Back to the rest pose.</summary>
    public void ResetBones()
    {
        for (var i = 0; i < Bones.Length; i += 3)
            (Bones[i], Bones[i + 1], Bones[i + 2]) = (Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ);
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Puppets.Add(this);
    }

    protected override void OnDisabled() => renderer?.Puppets.Remove(this);
}
