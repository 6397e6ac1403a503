using System.Numerics;

namespace Drelan.Engine;

internal enum ViewKind
{
    Eye,
    Mirror,
    Sun,
    Preview,
}

/// <summary>One view of the world: from a camera, from the sun, or mirrored by water.</summary>
internal sealed class RenderView
{
    /// <summary>Distance from the line of sight, in metres, within which dissolve.glsl may take anything away.</summary>
    private const float DissolveReach = 3;

    /// <summary>A figure whose bounding sphere is nearer to the eye than this, in metres, may dissolve.</summary>
    private const float DissolveDistance = 1.9f;

    /// <summary>Height in metres from which a mesh with leaves counts as a tree. Bushes stay below it.</summary>
    private const float TreeHeight = 3;

    /// <summary>Distance in metres within which trees show all their details. Players would see nearer ones change their shape.</summary>
    private const float DetailedTrees = 12;

    private const int FewFaces = 120;

    public ViewKind Kind { get; private set; }

    public Matrix4x4 View { get; private set; }

    public Matrix4x4 Projection { get; private set; }

    public Matrix4x4 ViewProjection { get; private set; }

    public Frustum Frustum { get; private set; }

    public Vector3 Eye { get; private set; }

    public Vector4 ClipPlane { get; private set; }

    public int LayerMask { get; private set; }

    public float Near { get; private set; }

    public float Far { get; private set; }

    /// <summary>Height of the view's picture in pixels.</summary>
    public int Height { get; set; }

    /// <summary>Tells what walls and roofs hide from this view.</summary>
    public OcclusionBuffer Occlusion { get; } = new();

    /// <summary>The point that nothing may hide, or null: see <see cref="Camera.Subject"/>.</summary>
    public Vector3? Subject { get; private set; }

    public void Set(
        ViewKind kind, in Matrix4x4 view, in Matrix4x4 projection, Vector3 eye, int layerMask, float near, float far,
        Vector4? clipPlane = null)
    {
        (Kind, View, Eye, LayerMask, Near, Far) = (kind, view, eye, layerMask, near, far);
        Projection = projection;
        ViewProjection = view * projection;
        Frustum = new(ViewProjection);
        ClipPlane = clipPlane ?? Vector4.UnitW;
        Subject = null;
        Occlusion.Clear();
    }

    public void Set(ViewKind kind, Camera camera)
    {
        Set(kind, camera.View, camera.Projection, camera.Transform.Position, camera.LayerMask, camera.Near, camera.Far);
        Subject = camera.Subject;
    }

    /// <summary>
    /// Returns the level of detail for the nearest things. Shadows and reflections are soft, so one simple level
    /// will do there at all distances.
    /// </summary>
    public int FinestOf(Mesh mesh, Quality quality)
    {
        if (Kind is not (ViewKind.Mirror or ViewKind.Sun))
            return 0;
        return Kind == ViewKind.Sun && UsesSimplifiedLevels(mesh) && PixelsOf(mesh.Data.Radius * 2, 0) < PixelsSimplified(quality)
            ? mesh.Levels
            : Math.Min(quality.Plain ? 2 : 1, mesh.Levels - 1);
    }

    /// <summary>Returns the distance in metres up to which instances of a field are drawn at a level of detail.</summary>
    public float EndOf(Mesh mesh, int level, Quality quality)
    {
        if (Kind is ViewKind.Mirror or ViewKind.Sun)
            return float.MaxValue;
        if (level < mesh.Levels - 1)
            return MathF.Max(mesh.DetailDistances[level] * quality.DetailDistance, IsTree(mesh) ? DetailedTrees : 0);
        return UsesSimplifiedLevels(mesh) && level < mesh.Levels && Kind != ViewKind.Preview
            ? PixelsOf(mesh.Data.Radius * 2, 1) / PixelsSimplified(quality)
            : float.MaxValue;
    }

    /// <summary>Returns the size in pixels of something in the picture. Size and distance are in metres.</summary>
    public float PixelsOf(float size, float away) =>
        size * Projection.M22 * Height / 2 / (Kind == ViewKind.Sun ? 1 : MathF.Max(away, Near));

    /// <summary>
    /// Returns the level of detail for a single piece. For a piece that is small in the picture, it may be one of those
    /// that <see cref="MeshSimplifier"/> makes.
    /// </summary>
    /// <param name="pixels">Size of the piece in the picture.</param>
    public int LevelOf(Mesh mesh, float away, float pixels, Quality quality)
    {
        var simplified = PixelsSimplified(quality);
        if (pixels < simplified && Kind != ViewKind.Preview && !mesh.NeverSimplified)
            // Simplified walls and roofs are smaller, and the sun would shine into rooms between them.
            return Kind == ViewKind.Sun && mesh.Occluders.Length > 0 ? mesh.Levels - 1 : mesh.Levels + (pixels < simplified / 2 ? 1 : 0);
        var level = Math.Min(FinestOf(mesh, quality), mesh.Levels - 1);
        while (level < mesh.Levels - 1 && away >= EndOf(mesh, level, quality))
            level++;
        return level;
    }

    /// <summary>Whether a figure, or the weapon in its hand, is so near to the eye that it has to dissolve.</summary>
    public bool IsAtEye(Vector3 centre, float radius) =>
        Subject is not null && Vector3.Distance(centre, Eye) < radius + DissolveDistance;

    /// <summary>Whether things within a sphere may hide the <see cref="Subject"/> and have to dissolve in part.</summary>
    public bool IsHiddenBy(Vector3 centre, float radius)
    {
        if (Subject is not { } subject)
            return false;
        var line = subject - Eye;
        var along = Math.Clamp(Vector3.Dot(centre - Eye, line) / MathF.Max(line.LengthSquared(), 1e-4f), 0, 1);
        var reach = radius + DissolveReach;
        return Vector3.DistanceSquared(centre, Eye + line * along) < reach * reach;
    }

    /// <summary>
    /// Radius around the <see cref="Subject"/> within which the mesh dissolves, in metres. Larger for trees, which would hide attackers.
    /// </summary>
    public static float ClearedOf(Mesh mesh) => IsTree(mesh) ? 2 : 1.2f;

    public bool Sees(SceneObject thing) => (LayerMask & 1 << thing.Layer) != 0;

    private static bool IsTree(Mesh mesh) => mesh.TwoSided && mesh.Data.High.Y > TreeHeight;

    // Whether fields draw simplified levels of this mesh. Meshes with several levels have a simple shape of their own, and twigs and
    // stems of few faces would be lost.
    private static bool UsesSimplifiedLevels(Mesh mesh) => mesh.Levels == 1 && mesh.Data.Triangles > FewFaces;

    // For software rendering, larger things are simplified too, and most of all for shadows, which are soft.
    private float PixelsSimplified(Quality quality) => Mesh.PixelsSimplified * (!quality.Plain ? 1 : Kind == ViewKind.Sun ? 4 : 1.5f);
}
