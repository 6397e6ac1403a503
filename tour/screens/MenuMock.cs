using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

internal static class MenuMock
{
    public static void Build(ObjectBuilder screen) => screen
        .Element("Evening", shade => shade.Picture(new GradientSprite(Color.Clear, Color.Hex("0B0E0E").WithAlpha(0.35f))))
        .Element("Towel", Towel)
        .Element("Nickname", Nickname)
        .Element("Rooms", Rooms)
        .Element("Version", text => text.Pin(Anchor.BottomRight, 20, 14, 300, 26).Text("version 0.1", 20, Dyes.Cream.WithAlpha(0.55f), align: Anchor.Right));

    private static void Towel(ObjectBuilder towel)
    {
        towel.Towel().Built.Rect().SetAnchors(new(0, 0), new(0, 1));
        towel.Built.Rect().SetOffsets(new(120, 84), new(620, 30));
        towel
            .Element("Title", title => title.Pin(Anchor.Top, 0, 120, 480, 150).Title("Kesh", 150, Dyes.Red, Anchor.Centre))
            .Element("Subtitle", text => text.Pin(Anchor.Top, 0, 260, 400, 36).Text("a tale for one to four", 27, Dyes.QuietInk, Fonts.Italic, Anchor.Centre))
            .Element("Thread", band => band.Pin(Anchor.Top, 0, 306, 360, 6).Stitched(Embroidery.Dashes, 4, Dyes.Red.WithAlpha(0.8f)))
            .Element("Choices", Choices);
    }

    private static void Choices(ObjectBuilder choices) => choices
        .Pin(Anchor.Top, 0, 334, 412, 460).Column(gap: 15)
        .Element("Alone", row => row.Size(0, 72).Button(ButtonKind.Red, "Play alone", "campfire", 32))
        .Element("Host", row => row.Size(0, 70).Button(ButtonKind.Oak, "Host a game", "three-friends", 30))
        .Element("Hint", row => row.Size(0, 26).Bold("Join with a game code", 22, Dyes.QuietInk))
        .Element("Join", row => row.Size(0, 64).Row(gap: 12, stretches: true)
            .Element("Code", field => field.Size(0, 0).Grows().Field(out _, "CODE", "LYNX-4", 32))
            .Element("Go", button => button.Size(130, 0).Button(ButtonKind.Oak, "Join")))
        .Element("Row1", row => row.Size(0, 60).Row(gap: 16, stretches: true)
            .Element("Options", button => button.Size(0, 0).Grows().Button(ButtonKind.Outlined, "Options", "cog", 25))
            .Element("Hero", button => button.Size(0, 0).Grows().Button(ButtonKind.Outlined, "Hero", "comb", 25)))
        .Element("Row2", row => row.Size(0, 60).Row(gap: 16, stretches: true)
            .Element("Shop", button => button.Size(0, 0).Grows().Button(ButtonKind.Outlined, "Gem shop", "cut-diamond", 25))
            .Element("Quit", button => button.Size(0, 0).Grows().Button(ButtonKind.Outlined, "Quit", "exit-door", 25)));

    private static void Nickname(ObjectBuilder plate) => plate
        .Pin(Anchor.TopRight, 120, 34, 400, 84).Plate()
        .Element("Frame", face => face.Pin(Anchor.Left, 12, 0, 60, 60).Picture(new BoxSprite(Dyes.Slot)).Element("Portrait", part => part.With<TexturePicture>()))
        .Element("Label", text => text.Pin(Anchor.TopLeft, 88, 12, 240, 26).Text("Nickname", 20, Dyes.QuietCream))
        .Element("Name", text => text.Pin(Anchor.BottomLeft, 88, 10, 240, 38).Name("Yaromir", 30, Dyes.Cream))
        .Element("Change", icon => icon.Pin(Anchor.Right, 22, 0, 36, 36).Icon("quill-ink", Dyes.Honey));

    private static void Rooms(ObjectBuilder board)
    {
        board.Pin(Anchor.BottomRight, 120, 84, 560, 332).Board()
            .Element("Title", text => text.Pin(Anchor.TopLeft, 30, 18, 400, 46).Title("Recent rooms", 36))
            .Element("Thread", band => band.Pin(Anchor.Top, 0, 66, 500, 4).Stitched(Embroidery.Dashes, 3, Color.Hex("C9533F")))
            .Element("List", list => list.Pin(Anchor.Top, 0, 82, 520, 236).Column(gap: 10)
                .Element("1", row => Room(row, "wood-cabin", "Alder Meadow", "Dobrynya · day 14", "2/4", "OWL-2"))
                .Element("2", row => Room(row, "village", "By the Black Pond", "Zlata · day 31", "3/4", "HARE-7"))
                .Element("3", row => Room(row, "hut", "My homestead", "you · day 6", "1/4", "BEE-5")));
    }

    private static void Room(ObjectBuilder row, string icon, string name, string host, string players, string code) => row
        .Size(0, 72).Picture(Looks.Row, isHit: true).With<Button>()
        .Element("Icon", part => part.Pin(Anchor.Left, 20, 0, 46, 46).Icon(icon, Dyes.Cream))
        .Element("Name", part => part.Pin(Anchor.TopLeft, 80, 6, 280, 34).Bold(name, 27, Dyes.Cream))
        .Element("Host", part => part.Pin(Anchor.BottomLeft, 80, 7, 280, 28).Text(host, 21, Dyes.QuietCream))
        .Element("Friends", part => part.Pin(Anchor.Right, 156, 0, 28, 28).Icon("three-friends", Dyes.QuietCream))
        .Element("Players", part => part.Pin(Anchor.Right, 100, 0, 50, 30).Bold(players, 23, Dyes.Cream))
        .Element("Code", part => part.Pin(Anchor.Right, 20, 0, 90, 30).Bold(code, 23, Dyes.QuietCream, Anchor.Right));
}
