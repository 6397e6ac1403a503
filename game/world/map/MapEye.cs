using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>How the whole map is looked at; content settles the numbers.</summary>
public sealed record MapSight
{
    /// <summary>Metres that the map is wide at least and at most.</summary>
    public float MinZoomWidth { get; init; } = 100;

    /// <inheritdoc cref="MinZoomWidth"/>
    public float MaxZoomWidth { get; init; } = 750;

    /// <summary>Metres of half the height for each unit of zoom.</summary>
    public float ZoomSpeed { get; init; } = 25;

    /// <summary>Pixels that the map can be moved away from where it was opened.</summary>
    public float MaxShift { get; init; } = 100000;

    /// <summary>Seconds that it glides, by the share of <see cref="MaxGlide"/>.</summary>
    public Curve GlideTime { get; init; } = Curve.Linear((0, 0.15f), (1, 0.7f));

    /// <summary>Pixels of the longest glide.</summary>
    public float MaxGlide { get; init; } = 1200;

    /// <summary>Metres beyond which it jumps instead.</summary>
    public float MaxGlideAway { get; init; } = 1500;
}

/// <summary>
/// What the map shows: the place in its middle, and how much land around it. It is moved by pixels from where it was opened, so
/// that the land stays under the finger.
/// </summary>
internal sealed class MapEye(MapSight sight, float tileSize)
{
    /// <summary>Seconds in which most of a turn of the wheel is done.</summary>
    private const float ZoomEase = 0.07f;

    private Vector3 start;
    private Vector2 shift;
    private float wantedHalfHeight;
    private (Vector2 From, Vector2 To, float Time)? glide;

    /// <summary>The place in the middle.</summary>
    public Vector3 Position { get; private set; }

    /// <summary>Metres from the middle to the upper edge.</summary>
    public float HalfHeight { get; private set; }

    /// <summary>The screen that shows it, in pixels.</summary>
    public Vector2 Size { get; private set; }

    public bool IsGliding => glide is not null;

    public float Aspect => Size.Y == 0 ? 0 : Size.X / Size.Y;

    private float Least => Aspect == 0 ? 1 : sight.MinZoomWidth / (2 * Aspect);

    private float Most => Aspect == 0 ? 1 : sight.MaxZoomWidth / (2 * Aspect);

    /// <summary>Metres of a pixel.</summary>
    private float Pixel => Size.Y == 0 ? 0 : 2 * HalfHeight / Size.Y;

    /// <summary>0 shows the least land, 1 the most.</summary>
    public float Zoom
    {
        get => (HalfHeight - Least) / (Most - Least);
        set => SetHalfHeight(wantedHalfHeight = Least + (Most - Least) * Math.Clamp(value, 0, 1));
    }

    /// <summary>A tile fills the height then.</summary>
    public void SetSize(int width, int height)
    {
        Size = new(width, height);
        HalfHeight = wantedHalfHeight = tileSize / 2;
    }

    /// <summary>Looks at a place, from which it can be moved away.</summary>
    public void Begin(Vector3 place)
    {
        (start, shift, glide) = (place, default, null);
        Position = place;
    }

    public void StopGlide() => glide = null;

    /// <param name="zoom">Units of zoom since the last time.</param>
    /// <param name="drag">Shares of the screen that the land was moved since then.</param>
    public void Move(float zoom, Vector2 drag, float seconds, float time)
    {
        wantedHalfHeight = Math.Clamp(wantedHalfHeight + zoom * sight.ZoomSpeed, Least, Most);
        if (wantedHalfHeight != HalfHeight)
            SetHalfHeight(MathF.Abs(wantedHalfHeight - HalfHeight) < 0.02f
                ? wantedHalfHeight
                : Maths.Lerp(HalfHeight, wantedHalfHeight, 1 - MathF.Exp(-seconds / ZoomEase)));
        shift = Held(shift + drag * Size);
        if (glide is { } way)
        {
            var duration = sight.GlideTime.At(MathF.Min(Vector2.Distance(way.From, way.To) / sight.MaxGlide, 1));
            var share = duration <= 0 ? 1 : Math.Clamp((time - way.Time) / duration, 0, 1);
            shift = way.From + (way.To - way.From) * (share * share * share * (share * (6 * share - 15) + 10));
            if (share >= 1)
                glide = null;
        }
        Position = start - new Vector3(shift.X, 0, shift.Y) * Pixel;
    }

    /// <summary>Brings a place into the middle.</summary>
    /// <param name="glides">If it is not too far.</param>
    public void Go(Vector3 place, bool glides, float time)
    {
        var to = Pixel == 0 ? default : Held(new Vector2(start.X - place.X, start.Z - place.Z) / Pixel);
        var isNear = Vector2.Distance(new(place.X, place.Z), new(Position.X, Position.Z)) < sight.MaxGlideAway;
        if (glides && isNear)
            glide = (shift, to, time);
        else
        {
            (shift, glide) = (to, null);
            Position = start - new Vector3(shift.X, 0, shift.Y) * Pixel;
        }
    }

    /// <summary>The place that is shown at a pixel.</summary>
    public Vector3 PlaceAt(Vector2 point) =>
        Pixel == 0 ? default : Position + new Vector3(point.X - Size.X / 2, 0, point.Y - Size.Y / 2) * Pixel;

    /// <summary>What is in the middle stays there.</summary>
    private void SetHalfHeight(float value)
    {
        var before = HalfHeight;
        HalfHeight = value;
        if (value <= 0)
            return;
        shift *= before / value;
        if (glide is { } way)
            glide = (way.From * (before / value), way.To * (before / value), way.Time);
    }

    private Vector2 Held(Vector2 pixels) => Vector2.Clamp(pixels, new(-sight.MaxShift), new(sight.MaxShift));
}
