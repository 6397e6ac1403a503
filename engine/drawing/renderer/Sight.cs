using System.Numerics;

namespace Drelan.Engine;

internal enum SightKind
{
    Eye,
    Mirror,
    Sun,
    Preview,
}

/// <summary>One look at the world: from a camera, from the sun, or mirrored by water.</summary>
internal sealed class Sight
{
    /// <summary>Metres around the eye in which dissolve.glsl takes anything away.</summary>
    private const float DissolveReach = 3;

    /// <summary>Metres that no bush grows to.</summary>
    private const float Tree = 3;

    private const int FewFaces = 120;

    public SightKind Kind { get; private set; }

    public Matrix4x4 View { get; private set; }

    public Matrix4x4 Projection { get; private set; }

    public Matrix4x4 ViewProjection { get; private set; }

    public Frustum Frustum { get; private set; }

    public Vector3 Eye { get; private set; }

    public Vector4 ClipPlane { get; private set; }

    public int LayerMask { get; private set; }

    public float Near { get; private set; }

    public float Far { get; private set; }

    /// <summary>Pixels from the bottom to the top of its picture.</summary>
    public int Height { get; set; }

    /// <summary>What walls and roofs hide from it.</summary>
    public Cover Cover { get; } = new();

    /// <summary>What nothing may hide, see <see cref="Camera.Subject"/>.</summary>
    public Vector3? Subject { get; private set; }

    public void Set(
        SightKind kind, in Matrix4x4 view, in Matrix4x4 projection, Vector3 eye, int layerMask, float near, float far, Vector4? clipPlane = null)
    {
        (Kind, View, Eye, LayerMask, Near, Far) = (kind, view, eye, layerMask, near, far);
        Projection = projection;
        ViewProjection = view * projection;
        Frustum = new(ViewProjection);
        ClipPlane = clipPlane ?? Vector4.UnitW;
        Subject = null;
        Cover.Clear();
    }

    public void Set(SightKind kind, Camera camera)
    {
        Set(kind, camera.View, camera.Projection, camera.Transform.Position, camera.LayerMask, camera.Near, camera.Far);
        Subject = camera.Subject;
    }

    /// <summary>
    /// The level of detail for what is nearest. Shadows and mirrored pictures are soft: there, one simple shape will do for all of a
    /// kind.
    /// </summary>
    public int FinestOf(Mesh mesh, Quality quality)
    {
        if (Kind is not (SightKind.Mirror or SightKind.Sun))
            return 0;
        return Kind == SightKind.Sun && Melts(mesh) && PixelsOf(mesh.Data.Radius * 2, 0) < PixelsMelted(quality)
            ? mesh.Levels
            : Math.Min(quality.Plain ? 2 : 1, mesh.Levels - 1);
    }

    /// <summary>Metres up to which the many of a field are drawn at that level, before the next one follows.</summary>
    public float EndOf(Mesh mesh, int level, Quality quality)
    {
        if (Kind is SightKind.Mirror or SightKind.Sun)
            return float.MaxValue;
        if (level < mesh.Levels - 1)
            return mesh.DetailDistances[level] * quality.DetailDistance;
        return Melts(mesh) && level < mesh.Levels && Kind != SightKind.Preview
            ? PixelsOf(mesh.Data.Radius * 2, 1) / PixelsMelted(quality)
            : float.MaxValue;
    }

    /// <summary>How large something is in the picture.</summary>
    public float PixelsOf(float size, float away) => size * Projection.M22 * Height / 2 / (Kind == SightKind.Sun ? 1 : MathF.Max(away, Near));

    /// <summary>The level of detail for a single thing, which may be simpler than those drawn for the purpose, see <see cref="Melting"/>.</summary>
    /// <param name="pixels">How large it is in the picture.</param>
    public int LevelOf(Mesh mesh, float away, float pixels, Quality quality)
    {
        var melted = PixelsMelted(quality);
        if (pixels < melted && Kind != SightKind.Preview && !mesh.IsSign)
            // Walls and roofs shrink when they melt, and the sun would shine into rooms between them.
            return Kind == SightKind.Sun && mesh.Hides.Length > 0 ? mesh.Levels - 1 : mesh.Levels + (pixels < melted / 2 ? 1 : 0);
        var level = Math.Min(FinestOf(mesh, quality), mesh.Levels - 1);
        while (level < mesh.Levels - 1 && away >= EndOf(mesh, level, quality))
            level++;
        return level;
    }

    /// <summary>A ball that may hide the <see cref="Subject"/>, so that it has to dissolve in part.</summary>
    public bool IsHiddenBy(Vector3 centre, float radius)
    {
        if (Subject is not { } subject)
            return false;
        var line = subject - Eye;
        var along = Math.Clamp(Vector3.Dot(centre - Eye, line) / MathF.Max(line.LengthSquared(), 1e-4f), 0, 1);
        var reach = radius + DissolveReach;
        return Vector3.DistanceSquared(centre, Eye + line * along) < reach * reach;
    }

    /// <summary>Metres around the <see cref="Subject"/> that are free of it. Trees would hide whoever comes near.</summary>
    public static float ClearedOf(Mesh mesh) => mesh.TwoSided && mesh.Data.High.Y > Tree ? 2 : 1.2f;

    public bool Sees(SceneObject thing) => (LayerMask & 1 << thing.Layer) != 0;

    // Of the many, only what its recipe draws in a single way, as the others have a shape of their own for afar. Thin twigs and
    // stems have few faces anyway, and would be lost.
    private static bool Melts(Mesh mesh) => mesh.Levels == 1 && mesh.Data.Triangles > FewFaces;

    // Where the processor draws, villages are made of little else. Shadows are soft.
    private float PixelsMelted(Quality quality) => Mesh.PixelsMelted * (!quality.Plain ? 1 : Kind == SightKind.Sun ? 4 : 1.5f);
}
