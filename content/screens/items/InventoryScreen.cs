using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen of what the player carries and wears.</summary>
internal static class InventoryScreen
{
    private static readonly (EquipmentSlot Slot, string Ghost)[] worn =
    [
        (EquipmentSlot.Hat, "winter-hat"), (EquipmentSlot.Chest, "shirt"), (EquipmentSlot.Pants, "trousers"),
        (EquipmentSlot.Boots, "leather-boot"),
        (EquipmentSlot.RightHand, "axe-swing"), (EquipmentSlot.LeftHand, "round-shield"), (EquipmentSlot.Gloves, "gloves"),
        (EquipmentSlot.AccessoryFirst, "primitive-necklace"),
    ];

    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<InventoryView>(out var view).Element("Dusk", shade => shade.Dusk().TapsKey(Key.Escape));
        screen.Board(board => board
            .Element("Worn", part => Worn(part, view))
            .Element("Things", part => Things(part, view))
            .Element("About", part => About(part, view)));
        screen.Purse(out var gems);
        view.Gems = gems;
    }

    /// <summary>Adds the board of all big screens for items, with room for the tabs above it.</summary>
    public static ObjectBuilder Board(this ObjectBuilder screen, Action<ObjectBuilder> fill) => screen.Mirrors()
        .Element("Frame", frame => frame.Pin(Anchor.Centre, 0, -20, 1740, 900).Board().With<InventoryFrame>()
            .Element("Band", band => band.Pin(Anchor.Top, 0, 12, 1680, 38)
                .Stitched(Embroidery.Rhombs, 4.2f, Color.Hex("B5402F").WithAlpha(0.9f)))
            .Element("Content", content => fill(content.Stretch(new Padding(34, 34, 34, 60)))));

    /// <summary>Shows the number of the player's gems above the right end of the board.</summary>
    public static ObjectBuilder Purse(this ObjectBuilder screen, out Label gems)
    {
        Label made = null!;
        screen.Element("Purse", purse => purse.Pin(Anchor.Centre, 780, 466, 130, 66).Picture(Surfaces.DarkPlate)
            .Row(gap: 8, padding: new(20, 6), align: Anchor.Centre)
            .Element("Gem", part => part.Size(34, 34).Icon("cut-diamond:gem"))
            .Element("Gems", part => part.Size(0, 36).Fits(Fit.Width).Bold("", 27, Theme.Cream).Label(label => made = label)));
        gems = made;
        return screen;
    }

    private static void Worn(ObjectBuilder part, InventoryView view)
    {
        part.Pin(Anchor.BottomLeft, 0, 0, 500, 806).With<EquipmentUIArea>()
            .Element("Reach", reach => reach.Picture(null, Color.Clear, isHit: true).With<EquipmentUIArea>())
            .Element("Name", text => text.Pin(Anchor.Top, 0, 0, 480, 66).Title("", align: Anchor.Centre)
                .Label(label => view.Nickname = label))
            .Element("Figure", figure => figure.Stretch(new Padding(104, 0, 104, 70))
                .Picture(new LayeredSprite(new BoxSprite(Color.Hex("1A120D").WithAlpha(0.7f), 10),
                    new Inset(4, new GradientSprite(Color.Hex("33402F"), Color.Hex("1C1A13"))), new FrameSprite(Theme.OakEdge, 10)))
                .Element("Preview", preview => preview.Stretch(5).With<EquipmentUIArea>()
                    .With<TexturePicture>(picture => view.Preview = picture).With<PreviewTurning>(turning => view.Turning = turning)));
        var slots = new List<EquipmentUISlot>();
        for (var i = 0; i < worn.Length; i++)
        {
            var (place, side) = (i, i < 4 ? Anchor.BottomLeft : Anchor.BottomRight);
            part.Element($"{worn[i].Slot}", slot =>
            {
                slot.Pin(side, 0, (3 - place % 4) * (736 - 92) / 3f, 92, 92).Slot(out var face, worn[place].Ghost).With<EquipmentUIArea>()
                    .With<EquipmentUISlot>(made =>
                        (made.SlotType, made.Face, made.Handle) = (worn[place].Slot, face, ItemParts.Handle(face)));
                slots.Add(slot.Built.Get<EquipmentUISlot>()!);
            });
        }
        view.EquipmentSlots = slots;
    }

    private static void Things(ObjectBuilder panel, InventoryView view)
    {
        panel.Pin(Anchor.BottomLeft, 536, 0, 690, 806).Heading("BAG")
            .Element("Count", text => text.Pin(Anchor.TopRight, 16, 14, 200, 40).Bold("", 24, Theme.QuietCream, Anchor.Right)
                .Label(label => view.Fullness = label))
            .Element("Slots", window => window.Stretch(new Padding(0, 118, 0, 68)).Items(out var grid).Kept(_ => view.Bag = grid))
            .Element("Weapons", text => text.Pin(Anchor.BottomLeft, 0, 26, 300, 34).Text("WEAPONS_AT_HAND", 24, Theme.QuietCream)
                .Translated());
        var tabs = new List<WeaponTabView>();
        for (var i = 0; i < 3; i++)
        {
            var place = i;
            panel.Element($"Weapon {i + 1}", tab =>
            {
                tab.Pin(Anchor.BottomLeft, 402 + place * 94, 0, 84, 84).Slot(out var face, "crossed-axes").With<EquipmentUIArea>()
                    .With<Button>(out var button)
                    .Element("Number", text => text.Pin(Anchor.TopLeft, 8, 4, 20, 24).Bold($"{place + 1}", 18, Theme.QuietCream));
                tabs.Add(new(button, face));
            });
        }
        view.WeaponTabs = tabs;
    }

    private static void About(ObjectBuilder place, InventoryView view) => place.Pin(Anchor.TopRight, 0, 14, 430, 792).Parchment()
        .Element("Card", paper => paper.About(out var card).Kept(_ => view.Card = card)
            .Element("Apply", button => button.Pin(Anchor.Bottom, 0, 98, 382, 68).Button(out var apply, ButtonKind.Red, "EAT", size: 29)
                .Kept(_ => view.ApplyButton = apply))
            .Element("Divide", button => button.Pin(Anchor.BottomLeft, 24, 24, 185, 60).Button(out var divide, ButtonKind.Outlined, "SPLIT")
                .Translated().Kept(_ => view.DivideButton = divide))
            .Element("Trash", button => button.Pin(Anchor.BottomRight, 24, 24, 185, 60).Button(out var trash, ButtonKind.Outlined, "DROP")
                .Translated().Kept(_ => view.TrashButton = trash)))
        .Element("Stats", paper => view.StatsPage = paper
            .Element("Title", text => text.Pin(Anchor.Top, 0, 26, 382, 44).Name("HERO_STATS", 34, align: Anchor.Centre).Translated())
            .Element("Band", band => band.Pin(Anchor.Top, 0, 78, 382, 6).Stitched(Embroidery.Dashes, 4, Theme.Red.WithAlpha(0.8f)))
            .Element("Rows", list => list.Pin(Anchor.Top, 0, 104, 382, 560).Column(gap: 12)
                .With<StatRows>(rows => (view.Stats, rows.Line) = (rows, ItemParts.StatLine)))
            .Element("Advice", text => text
                .Pin(Anchor.Bottom, 0, 26, 382, 90).Paragraph("BAG_ADVICE", 23, 28, Theme.QuietInk, Anchor.Centre)
                .Translated().Kept<LocalizedText>(advice => advice.FingerKey = "BAG_ADVICE_FINGERS")));
}
