namespace Drelan.Kesh.Common.Kit;

/// <summary>Several sprites on top of each other, the first at the bottom.</summary>
public sealed class LayeredSprite(params Sprite[] layers) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        foreach (var layer in layers)
            PaintOther(layer, painter, area, tint);
    }
}

/// <summary>A different sprite for each state of the widget that it belongs to.</summary>
public sealed class StateSprite(Sprite normal, Sprite? hover = null, Sprite? pressed = null, Sprite? disabled = null) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) => PaintOther(painter.State switch
    {
        WidgetState.Hover => hover ?? normal,
        WidgetState.Pressed => pressed ?? normal,
        WidgetState.Disabled => disabled ?? normal,
        _ => normal,
    }, painter, area, tint);
}

/// <summary>A sprite that is smaller than its element or, with negative values, larger.</summary>
public sealed class Inset(Padding by, Sprite inner) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        int Pixels(float units) => (int)MathF.Round(units * painter.Scale);
        PaintOther(inner, painter, area.Shrink(Pixels(by.Left), Pixels(by.Bottom), Pixels(by.Right), Pixels(by.Top)), tint);
    }
}
