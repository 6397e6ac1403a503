using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

internal static class HudMock
{
    private static readonly (string? Icon, int Count, float Wear)[] tools =
    [
        ("wood-axe:stone", 1, 0.8f), ("war-pick:stone", 1, 0.45f), ("stone-spear:wood", 1, 0.2f), ("torch:honey", 4, -1),
        ("berries-bowl:red", 12, -1), ("cauldron:wood", 2, -1), (null, 0, -1), ("claw-hammer:wood", 1, 1),
    ];

    public static void Build(ObjectBuilder screen) => screen
        .Element("Quests", list => list.Pin(Anchor.TopLeft, 36, 38, 420, 300).Column(gap: 16)
            .Element("1", row => Quest(row, "scroll-unfurled", "Firewood for the cook", "Bring logs to Marfa", 3, 5, Dyes.Red, "120 m"))
            .Element("2", row => Quest(row, "tied-scroll", "Supper by the fire", "Cook mushroom soup", 0, 1, Color.Hex("9C8A68"), "")))
        .Element("News", News)
        .Element("Map", Map)
        .Element("Time", time => time.Pin(Anchor.TopRight, 70, 306, 180, 40).Picture(Looks.RoundShade).Row(gap: 8, padding: new(10, 0), align: Anchor.Left)
            .Element("Sun", part => part.Size(28, 28).Icon("sun", Dyes.Honey))
            .Element("Text", part => part.Size(0, 30).Fits(Fit.Width).Bold("Day 6 · 18:40", 21, Dyes.Cream)))
        .Element("State", State)
        .Element("Tools", Tools)
        .Element("In hand", text => text.Pin(Anchor.Bottom, 0, 156, 300, 34).Bold("Stone axe", 26, Dyes.Cream, Anchor.Centre).OverWorld())
        .Element("Actions", list => list.Pin(Anchor.Right, 240, -38, 330, 142).Column(gap: 10)
            .Element("1", row => Deed(row, "E", "Chop the birch", "wood-axe", isFirst: true))
            .Element("2", row => Deed(row, "F", "Pick bark", "hand", isFirst: false)))
        .Element("Friends", list => list.Pin(Anchor.BottomRight, 36, 76, 258, 116).Column(gap: 8)
            .Element("1", row => Friend(row, "Dobrynya", 0.35f, Dyes.Moss))
            .Element("2", row => Friend(row, "Zlata", 0.9f, Dyes.Frost)))
        .Element("Mark", mark => mark.Pin(Anchor.Centre, -320, 100, 200, 90)
            .Element("Sign", sign => sign.Pin(Anchor.Top, 0, 0, 34, 34).Icon("mark:honey"))
            .Element("Text", text => text.Pin(Anchor.Bottom, 0, 0, 240, 30).Bold("Marfa · 120 m", 22, Dyes.Cream, Anchor.Centre).OverWorld()));

    private static void Quest(ObjectBuilder card, string icon, string name, string task, int done, int wanted, Color color, string distance) => card
        .Size(0, 112).Parchment()
        .Element("Thread", part => part.Pin(Anchor.Left, 2, 0, 6, 96).Picture(null, color))
        .Element("Icon", part => part.Pin(Anchor.TopLeft, 24, 18, 40, 40).Icon(icon, color))
        .Element("Name", part => part.Pin(Anchor.TopLeft, 76, 14, 260, 36).Name(name, 26))
        .Element("Task", part => part.Pin(Anchor.TopLeft, 76, 45, 320, 28).Text(task, 21, Color.Hex("55402E")))
        .Element("Bar", part => part.Pin(Anchor.BottomLeft, 76, 15, 256, 12).ThinBar(out var bar, color, Color.Hex("B8A47C")).With<Filled>(filled => (filled.Bar, filled.Share) = (bar, done / (float)wanted)))
        .Element("Count", part => part.Pin(Anchor.BottomRight, 18, 7, 80, 28).Bold($"{done} / {wanted}", 22, Dyes.Ink, Anchor.Right))
        .Element("Distance", part => part.Pin(Anchor.TopRight, 18, 18, 100, 28).Bold(distance, 20, Dyes.QuietInk, Anchor.Right));

    private static void News(ObjectBuilder ribbon) => ribbon.Pin(Anchor.Top, 0, 56, 552, 104).Linen()
        .Element("Left", band => band.Pin(Anchor.Left, 14, 0, 45, 88).Stitched(Embroidery.Rhombs, 5))
        .Element("Right", band => band.Pin(Anchor.Right, 14, 0, 45, 88).Stitched(Embroidery.Rhombs, 5))
        .Element("Title", text => text.Pin(Anchor.Top, 0, 12, 420, 50).Title("Dusk is near", 40, Dyes.Red, Anchor.Centre))
        .Element("Text", text => text.Pin(Anchor.Bottom, 0, 12, 420, 32).Text("Wolves wake at night. Light a fire.", 24, align: Anchor.Centre));

    private static void Map(ObjectBuilder map)
    {
        map.Pin(Anchor.TopRight, 30, 32, 260, 260).Picture(new Stacked(
            new ShadowSprite(0.59f, 130, 14, 4),
            new BoxSprite(Dyes.Ink, 130),
            new Inset(3, new BoxSprite(Color.Hex("7A5A3E"), 130)),
            new Inset(8, new BoxSprite(Dyes.Ink, 130)),
            new Inset(12, new BoxSprite(Color.Hex("BCC783"), 130))));
        for (var i = 0; i < 12; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12);
            var reach = 65 + 24 * (i % 3);
            map.Element("Tree", tree => tree.Pin(Anchor.Centre, cosine * reach, sine * reach, 24, 24).Icon("pine-tree", Color.Hex("46602F")));
        }
        map.Element("Home", icon => icon.Pin(Anchor.Centre, 35, 40, 32, 32).Icon("wood-cabin", Dyes.Red))
            .Element("Quest", icon => icon.Pin(Anchor.Centre, -50, 38, 28, 28).Icon("mark:honey"))
            .Element("Me", dot => dot.Pin(Anchor.Centre, 0, 0, 18, 18).Picture(new Stacked(new BoxSprite(Dyes.Cream, 9), new Inset(3, new BoxSprite(Dyes.Red, 6)))));
        foreach (var (letter, place) in new[] { ("N", Anchor.Top), ("E", Anchor.Right), ("S", Anchor.Bottom), ("W", Anchor.Left) })
            map.Element(letter, part => part.Pin(place, 0, 0, 28, 28)
                .Picture(new Stacked(new BoxSprite(letter == "N" ? Dyes.Red : Dyes.DarkOak, 14), new FrameSprite(Color.Hex("8A6A48"), 14)))
                .Element("Letter", text => text.Bold(letter, 19, Dyes.Cream, Anchor.Centre)));
    }

    private static void State(ObjectBuilder state) => state.Pin(Anchor.BottomLeft, 48, 48, 380, 160)
        .Element("Effects", row => row.Pin(Anchor.TopLeft, 18, 0, 300, 60).Row(gap: 12)
            .Element("Cold", part => Effect(part, "thermometer-cold", "frost"))
            .Element("Tired", part => Effect(part, "tired-eye", "cream"))
            .Element("Fed", part => Effect(part, "cauldron", "honey")))
        .Element("Health", row => Bar(row, 44, "hearts:red", 0.72f, "72", Color.Hex("D9503F"), Dyes.Red))
        .Element("Stamina", row => Bar(row, 0, "run:honey", 0.46f, "46", Color.Hex("EDBE57"), Color.Hex("C98828")));

    private static void Effect(ObjectBuilder part, string icon, string tint)
    {
        var tones = IconTint.All[tint];
        part.Size(60, 60).Picture(new Stacked(new BoxSprite(Dyes.Soot.WithAlpha(0.78f), 30), new FrameSprite(tones.Top, 30, 3)))
            .Element("Icon", inner => inner.Stretch(11).Icon(icon, tones.Top));
    }

    private static void Bar(ObjectBuilder row, float above, string icon, float share, string text, Color top, Color bottom) => row
        .Pin(Anchor.BottomLeft, 0, above, 374, 32)
        .Element("Bar", part => part.Stretch(new Padding(44, 0, 0, 0)).Bar(out var bar, top, bottom).With<Filled>(filled => (filled.Bar, filled.Share, bar.Text!.Text) = (bar, share, text)))
        .Element("Icon", part => part.Pin(Anchor.Left, 0, 0, 38, 38).Icon(icon));

    private static void Tools(ObjectBuilder bar)
    {
        bar.Pin(Anchor.Bottom, 0, 22, 8 * 92 + 7 * 8 + 28, 120).Plate().Row(gap: 8, padding: 14);
        for (var i = 0; i < tools.Length; i++)
        {
            var (number, tool) = (i + 1, tools[i]);
            bar.Element($"{number}", slot =>
            {
                slot.Size(92, 92).Slot(out var made);
                if (tool.Icon is { } icon)
                    made.Show(Icons.Get(icon), tool.Count, tool.Wear);
                made.IsChosen = number == 1;
                slot.Element("Number", text => text.Stretch(new Padding(10, 0, 0, 6)).Bold($"{number}", 20, number == 1 ? Dyes.Honey : Dyes.QuietCream, Anchor.TopLeft).OverWorld());
            });
        }
    }

    private static void Deed(ObjectBuilder row, string key, string name, string icon, bool isFirst) => row
        .Size(0, 66).Picture(isFirst ? new Stacked(new BoardSprite(Color.Hex("7A5A40")), new FrameSprite(Dyes.Honey, 10, 2.5f)) : new BoardSprite(Dyes.DarkOak), isHit: true)
        .Element("Key", part => part.Key(key).Pin(Anchor.Left, 16, 0, 34, 34))
        .Element("Icon", part => part.Pin(Anchor.Left, 65, 0, 38, 38).Icon(icon, Dyes.Cream))
        .Element("Name", part => part.Stretch(new Padding(114, 0, 10, 0)).Bold(name, 27, Dyes.Cream).Label(label => label.Overflow = Overflow.Shrinks));

    private static void Friend(ObjectBuilder row, string name, float health, Color color) => row
        .Size(0, 54).Picture(Looks.Shade)
        .Element("Dot", part => part.Pin(Anchor.Left, 14, 0, 18, 18).Picture(new BoxSprite(color, 9)))
        .Element("Name", part => part.Pin(Anchor.TopLeft, 46, 4, 200, 30).Bold(name, 23, Dyes.Cream))
        .Element("Health", part => part.Pin(Anchor.BottomLeft, 46, 10, 196, 7).ThinBar(out var bar, health < 0.4f ? Dyes.LightRed : Dyes.Moss, Dyes.Soot).With<Filled>(filled => (filled.Bar, filled.Share) = (bar, health)));

    /// <summary>Sets a bar once all its parts are there.</summary>
    private sealed class Filled : Component
    {
        public ValueBar Bar { get; set; } = null!;

        public float Share { get; set; }

        protected override void OnCreated() => Bar.Value = Share;
    }
}
