/*
 * Measures and places children along one axis, chosen by the sideways flag. Arrange runs through
 * the children twice: first it adds up their lengths and Grow values to find the spare space, then
 * it hands each one its slot. SlotInRow and SlotInColumn settle the size and position across the
 * list. Nothing is kept between calls, so sizes are asked for anew each time.
 */
using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Arranges children one below the other or, if <see cref="Sideways"/> is set, side by side. Along the list, children keep their own size
/// unless they have <see cref="RectTransform.Grow"/>.
/// </summary>
public sealed class ListLayout : LayoutGroup
{
    private bool sideways;
    private bool stretches;
    private float gap;
    private Vector2 align = Anchor.TopLeft;

    public bool Sideways
    {
        get => sideways;
        set => Set(ref sideways, value);
    }

    /// <summary>Makes every child as wide as a column, or as high as a row.</summary>
    public bool Stretches
    {
        get => stretches;
        set => Set(ref stretches, value);
    }

    public float Gap
    {
        get => gap;
        set => Set(ref gap, value);
    }

    /// <summary>Where the children stand if there is space left. If there is too little, they overflow at the opposite edge.</summary>
    public Vector2 Align
    {
        get => align;
        set => Set(ref align, value);
    }

    public override float WantedWidth
    {
        get
        {
            var (total, widest, count) = (0f, 0f, 0);
            foreach (var child in ChildrenOf(SceneObject))
            {
                var width = child.WantedWidth();
                (total, widest, count) = (total + width, Math.Max(widest, width), count + 1);
            }
            return Padding.Width + (sideways ? total + gap * Math.Max(0, count - 1) : widest);
        }
    }

    public override float WantedHeight(float width)
    {
        width -= Padding.Width;
        var (total, highest, count) = (0f, 0f, 0);
        foreach (var child in ChildrenOf(SceneObject))
        {
            // Only a stretched column gives its children the full inner width. Otherwise their
            // height is measured at the width they want themselves.
            var height = child.WantedHeight(sideways || !stretches ? child.WantedWidth() : width);
            (total, highest, count) = (total + height, Math.Max(highest, height), count + 1);
        }
        return Padding.Height + (sideways ? highest : total + gap * Math.Max(0, count - 1));
    }

    internal override void Arrange(RectTransform parent, Rect room)
    {
        room = room.Shrink(Padding.Left, Padding.Bottom, Padding.Right, Padding.Top);
        var (used, grows, count) = (0f, 0f, 0);
        foreach (var child in ChildrenOf(SceneObject))
        {
            used += Length(child, room);
            grows += child.Grow;
            count++;
        }
        var spare = (sideways ? room.Width : room.Height) - used - gap * Math.Max(0, count - 1);
        // Growing children share the spare space by weight: 90 spare with Grow values of 1 and 2
        // gives 30 and 60. If space is lacking, nobody shrinks.
        var perGrow = grows > 0 ? Math.Max(0, spare) / grows : 0;
        // The distance from the left or top edge. Growing children use up all spare space, so they
        // start at 0. A negative spare moves the start outwards: -20 with a centred list gives
        // -10, so both ends overflow equally.
        var start = grows > 0 && spare > 0 ? 0 : spare * (sideways ? align.X : 1 - align.Y);
        foreach (var child in ChildrenOf(SceneObject))
        {
            var length = Length(child, room) + perGrow * child.Grow;
            child.LayoutRect = sideways ? SlotInRow(child, room, start, length) : SlotInColumn(child, room, start, length);
            start += length + gap;
        }
    }

    /// <summary>
    /// Both passes of Arrange must get the same length from this, or the spare space would not
    /// match the slots.
    /// </summary>
    private float Length(RectTransform child, Rect room) =>
        sideways ? child.WantedWidth() : child.WantedHeight(stretches ? room.Width : child.WantedWidth());

    private Rect SlotInRow(RectTransform child, Rect room, float start, float width)
    {
        // Measured at the final width, including what the child gained by growing.
        var height = stretches ? room.Height : child.WantedHeight(width);
        return new(room.X + start, room.Y + (room.Height - height) * align.Y, width, height);
    }

    private Rect SlotInColumn(RectTransform child, Rect room, float start, float height)
    {
        var width = stretches ? room.Width : child.WantedWidth();
        // The list runs downwards from the top, but a rectangle starts at its lower edge, so the
        // height is taken off too.
        return new(room.X + (room.Width - width) * align.X, room.Top - start - height, width, height);
    }
}
