using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Creates scrollable lists.</summary>
public static class ScrollExtensions
{
    private const float BarWidth = 8;

    /// <summary>The handle can be seen on both wood and parchment.</summary>
    private static readonly Sprite handle = new StateSprite(
        new BoxSprite(Color.Lerp(Theme.DarkOak, Theme.QuietCream, 0.5f), BarWidth / 2),
        hover: new BoxSprite(Theme.Honey, BarWidth / 2));

    /// <summary>Makes the element a scrollable window onto a column, which is as high as its content.</summary>
    /// <param name="content">The column, for elements that are added later.</param>
    /// <param name="build">Fills the column. It may also give the column another layout.</param>
    public static ObjectBuilder Scrolls(
        this ObjectBuilder element, out SceneObject content, Action<ObjectBuilder>? build = null, float gap = 10)
    {
        var column = InterfaceBuilding.Element("Content");
        content = column;
        column.Rect().SetAnchors(new(0, 1), new(1, 1));
        (column.Rect().Pivot, column.Rect().SizeDelta, column.Rect().Fit) = (Anchor.TopLeft, Vector2.Zero, Fit.Height);
        element.Picture(null, Color.Clear, isHit: true).With<Mask>().Child(column, inner =>
        {
            build?.Invoke(inner);
            if (column.Get<LayoutGroup>() is null)
                inner.Column(gap);
        });
        return element
            .Element("Bar", bar =>
            {
                bar.Built.Rect().SetAnchors(new(1, 0), new(1, 1));
                bar.Built.Rect().SetOffsets(new(-BarWidth, 0), new(0, 0));
                bar.Element("Handle", part => part.Picture(handle));
            })
            .With<ScrollView>(view => (view.Content, view.Bar) = (column.Rect(), element.Built.Find("Bar/Handle")!.Rect()));
    }
}
