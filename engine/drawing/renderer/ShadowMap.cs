using System.Numerics;

namespace Drelan.Engine;

/// <summary>A depth picture of the land around the viewer, seen from the sun. Shaders read from it what lies in shadow.</summary>
internal sealed unsafe class ShadowMap(Quality quality) : IDisposable
{
    private const float Depth = 130;

    /// <summary>Distance in metres between the points from which texels are counted, see <see cref="ViewFrom"/>.</summary>
    private const float AnchorStep = 16;

    /// <summary>The camera shows another place if it moves further than this in a frame, in metres.</summary>
    private const float Jump = 3;

    /// <summary>The sun jumps if it turns further than this in a frame, in radians.</summary>
    private const float SunJump = 0.1f;

    private readonly RenderTarget target = RenderTarget.ForShadows(Math.Max(1, quality.ShadowSize));
    private readonly float radius = quality.ShadowSize == 0 ? 0 : quality.ShadowRadius;
    private (Camera? Camera, Vector3 Eye, Vector3 Sun) last;
    private int age;

    public uint Texture => target.Depth;

    public RenderView View { get; } = new();

    /// <summary>Size of a texel, softness, and the distances in metres between which shadows fade out.</summary>
    public Vector4 Shape => new(1f / target.Width, 1.25f, radius * 1.25f, radius * 1.5f + 0.01f);

    /// <summary>
    /// Called once a frame: whether the picture can stay as it is. Hardly any shadow moves fast enough to need a new one in every frame,
    /// unless the camera shows another place at once. The sun can jump, too: the world is sometimes drawn behind the loading screen, which
    /// has a light of its own.
    /// </summary>
    public bool CanStay(Camera camera, Vector3 eye, Vector3 sun)
    {
        var hasJumped = camera != last.Camera || Vector3.Distance(eye, last.Eye) > Jump || Vector3.Distance(sun, last.Sun) > SunJump;
        last = (camera, eye, sun);
        return quality.Plain && !hasJumped && age++ % 3 > 0;
    }

    /// <summary>Aims the view from the sun at what lies ahead of the eye.</summary>
    public void Aim(Vector3 sunDirection, Vector3 eye, Vector3 forward, int layerMask)
    {
        var view = ViewFrom(
            sunDirection, eye, Maths.Normal(Maths.Flat(forward)) * radius * 0.62f, 2 * Math.Max(radius, 0.01f) / target.Width);
        View.Set(ViewKind.Sun, view, Projections.Orthographic(2 * radius, 2 * radius, -Depth, Depth), eye, layerMask, -Depth, Depth);
    }

    /// <summary>
    /// Returns the view from the sun. It moves by whole texels, or all edges of shadows would crawl when the eye moves. Texels
    /// are counted from a point near the eye: from far away, the least turn of the sun would make them jump.
    /// </summary>
    /// <param name="ahead">Way from the eye to the middle of the visible land.</param>
    /// <param name="texel">Size of a texel in metres.</param>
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
        // The first value moves surfaces away from the sun the more, the steeper the light falls on them, so that they cast no shadow on
        // themselves. In plain quality, the vertex shader prevents that, and the first value would only let a low sun shine through roofs.
        Gl.PolygonOffset(quality.Plain ? 0 : 1.5f, 2);
    }

    public void End() => Gl.Disable(GlName.PolygonOffsetFill);

    public void Dispose() => target.Dispose();

    private static float Snap(float value, float step) => MathF.Round(value / step) * step;
}
