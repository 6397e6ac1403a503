namespace Drelan.Kesh.Common.Kit;

/// <summary>A box of oak wood.</summary>
/// <param name="planks">Number of planks in 192 pixels. 0 is a board without planks.</param>
public sealed class BoardSprite(Color tint, float radius = 10, int planks = 0) : TexturedSprite(WoodTexture.Instance, tint, radius, planks);

/// <summary>A box of linen, for menus and speech.</summary>
public sealed class ClothSprite(Color tint, float radius = 6) : TexturedSprite(LinenTexture.Instance, tint, radius, 0);

/// <summary>A box of parchment, for quests and descriptions.</summary>
public sealed class PaperSprite(Color tint, float radius = 8) : TexturedSprite(PaperTexture.Instance, tint, radius, 0);

/// <summary>Base of the boxes with the texture of a material, in any colour.</summary>
public abstract class TexturedSprite : Sprite
{
    private readonly TiledTexture texture;
    private readonly Color color;
    private readonly float radius;
    private readonly int kind;

    private protected TexturedSprite(TiledTexture texture, Color color, float radius, int kind) =>
        (this.texture, this.color, this.radius, this.kind) = (texture, color, radius, kind);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var corner = painter.Pixels(radius);
        painter.Slice(painter.Find(texture, corner, kind), area, texture.BorderOf(corner), color.Times(tint), tiles: true);
    }
}
