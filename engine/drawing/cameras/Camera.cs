using System.Numerics;

namespace Drelan.Engine;

/// <summary>What a camera does with the picture before it draws.</summary>
public enum ClearMode
{
    /// <summary>Draws the sky behind the world.</summary>
    Sky,

    /// <summary>Fills the picture with <see cref="Camera.Background"/>.</summary>
    Colour,

    /// <summary>Draws over what earlier cameras drew.</summary>
    Nothing,
}

/// <summary>
/// Draws the world as seen along its object's forward direction. Screen points are pixels with the origin at the lower left;
/// viewport points go from 0 to 1. In both, z is the depth in metres in front of the camera, negative behind it.
/// </summary>
public sealed class Camera : Component
{
    private Renderer? renderer;

    /// <summary>Angle of view from the lower to the upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Whether things have the same size at every distance.</summary>
    public bool Orthographic { get; set; }

    /// <summary>Height of the visible area in metres, if <see cref="Orthographic"/>.</summary>
    public float OrthographicHeight { get; set; } = 10;

    public float Near { get; set; } = 0.15f;

    public float Far { get; set; } = 600;

    /// <summary>The layers that the camera draws, see <see cref="Layers.Mask"/>.</summary>
    public int LayerMask { get; set; } = ~0;

    /// <summary>Cameras with higher numbers draw later, over the others.</summary>
    public int DrawOrder { get; set; }

    public ClearMode Clear { get; set; } = ClearMode.Sky;

    public Color Background { get; set; } = Color.Clear;

    /// <summary>The texture to draw into, or null for the window. Cameras with a target take turns, a few of them in each frame.</summary>
    public RenderTexture? Target { get; set; }

    public Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : Engine.Module<Screen>().Size;

    /// <summary>
    /// A point that has to stay visible, or null. Plants that hide it dissolve, as do plants and figures right at the camera.
    /// </summary>
    public Vector3? Subject { get; set; }

    public Matrix4x4 View => Projections.View(Transform.Position, Transform.Rotation);

    public Matrix4x4 Projection
    {
        get
        {
            var size = PixelSize;
            var aspect = size.X / Math.Max(1, size.Y);
            return Orthographic
                ? Projections.Orthographic(OrthographicHeight * aspect, OrthographicHeight, Near, Far)
                : Projections.Perspective(FieldOfView, aspect, Near, Far);
        }
    }

    public Vector3 WorldToViewport(Vector3 world)
    {
        var clip = Vector4.Transform(new Vector4(world, 1), View * Projection);
        var depth = Vector3.Dot(world - Transform.Position, Transform.Forward);
        var w = clip.W == 0 ? 1e-6f : clip.W;
        return new(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, depth);
    }

    public Vector3 WorldToScreen(Vector3 world) => ViewportToScreen(WorldToViewport(world));

    public Vector3 ViewportToScreen(Vector3 viewport) => viewport * new Vector3(PixelSize, 1);

    public Vector3 ScreenToViewport(Vector3 screen) => screen / new Vector3(PixelSize, 1);

    /// <summary>Returns the point in the world at the given depth.</summary>
    public Vector3 ViewportToWorld(Vector3 viewport)
    {
        var ray = ViewportToRay(new(viewport.X, viewport.Y));
        var along = Vector3.Dot(ray.Direction, Transform.Forward);
        var start = Vector3.Dot(ray.Origin - Transform.Position, Transform.Forward);
        return ray.At((viewport.Z - start) / along);
    }

    public Vector3 ScreenToWorld(Vector3 screen) => ViewportToWorld(ScreenToViewport(screen));

    public Ray ScreenToRay(Vector2 screen) => ViewportToRay(screen / PixelSize);

    /// <summary>Returns the ray from the near end of the view through a point of the picture.</summary>
    public Ray ViewportToRay(Vector2 viewport)
    {
        Matrix4x4.Invert(View * Projection, out var back);
        var (x, y) = (viewport.X * 2 - 1, viewport.Y * 2 - 1);
        var near = Unproject(new(x, y, -1, 1), back);
        return new(near, Vector3.Normalize(Unproject(new(x, y, 1, 1), back) - near));
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Cameras.Add(this);
    }

    protected override void OnDisabled() => renderer?.Cameras.Remove(this);

    private static Vector3 Unproject(Vector4 clip, in Matrix4x4 back)
    {
        var world = Vector4.Transform(clip, back);
        return new Vector3(world.X, world.Y, world.Z) / world.W;
    }
}
