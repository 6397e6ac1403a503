using System.Numerics;

namespace Drelan.Engine;

/// <summary>The world as the sun sees it, around the viewer.</summary>
internal sealed unsafe class ShadowMap(Quality quality) : IDisposable
{
    private const float Depth = 130;

    /// <summary>Metres between the places from which texels are counted.</summary>
    private const float AnchorStep = 16;

    private readonly RenderTarget target = RenderTarget.ForShadows(Math.Max(1, quality.ShadowSize));
    private readonly float radius = quality.ShadowSize == 0 ? 0 : quality.ShadowRadius;

    public uint Texture => target.Depth;

    public Sight Sight { get; } = new();

    /// <summary>Size of a texel, softness, and the metres over which shadows end.</summary>
    public Vector4 Shape => new(1f / target.Width, 1.25f, radius * 1.25f, radius * 1.5f + 0.01f);

    /// <summary>Looks from the sun at what lies ahead of the eye.</summary>
    public void Aim(Vector3 sunDirection, Vector3 eye, Vector3 forward, int layerMask)
    {
        var view = ViewFrom(sunDirection, eye, Maths.Normal(Maths.Flat(forward)) * radius * 0.62f, 2 * Math.Max(radius, 0.01f) / target.Width);
        Sight.Set(SightKind.Sun, view, Projections.Orthographic(2 * radius, 2 * radius, -Depth, Depth), eye, layerMask, -Depth, Depth);
    }

    /// <summary>
    /// The view from the sun, moved in steps of whole texels: otherwise all edges of shadows would crawl with every move of
    /// the eye. They are counted from a place nearby, around which the texels turn with the sun: from afar, the least turn would
    /// make them jump.
    /// </summary>
    /// <param name="ahead">From the eye to the middle of what is seen.</param>
    /// <param name="texel">Metres.</param>
    public static Matrix4x4 ViewFrom(Vector3 sunDirection, Vector3 eye, Vector3 ahead, float texel)
    {
        var down = -sunDirection;
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(down.Y) > 0.999f ? Vector3.UnitZ : Vector3.UnitY, down));
        var up = Vector3.Cross(down, right);
        var anchor = new Vector3(Snap(eye.X, AnchorStep), Snap(eye.Y, AnchorStep), Snap(eye.Z, AnchorStep));
        var away = eye + ahead - anchor;
        var place = anchor + right * Snap(Vector3.Dot(away, right), texel)
            + up * Snap(Vector3.Dot(away, up), texel)
            + down * Snap(Vector3.Dot(away, down), 4);
        return Projections.View(place, right, up, down);
    }

    public void Begin()
    {
        target.Use();
        Gl.Clear(GlName.DepthBit);
        Gl.Enable(GlName.PolygonOffsetFill);
        // Pushed away from a sun that grazes them, roofs would let it onto what is right below. Plain corners look up high enough.
        Gl.PolygonOffset(quality.Plain ? 0 : 1.5f, 2);
    }

    public void End() => Gl.Disable(GlName.PolygonOffsetFill);

    public void Dispose() => target.Dispose();

    private static float Snap(float value, float step) => MathF.Round(value / step) * step;
}
