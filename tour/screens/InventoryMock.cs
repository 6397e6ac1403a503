using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

internal static class InventoryMock
{
    private static readonly (string Icon, int Count, float Wear)[] things =
    [
        ("log:wood", 24, -1), ("wood-stick:wood", 40, -1), ("rock:stone", 16, -1), ("flint-spark:stone", 7, -1), ("rope-coil:honey", 5, -1),
        ("planks:wood", 12, -1),
        ("animal-hide:hide", 3, -1), ("shiny-apple:red", 9, -1), ("spotted-mushroom:red", 6, -1), ("mushroom:cream", 11, -1),
        ("berries-bowl:red", 12, -1), ("cauldron:wood", 2, -1),
        ("bone-knife:cream", 1, 0.55f), ("stone-spear:wood", 1, 0.9f), ("bow-arrow:wood", 1, 0.75f), ("arrow-cluster:cream", 20, -1),
        ("feather:cream", 14, -1), ("herbs-bundle:leaf", 8, -1),
    ];

    public static void Build(ObjectBuilder screen) => screen
        .Element("Dusk", shade => shade.Dusk())
        .Element("Bag", bag =>
        {
            bag.Pin(Anchor.Centre, 0, 0, 1740, 1000);
            Tabs(bag);
            bag.Element("Board", board => board.Stretch(new Padding(0, 30, 0, 70)).Board()
                .Element("Band", band => band.Pin(Anchor.Top, 0, 12, 1680, 38)
                    .Stitched(Embroidery.Rhombs, 4.2f, Color.Hex("B5402F").WithAlpha(0.9f)))
                .Element("Worn", Worn)
                .Element("Things", Things)
                .Element("About", About));
        });

    private static void Tabs(ObjectBuilder bag)
    {
        var group = new ToggleGroup();
        bag.Element("Tabs", tabs => tabs.Pin(Anchor.TopLeft, 40, 0, 1200, 84).Row(gap: 10, stretches: true)
            .Element("Bag", tab => tab.Tab(out var open, "Bag", "backpack", group).With<Opened>(opened => opened.Toggle = open))
            .Element("Crafting", tab => tab.Tab(out _, "Crafting", "stone-crafting", group))
            .Element("Building", tab => tab.Tab(out _, "Building", "hammer-nails", group))
            .Element("Map", tab => tab.Tab(out _, "Map", "treasure-map", group))
            .Element("Journal", tab => tab.Tab(out _, "Journal", "scroll-unfurled", group)));
        bag.Element("Purse", purse => purse.Pin(Anchor.TopRight, 40, 12, 210, 72).Picture(Surfaces.DarkPlate)
            .Row(gap: 8, padding: new(20, 10, 20, 6), align: Anchor.Centre)
            .Element("Gem", part => part.Size(34, 34).Icon("cut-diamond:gem"))
            .Element("Gems", part => part.Size(0, 36).Fits(Fit.Width).Bold("35", 27, Theme.Cream))
            .Element("Gap", part => part.Size(8, 1))
            .Element("Coin", part => part.Size(36, 36).Icon("two-coins:honey"))
            .Element("Coins", part => part.Size(0, 36).Fits(Fit.Width).Bold("128", 27, Theme.Cream)));
    }

    private static void Worn(ObjectBuilder worn)
    {
        worn.Pin(Anchor.BottomLeft, 34, 34, 500, 806)
            .Element("Name", text => text.Pin(Anchor.Top, 0, 8, 400, 50).Title("Yaromir", align: Anchor.Centre))
            .Element("Figure", figure => figure.Stretch(new Padding(104, 0, 104, 70))
                .Picture(new LayeredSprite(new BoxSprite(Color.Hex("1A120D").WithAlpha(0.7f), 10),
                    new Inset(4, new GradientSprite(Color.Hex("33402F"), Color.Hex("1C1A13"))), new FrameSprite(Theme.OakEdge, 10)))
                .Element("Whole figure", part => part.Stretch(4).With<TexturePicture>()));
        (string? Icon, float Wear)[] clothes = [("winter-hat:hide", 0.7f), ("shirt:cream", 0.7f), ("trousers:frost", -1),
            ("leather-boot:hide", -1), ("wood-axe:stone", 0.7f), ("round-shield:wood", 0.7f), (null, -1), ("backpack:hide", -1)];
        for (var i = 0; i < clothes.Length; i++)
        {
            var (place, side) = (i, i < 4 ? Anchor.BottomLeft : Anchor.BottomRight);
            worn.Element($"Slot {i}", slot =>
            {
                slot.Pin(side, 0, (3 - place % 4) * (736 - 92) / 3f, 92, 92).Slot(out var made, ghost: "cloak");
                if (clothes[place].Icon is { } icon)
                    made.Show(Icons.Get(icon), 1, clothes[place].Wear);
            });
        }
    }

    private static void Things(ObjectBuilder panel)
    {
        var group = new ToggleGroup();
        panel.Pin(Anchor.BottomLeft, 570, 34, 674, 806)
            .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 8, 300, 50).Title("Bag"))
            .Element("Count", text => text.Pin(Anchor.TopRight, 0, 14, 200, 40).Bold("18 / 30", 24, Theme.QuietCream, Anchor.Right))
            .Element("Slots", grid =>
            {
                grid.Stretch(new Padding(0, 0, 0, 68)).Grid(cell: 104, gap: 10, columns: 6);
                for (var i = 0; i < 30; i++)
                    grid.Element($"Slot {i}", slot => Thing(slot, grid.Built.Children.Count));
            })
            .Element("Advice", text => text.Pin(Anchor.BottomLeft, 0, 74, 674, 30)
                .Text("Drag to the tool bar to keep it at hand. Shift + click takes half.", 22, Theme.QuietCream))
            .Element("Filters", row => row.Pin(Anchor.BottomLeft, 0, 0, 520, 52).Row(gap: 10, stretches: true)
                .Element("All", filter => filter.Filter(out var all, "All", group).With<Opened>(opened => opened.Toggle = all))
                .Element("Food", filter => filter.Filter(out _, "Food", group))
                .Element("Tools", filter => filter.Filter(out _, "Tools", group))
                .Element("Materials", filter => filter.Filter(out _, "Materials", group)))
            .Element("Sort", button => button.Pin(Anchor.BottomRight, 0, -2, 140, 56).Button(ButtonKind.Oak, "Sort", size: 25));
    }

    private static void Thing(ObjectBuilder slot, int index)
    {
        slot.Slot(out var made);
        if (index >= things.Length)
            return;
        var (icon, count, wear) = things[index];
        made.Show(Icons.Get(icon), count, wear);
        made.IsChosen = index == 8;
    }

    private static void About(ObjectBuilder paper)
    {
        paper.Built.Rect().SetAnchors(new(1, 0), new(1, 1));
        paper.Built.Rect().SetOffsets(new(-460, 34), new(-34, -74));
        paper.Parchment()
            .Element("Picture", part => part.Pin(Anchor.TopLeft, 24, 24, 150, 150)
                .Picture(new LayeredSprite(new BoxSprite(Color.Hex("3A2A1E"), 10), new FrameSprite(Theme.OakEdge, 10)))
                .Element("Icon", icon => icon.Stretch(19).Icon("spotted-mushroom:red")))
            .Element("Name", text => text.Pin(Anchor.TopLeft, 194, 28, 220, 46).Name("Fly agaric", 34))
            .Element("Kind", text => text.Pin(Anchor.TopLeft, 194, 70, 220, 30).Text("Mushroom · 6 pieces", 23, Theme.QuietInk))
            .Element("Mark", mark => mark.Pin(Anchor.TopLeft, 194, 116, 112, 36).Picture(new BoxSprite(Theme.DeepRed, 18))
                .Element("Text", text => text.Bold("Poison", 21, Theme.Cream, Anchor.Centre)))
            .Element("Story", text => text.Pin(Anchor.TopLeft, 24, 198, 378, 100)
                .Paragraph("Red as a feast-day shirt, and as false as an imp's promise. Boil it twice before you trust it.", 25, 32))
            .Element("Line", line => line.Pin(Anchor.Top, 0, 306, 378, 2).Line())
            .Element("Facts", list => list.Pin(Anchor.Top, 0, 322, 378, 180).Column(gap: 11)
                .Element("Hunger", row => Fact(row, "stomach", "Hunger", "+4", "55702A"))
                .Element("Health", row => Fact(row, "hearts", "Health", "−15", "A6281E"))
                .Element("Spoils", row => Fact(row, "hourglass", "Spoils in", "2 days", "2A1D14"))
                .Element("Sight", row => Fact(row, "spark-spirit", "Spirit sight", "+30 s", "5C4A94")))
            .Element("Eat", button => button.Pin(Anchor.Bottom, 0, 98, 378, 68).Button(ButtonKind.Red, "Eat", "stomach", 29))
            .Element("Split", button => button.Pin(Anchor.BottomLeft, 24, 24, 183, 60).Button(ButtonKind.Outlined, "Split", size: 26))
            .Element("Drop", button => button.Pin(Anchor.BottomRight, 24, 24, 183, 60).Button(ButtonKind.Outlined, "Drop", size: 26));
    }

    private static void Fact(ObjectBuilder row, string icon, string name, string value, string color) => row.Size(0, 32)
        .Element("Icon", part => part.Pin(Anchor.Left, 2, 0, 32, 32).Icon(icon, Color.Hex(color)))
        .Element("Name", part => part.Stretch(new Padding(46, 0, 0, 0)).Text(name, 25))
        .Element("Value", part => part.Bold(value, 25, Color.Hex(color), Anchor.Right));

    /// <summary>Turns a toggle on as soon as it exists.</summary>
    private sealed class Opened : Component
    {
        public Toggle Toggle { get; set; } = null!;

        protected override void OnCreated() => Toggle.IsOn = true;
    }
}
