namespace Drelan.Kesh.Common.Kit;

/// <summary>A box of oak wood.</summary>
/// <param name="planks">Number of planks in 192 pixels. 0 is a board without planks.</param>
public sealed class BoardSprite(Color tint, float radius = 10, int planks = 0) : CraftedSprite(WoodCraft.Instance, tint, radius, planks);

/// <summary>A box of linen, for menus and speech.</summary>
public sealed class ClothSprite(Color tint, float radius = 6) : CraftedSprite(LinenCraft.Instance, tint, radius, 0);

/// <summary>A box of parchment, for quests and descriptions.</summary>
public sealed class PaperSprite(Color tint, float radius = 8) : CraftedSprite(PaperCraft.Instance, tint, radius, 0);

/// <summary>Base of the boxes with the texture of a material, in any colour.</summary>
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
