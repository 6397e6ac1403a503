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
    private const float DissolveReach = 2.8f;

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
    }

    public void Set(SightKind kind, Camera camera)
    {
        Set(kind, camera.View, camera.Projection, camera.Transform.Position, camera.LayerMask, camera.Near, camera.Far);
        Subject = camera.Subject;
    }

    /// <summary>
    /// The levels of detail to choose from. Shadows and mirrored pictures are soft: there, one simple shape will do for all of
    /// a kind.
    /// </summary>
    public (int Finest, int Coarsest) LevelsOf(Mesh mesh, Quality quality)
    {
        var coarsest = mesh.Levels - 1;
        var simple = quality.Plain ? Math.Min(2, coarsest) : Math.Min(1, coarsest);
        return Kind is SightKind.Mirror or SightKind.Sun ? (simple, simple) : (0, coarsest);
    }

    /// <summary>How large something is in the picture.</summary>
    public float PixelsOf(float size, float away) => size * Projection.M22 * Height / 2 / (Kind == SightKind.Sun ? 1 : MathF.Max(away, Near));

    /// <summary>The level of detail for a single thing, which may be simpler than those drawn for the purpose, see <see cref="Melting"/>.</summary>
    /// <param name="pixels">How large it is in the picture.</param>
    public int LevelOf(Mesh mesh, float away, float pixels, Quality quality)
    {
        // Shadows are soft.
        var melted = Kind == SightKind.Sun && quality.Plain ? Mesh.PixelsMelted * 2 : Mesh.PixelsMelted;
        if (pixels < melted && Kind != SightKind.Preview)
            return mesh.Levels + (pixels < Mesh.PixelsMelted / 2 ? 1 : 0);
        var (level, coarsest) = LevelsOf(mesh, quality);
        while (level < coarsest && away >= mesh.DetailDistances[level] * quality.DetailDistance)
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

    public bool Sees(SceneObject thing) => (LayerMask & 1 << thing.Layer) != 0;
}
