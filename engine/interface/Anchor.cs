using System.Numerics;

namespace Drelan.Engine;

/// <summary>Places within a rectangle, as shares of its width and height.</summary>
public static class Anchor
{
    public static readonly Vector2 BottomLeft = new(0, 0);
    public static readonly Vector2 Bottom = new(0.5f, 0);
    public static readonly Vector2 BottomRight = new(1, 0);
    public static readonly Vector2 Left = new(0, 0.5f);
    public static readonly Vector2 Centre = new(0.5f, 0.5f);
    public static readonly Vector2 Right = new(1, 0.5f);
    public static readonly Vector2 TopLeft = new(0, 1);
    public static readonly Vector2 Top = new(0.5f, 1);
    public static readonly Vector2 TopRight = new(1, 1);
}

/// <summary>Space between the edges of a rectangle and its content, in canvas units.</summary>
public readonly record struct Padding(float Left, float Bottom, float Right, float Top)
{
    public Padding(float all) : this(all, all, all, all) { }

    public Padding(float sideways, float upDown) : this(sideways, upDown, sideways, upDown) { }

    public float Width => Left + Right;

    public float Height => Bottom + Top;

    public static implicit operator Padding(float all) => new(all);
}
