using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws a figure that is moved by bones. The component that animates the figure has to fill <see cref="Bones"/> once a frame.
/// </summary>
public sealed class PuppetRenderer : Component
{
    public const int MostBones = 24;
    public const int ColourGroups = 10;

    private static readonly Material plain = new();

    private Renderer? renderer;

    public PuppetRenderer() => ResetBones();

    public PuppetMesh? Mesh { get; set; }

    /// <summary>The texture of embroidery for <see cref="PuppetVertex.Pattern"/>: red is thread, green darkens. Null for none.</summary>
    public Texture? Patterns { get; set; }

    /// <summary>The matrix of each bone as three rows, from the rest pose to the shown pose, in the object's own space.</summary>
    public Vector4[] Bones { get; } = new Vector4[MostBones * 3];

    /// <summary>
    /// Colours of the colour groups, in sRGB from 0 to 1. Group 0 keeps the mesh's own colours, group 6 colours
    /// the embroidery, group 8 glows.
    /// </summary>
    public Vector4[] Tints { get; } = [.. Enumerable.Repeat(Vector4.One, ColourGroups)];

    public Material Material { get; set; } = plain;

    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Centre of a sphere that contains the figure in every pose, in the object's own space.</summary>
    public Vector3 Centre { get; set; } = new(0, 1, 0);

    public float Radius { get; set; } = 1.6f;

    /// <summary>Sets all bones back to the rest pose.</summary>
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
