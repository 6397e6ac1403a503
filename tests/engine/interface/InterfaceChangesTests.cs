using System.Numerics;

namespace Drelan.Kesh.Tests.Engine.Interface;

/// <summary>
/// Tests <see cref="InterfaceChanges"/>, which finds the area of the interface to redraw. If it missed a change, players would still see
/// the old picture there.
/// </summary>
public sealed class InterfaceChangesTests
{
    private static readonly Rect left = new(10, 10, 20, 20);
    private static readonly Rect middle = new(100, 50, 40, 10);
    private static readonly Rect right = new(200, 10, 20, 20);

    private readonly QuadBatch batch = new();
    private readonly InterfaceChanges changes = new();
    private readonly Texture map = new(1, 1, [0, 0, 0, 0]);

    [Fact]
    public void The_redrawn_area_covers_exactly_what_has_changed()
    {
        Assert.Equal(Rect.Between(left.Min, right.Max), Draw((left, 1), (right, 1)));
        Assert.True(Draw((left, 1), (right, 1)).IsEmpty);
        Assert.Equal(right, Draw((left, 1), (right, 2)));
        Assert.Equal(middle, Draw((left, 1), (middle, 1), (right, 2)));
        Assert.Equal(left, Draw((middle, 1), (right, 2)));
    }

    [Fact]
    public void A_texture_with_a_new_picture_is_redrawn()
    {
        Draw((left, 1));
        batch.Use(map);
        Add(middle, 1);
        Assert.Equal(middle, changes.Find(batch, changed: true));
        Assert.True(changes.Find(batch, changed: false).IsEmpty);
        map.Set([1, 1, 1, 1]);
        Assert.Equal(middle, changes.Find(batch, changed: false));
        map.Dispose();
        Assert.Equal(middle, changes.Find(batch, changed: false));
    }

    private Rect Draw(params (Rect Area, uint Colour)[] quads)
    {
        batch.Clear();
        batch.Use(null);
        foreach (var (area, colour) in quads)
            Add(area, colour);
        return changes.Find(batch, changed: true);
    }

    private void Add(Rect area, uint colour)
    {
        var corners = batch.Add();
        corners[0] = new(area.Min, default, colour);
        corners[1] = new(new Vector2(area.Left, area.Top), default, colour);
        corners[2] = new(area.Max, default, colour);
        corners[3] = new(new Vector2(area.Right, area.Bottom), default, colour);
    }
}
