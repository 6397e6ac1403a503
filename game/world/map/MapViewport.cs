using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>How the large map can be zoomed and moved. The game's content sets the numbers.</summary>
public sealed record MapSight
{
    /// <summary>The least and the greatest width of the land that the map shows, in metres.</summary>
    public float MinZoomWidth { get; init; } = 100;

    /// <inheritdoc cref="MinZoomWidth"/>
    public float MaxZoomWidth { get; init; } = 750;

    /// <summary>Metres by which half the map's height changes for each unit of zoom.</summary>
    public float ZoomSpeed { get; init; } = 25;

    /// <summary>How far the map can be moved from where it was opened, in pixels.</summary>
    public float MaxShift { get; init; } = 100000;

    /// <summary>Duration of a glide in seconds, by its length as a share of <see cref="MaxGlide"/>.</summary>
    public Curve GlideTime { get; init; } = Curve.Linear((0, 0.15f), (1, 0.7f));

    /// <summary>Length of a glide in pixels from which on its duration no longer grows.</summary>
    public float MaxGlide { get; init; } = 1200;

    /// <summary>Distance in metres beyond which the map jumps instead of gliding.</summary>
    public float MaxGlideAway { get; init; } = 1500;
}

/// <summary>
/// Which part of the land the map shows: the place in its middle, and how much around it. Movements are counted in pixels from where the
/// map was opened, so that the land stays under the pointer.
/// </summary>
internal sealed class MapViewport(MapSight sight, float tileSize)
{
    /// <summary>Seconds after which most of the zoom from a turn of the mouse wheel is done.</summary>
    private const float ZoomEase = 0.07f;

    private Vector3 start;
    private Vector2 shift;
    private float wantedHalfHeight;
    private (Vector2 From, Vector2 To, double Time)? glide;

    /// <summary>The place in the world that is in the middle of the map.</summary>
    public Vector3 Position { get; private set; }

    /// <summary>Metres from the middle to the upper edge of the map.</summary>
    public float HalfHeight { get; private set; }

    /// <summary>Size in pixels of the view that shows the map.</summary>
    public Vector2 Size { get; private set; }

    public bool IsGliding => glide is not null;

    public float Aspect => Size.Y == 0 ? 0 : Size.X / Size.Y;

    private float Least => Aspect == 0 ? 1 : sight.MinZoomWidth / (2 * Aspect);

    private float Most => Aspect == 0 ? 1 : sight.MaxZoomWidth / (2 * Aspect);

    /// <summary>How many metres a pixel stands for.</summary>
    private float Pixel => Size.Y == 0 ? 0 : 2 * HalfHeight / Size.Y;

    /// <summary>0 shows the least land, 1 the most.</summary>
    public float Zoom
    {
        get => (HalfHeight - Least) / (Most - Least);
        set => SetHalfHeight(wantedHalfHeight = Least + (Most - Least) * Math.Clamp(value, 0, 1));
    }

    /// <summary>Sets the size of the view in pixels, and resets the zoom so that a tile fills its height.</summary>
    public void SetSize(int width, int height)
    {
        Size = new(width, height);
        HalfHeight = wantedHalfHeight = tileSize / 2;
    }

    /// <summary>Follows a view whose size has changed. The place in the middle of the map stays there, and so does the zoom.</summary>
    public void Resize(Vector2 size)
    {
        if (size == Size || size.X <= 0 || size.Y <= 0)
            return;
        var before = Pixel;
        Size = size;
        Rescale(before);
    }

    /// <summary>Centres the map on a place, from which it can be moved away.</summary>
    public void Begin(Vector3 place)
    {
        (start, shift, glide) = (place, default, null);
        Position = place;
    }

    /// <param name="zoom">How far to zoom since the last call, in units of the input.</param>
    /// <param name="drag">How far the land was moved since the last call, as a share of the view's size.</param>
    public void Move(float zoom, Vector2 drag, float seconds, double time)
    {
        wantedHalfHeight = Math.Clamp(wantedHalfHeight + zoom * sight.ZoomSpeed, Least, Most);
        if (wantedHalfHeight != HalfHeight)
            SetHalfHeight(MathF.Abs(wantedHalfHeight - HalfHeight) < 0.02f
                ? wantedHalfHeight
                : Maths.Lerp(HalfHeight, wantedHalfHeight, 1 - MathF.Exp(-seconds / ZoomEase)));
        shift = Held(shift + drag * Size);
        if (drag != Vector2.Zero)
            glide = null;
        if (glide is { } way)
        {
            var duration = sight.GlideTime.At(MathF.Min(Vector2.Distance(way.From, way.To) / sight.MaxGlide, 1));
            var share = duration <= 0 ? 1 : Math.Clamp((float)(time - way.Time) / duration, 0, 1);
            shift = way.From + (way.To - way.From) * (share * share * share * (share * (6 * share - 15) + 10));
            if (share >= 1)
                glide = null;
        }
        Position = start - new Vector3(shift.X, 0, shift.Y) * Pixel;
    }

    /// <summary>Brings a place into the middle of the map.</summary>
    /// <param name="glides">Whether to glide there, unless the place is too far away.</param>
    public void Go(Vector3 place, bool glides, double time)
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

    /// <summary>The place in the world that the map shows at a pixel.</summary>
    public Vector3 PlaceAt(Vector2 point) =>
        Pixel == 0 ? default : Position + new Vector3(point.X - Size.X / 2, 0, point.Y - Size.Y / 2) * Pixel;

    /// <summary>Changes the zoom. The place in the middle of the map stays there.</summary>
    private void SetHalfHeight(float value)
    {
        var before = Pixel;
        HalfHeight = value;
        Rescale(before);
    }

    /// <summary>Keeps all movements as long as they are, in metres.</summary>
    /// <param name="before">How many metres a pixel has stood for.</param>
    private void Rescale(float before)
    {
        if (Pixel <= 0)
            return;
        var scale = before / Pixel;
        shift *= scale;
        if (glide is { } way)
            glide = (way.From * scale, way.To * scale, way.Time);
    }

    private Vector2 Held(Vector2 pixels) => Vector2.Clamp(pixels, new(-sight.MaxShift), new(sight.MaxShift));
}
