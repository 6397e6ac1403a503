namespace Drelan.Kesh.Common.Kit;

/// <summary>An oak board.</summary>
/// <param name="planks">In 192 pixels; 0 is a single piece.</param>
public sealed class BoardSprite(Color tint, float radius = 10, int planks = 0) : CraftedSprite(WoodCraft.Instance, tint, radius, planks);

/// <summary>Linen cloth, for menus and speech.</summary>
public sealed class ClothSprite(Color tint, float radius = 6) : CraftedSprite(LinenCraft.Instance, tint, radius, 0);

/// <summary>Parchment, for what one knows.</summary>
public sealed class PaperSprite(Color tint, float radius = 8) : CraftedSprite(PaperCraft.Instance, tint, radius, 0);

/// <summary>A box of a material, in any colour.</summary>
public abstract class CraftedSprite : Sprite
{
    private readonly TiledCraft craft;
    private readonly Color color;
    private readonly float radius;
    private readonly int kind;

    private protected CraftedSprite(TiledCraft craft, Color color, float radius, int kind) =>
        (this.craft, this.color, this.radius, this.kind) = (craft, color, radius, kind);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var corner = painter.Pixels(radius);
        painter.Slice(painter.Find(craft, corner, kind), area, craft.BorderOf(corner), color.Times(tint), tiles: true);
    }
}
