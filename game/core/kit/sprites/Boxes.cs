namespace Drelan.Kesh.Common.Kit;

/// <summary>A plain box with rounded corners.</summary>
public sealed class BoxSprite(Color color, float radius = 8) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) => painter.Box(area, radius, color.Times(tint));
}

/// <summary>A line along the inner side of the edge.</summary>
public sealed class FrameSprite(Color color, float radius = 8, float width = 2) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) => painter.Frame(area, radius, width, color.Times(tint));
}

public sealed class GradientSprite(Color top, Color bottom) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) => painter.Fill(area, top.Times(tint), bottom.Times(tint));
}

public sealed class HorizontalGradientSprite(Color left, Color right) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) => painter.FillAcross(area, left.Times(tint), right.Times(tint));
}

public sealed class ShadowSprite(float strength, float radius = 8, float blur = 14, float drop = 5) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint) =>
        painter.Shadow(area, radius, blur, drop, new(0, 0, 0, strength * tint.A));
}
