using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The small parts that the screens for items are made of.</summary>
internal static class ItemParts
{
    /// <summary>A cell of a grid of items.</summary>
    public static readonly Template Cell = new("Screens/ItemCell", _ => BuildCell());

    /// <summary>A line that tells one effect of an item.</summary>
    public static readonly Template StatLine = new("Screens/StatLine", _ => BuildStatLine());

    public static readonly Template RecipeCell = new("Screens/RecipeCell", _ => BuildRecipeCell());

    public static readonly Template PartLine = new("Screens/PartLine", _ => BuildPartLine());

    private static readonly Sprite shine = new GradientSprite(Color.White.WithAlpha(0), Color.White.WithAlpha(0.55f));

    private static readonly Sprite portrait = new LayeredSprite(new BoxSprite(Color.Hex("3A2A1E"), 10), new FrameSprite(Theme.OakEdge, 10));

    /// <summary>Adds the title of a part of a screen.</summary>
    public static ObjectBuilder Heading(this ObjectBuilder panel, string key, float width = 400) =>
        panel.Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, width, 66).Title(key).Translated());

    /// <summary>Adds a grid of items, which scrolls if it has to.</summary>
    public static ObjectBuilder Items(this ObjectBuilder window, out ItemGrid grid, float cell = 104, int columns = 6)
    {
        ItemGrid made = null!;
        window.With<InventoryContent>()
            .Scrolls(out _, content => content.Grid(cell, gap: 10, columns).With(out made, items => items.Cell = Cell));
        grid = made;
        return window;
    }

    /// <summary>Adds the description of an item to the upper part of a parchment that is 430 wide.</summary>
    public static ObjectBuilder About(this ObjectBuilder paper, out ItemCard card)
    {
        paper.With(out card);
        var made = card;
        return paper
            .Element("Picture", part => part.Pin(Anchor.TopLeft, 24, 24, 150, 150).Picture(portrait)
                .Element("Icon", icon => icon.Stretch(19).Picture(out var image, null).Kept(_ => made.Icon = image)))
            .Element("Name", text => text.Pin(Anchor.TopLeft, 194, 26, 214, 84).Name("", 31).Wraps(34).Label(label => made.Title = label))
            .Element("Rarity", mark => mark.Pin(Anchor.TopLeft, 194, 128, 150, 36).Picture(out var back, new BoxSprite(Color.White, 18))
                .Kept(_ => made.RarityBack = back)
                .Element("Text", text => text.Bold("", 21, Theme.Cream, Anchor.Centre).Label(label => made.Rarity = label)))
            .Element("Story", text => text.Pin(Anchor.TopLeft, 24, 194, 382, 100).Paragraph("", 25, 30)
                .Label(label => made.Description = label))
            .Element("Line", line => made.Line = line.Pin(Anchor.TopLeft, 24, 302, 382, 2).Line())
            .Element("Facts", list => list.Pin(Anchor.TopLeft, 24, 318, 382, 300).Column(gap: 7)
                .With<StatRows>(rows => (made.Rows, rows.Line) = (rows, StatLine)));
    }

    public static ObjectBuilder Recipe(this ObjectBuilder paper, out RecipeCard card)
    {
        paper.With(out card, made => made.Part = PartLine);
        var made = card;
        return paper
            .Element("Picture", part => part.Pin(Anchor.TopLeft, 24, 24, 150, 150).Picture(portrait)
                .Element("Icon", icon => icon.Stretch(19).Picture(out var image, null).Kept(_ => made.Icon = image)))
            .Element("Name", text => text.Pin(Anchor.TopLeft, 194, 26, 274, 84).Name("", 31)
                .Label(label => (made.Title, label.Wraps, label.LineHeight) = (label, true, 34)))
            .Element("Info", icon => icon.Pin(Anchor.TopRight, 20, 20, 36, 36).IconButton(out var button, "info", Theme.QuietInk)
                .Kept(_ => made.InfoButton = button))
            .Element("Story", text => text.Pin(Anchor.TopLeft, 194, 118, 310, 64).Paragraph("", 24, 28, Theme.QuietInk)
                .Label(label => made.Description = label))
            .Element("Whole story", text => text.Pin(Anchor.TopLeft, 194, 112, 310, 80).Paragraph("", 23, 26, Theme.QuietInk)
                .Label(label => made.Story = label))
            .Element("Line", line => line.Pin(Anchor.Top, 0, 194, 470, 2).Line())
            .Element("Parts", list => made.PartsPlace = list.Pin(Anchor.Top, 0, 208, 470, 330).Column(gap: 6));
    }

    private static SceneObject BuildCell()
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element("Cell")).Slot(out var face);
        var made = cell.With<ItemUISlot>(out var slot).Element("Rarity", glow =>
        {
            glow.Stretch(5).Picture(out var image, shine);
            slot.Rarity = image;
        });
        made.Built.Find("Rarity")!.SetFirst();
        slot.Face = face;
        slot.Handle = Handle(face);
        return made;
    }

    /// <summary>Lets the player drag the picture out of a slot.</summary>
    public static InventoryUIItem Handle(ItemSlot face)
    {
        face.Icon.IsHit = true;
        return face.Icon.SceneObject.Add<InventoryUIItem>();
    }

    private static SceneObject BuildStatLine()
    {
        var line = new ObjectBuilder(InterfaceBuilding.Element("Line")).Size(0, 32).With(out PlayerStatElementView view);
        return line
            .Element("Icon", part => part.Pin(Anchor.Left, 2, 0, 30, 30).Picture(out var image, null).Kept(_ => view.Icon = image))
            .Element("Name", part => part.Stretch(new Padding(44, 0, 0, 0)).Text("", 25).Label(label => view.Name = label))
            .Element("Value", part => part.Bold("", 25, align: Anchor.Right).Label(label => view.Value = label));
    }

    private static SceneObject BuildRecipeCell()
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element("Recipe")).Slot(out var face).With<CraftUISlot>(out var slot);
        (slot.Face, slot.Widget) = (face, cell.Built.Get<SlotWidget>()!);
        cell.TrackedCell(out var tracked);
        slot.Tracked = tracked;
        return cell.Element("Lock", part => slot.Lock = part.Pin(Anchor.BottomRight, 6, 6, 30, 30).Icon("padlock", Theme.QuietCream));
    }

    private static SceneObject BuildPartLine()
    {
        var line = new ObjectBuilder(InterfaceBuilding.Element("Part")).Size(0, 60).With<CraftPartSlot>(out var slot);
        return line
            .Element("Slot", part =>
            {
                part.Pin(Anchor.Left, 0, 0, 58, 58).Slot(out var face);
                (slot.Face, slot.Widget) = (face, part.Built.Get<SlotWidget>()!);
            })
            .Element("Name", part => part.Stretch(new Padding(74, 0, 110, 0)).Text("", 26).Label(label => slot.Name = label))
            .Element("Amount", part => part.Bold("", 27, align: Anchor.Right).Label(label => slot.Amount = label));
    }
}
