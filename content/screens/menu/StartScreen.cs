using Drelan.Kesh.Common.BuildTools.Version;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Menu.GameStartUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The first screen of the menu: a towel with the ways into the game, over the evening meadow.</summary>
public static class StartScreen
{
    private const string Room = "Screens/RecentRoom";

    [Template(Room)]
    public static SceneObject MakeRoom(TemplateBuilder t) => new ObjectBuilder(InterfaceBuilding.Element(t.Built.Name))
        .Size(0, 64).Picture(Surfaces.Row, isHit: true).With<Button>(out var button).With<LastGamesItem>(out var item)
        .Element("Icon", part => part.Pin(Anchor.Left, 18, 0, 40, 40).Icon("wood-cabin", Theme.Cream))
        .Element("Name", part => part.Stretch(new Padding(74, 0, 16, 0)).Bold("", 24, Theme.Cream)
            .Label(label => label.Overflow = Overflow.Cut)
            .Kept<Label>(label => (item.ButtonText, item.Button) = (label, button)));

    /// <summary>
    /// Adds the controller to the canvas, as it has to work on while the screen is closed: a game may still be starting then.
    /// </summary>
    internal static ObjectBuilder Control(ObjectBuilder canvas) => canvas
        .With<GameStartUIController>(out var controller)
        .Kept(built => controller.LastGamesItemTemplate = built.ModelOf<LastGamesItem>(Room))
        .Element("Dark", dark => dark.Picture(null, Color.Black).With<Curtain>().Inactive().Kept(built => controller.Dark = built));

    internal static void Build(ObjectBuilder screen)
    {
        screen.With<GameStartView>(out var view).Inactive();
        screen.Element("Evening", shade => shade.Picture(new HorizontalGradientSprite(Color.Hex("0B0E0E").WithAlpha(0.45f), Color.Clear)))
            .Element("Towel", towel =>
            {
                towel.Towel().Built.Rect().SetAnchors(new(0, 0), new(0, 1));
                towel.Built.Rect().SetOffsets(new(120, 84), new(620, 30));
                towel.With<SlideIn>(entrance => (entrance.From, entrance.Duration) = (1000, 0.6f));
                towel
                    .Element("Title", title => title.Pin(Anchor.Top, 0, 110, 480, 150).Title("Kesh", 150, Theme.Red, Anchor.Centre))
                    .Element("Subtitle", text => text.Pin(Anchor.Top, 0, 250, 400, 36)
                        .Text("SUBTITLE", 27, Theme.QuietInk, Fonts.Italic, Anchor.Centre).Translated())
                    .Element("Thread", band => band.Pin(Anchor.Top, 0, 296, 360, 6)
                        .Stitched(Embroidery.Dashes, 4, Theme.Red.WithAlpha(0.8f)))
                    .Element("Main", list => Main(list, view))
                    .Element("Together", list => Together(list, view));
            })
            .Element("Join", panel => panel.Kept(built => view.ConnectClientPanel = built)
                .Element("Ways", list => Join(list, view))
                .Element("Rooms", board => Rooms(board, view)))
            .Element("Nickname", plate => Nickname(plate, view))
            .Element("Version", text => text.Pin(Anchor.BottomRight, 20, 14, 300, 26)
                .Text(out var version, "", 20, Theme.Cream.WithAlpha(0.55f), align: Anchor.Right)
                .With<VersionDisplay>(display => (display.VersionLabel, display.BuildVersion) = (version, new())));
    }

    private static ObjectBuilder List(ObjectBuilder list) => list.Pin(Anchor.Top, 0, 330, 412, 460).Column(gap: 15);

    private static ObjectBuilder Way(
        this ObjectBuilder list, ButtonKind kind, string key, string icon, Action clicked, Action<SceneObject>? keep = null) =>
        list.Element(key, row =>
        {
            row.Size(0, kind == ButtonKind.Outlined ? 60 : 72)
                .Button(kind, key, icon, kind == ButtonKind.Outlined ? 25 : 31, clicked).Translated().Kept(keep ?? (static _ => { }));
            if (kind == ButtonKind.Red)
                row.With<DefaultButton>();
        });

    private static void Main(ObjectBuilder list, GameStartView view) => List(list).Kept(built => view.MainPanel = built)
        .Way(ButtonKind.Red, "PLAY ALONE", "campfire", view.StartOfflineButtonClicked, built => view.ContinueButton = built)
        .Way(ButtonKind.Oak, "PLAY TOGETHER", "three-friends", view.StartOnlineButtonClicked)
        .Way(ButtonKind.Outlined, "OPTIONS", "cog", view.OpenOptionsButtonClick)
        .Way(ButtonKind.Outlined, "QUIT", "exit-door", view.QuitButtonClicked);

    private static void Together(ObjectBuilder list, GameStartView view) => List(list).Kept(built => view.StartOnlinePanel = built)
        .Way(ButtonKind.Red, "HOST GAME", "village", view.StartMasterButtonClicked)
        .Element("Hint", text => text.Fits(Fit.Height).Paragraph("HOST HINT", 22, color: Theme.QuietInk).Translated())
        .Way(ButtonKind.Oak, "JOIN GAME", "journey", view.StartClientButtonClicked)
        .Element("Hint 2", text => text.Fits(Fit.Height).Paragraph("JOIN HINT", 22, color: Theme.QuietInk).Translated())
        .Way(ButtonKind.Outlined, "BACK", "return-arrow", view.OpenMainPanel);

    /// <summary>Adds the fields for joining a game by its code. They lie on the towel, beside the board of recent rooms.</summary>
    private static void Join(ObjectBuilder list, GameStartView view) => list
        .Pin(Anchor.TopLeft, 164, 300, 412, 460).Mirrors().Column(gap: 15)
        .Element("Hint", text => text.Size(0, 28).Bold("CODE OF GAME", 22, Theme.QuietInk).Translated())
        .Element("Code", row => row.Size(0, 60).Row(gap: 10, stretches: true)
            // Codes have 36 characters. The server would answer a very long text with an error.
            .Element("Field", field => field.Size(0, 0).Grows().Field(out var input, "...", size: 24)
                .Kept(_ => (view.LastGameInput, input.MaxLength, input.Submitted) = (input, 50, _ => view.ConnectClientButtonClicked())))
            .Element("Paste", button => button.Size(60, 0).Button(ButtonKind.Outlined, "", "papers", 28, view.InsertCodeButtonClicked)))
        .Way(ButtonKind.Red, "JOIN", "journey", view.ConnectClientButtonClicked)
        .Way(ButtonKind.Outlined, "BACK", "return-arrow", view.OpenMainPanel);

    private static void Rooms(ObjectBuilder board, GameStartView view)
    {
        board.Pin(Anchor.BottomRight, 120, 84, 640, 380).Board()
            .Element("Title", text => text.Pin(Anchor.TopLeft, 30, 18, 560, 46).Title("RECENT ROOMS", 36).Translated())
            .Element("Thread", band => band.Pin(Anchor.Top, 0, 66, 580, 4).Stitched(Embroidery.Dashes, 3, Color.Hex("C9533F")))
            .Element("List", list => list.Pin(Anchor.Top, 0, 84, 600, 280).Scrolls(out var content)
                .Kept(_ => view.ConnectClientLastGamesPlace = content))
            .Element("None", text => text.Stretch(new Padding(40, 40, 40, 90))
                .Paragraph("NO RECENT ROOMS", 25, color: Theme.QuietCream, align: Anchor.Centre).Translated()
                .Kept(built => view.NoLastGames = built));
    }

    private static void Nickname(ObjectBuilder plate, GameStartView view)
    {
        plate.Pin(Anchor.TopRight, 120, 34, 420, 88).Plate().Mirrors().With<PlayerMenuNicknameHelper>(out var helper);
        view.Nickname = helper;
        plate
            .Element("Face", face => face.Pin(Anchor.Left, 14, 0, 60, 60).Picture(new BoxSprite(Theme.Slot))
                .Element("Icon", icon => icon.Stretch(8).Icon("person:cream")))
            .Element("Hint", text => text.Pin(Anchor.TopLeft, 92, 12, 240, 26).Text("NICKNAME", 20, Theme.QuietCream).Translated())
            .Element("Name", text => text.Pin(Anchor.BottomLeft, 92, 10, 250, 40).Name("", 30, Theme.Cream)
                .Label(label => label.Overflow = Overflow.Shrinks).Kept<Label>(label => helper.PlayerNameText = label))
            .Element("Field", field => field.Pin(Anchor.BottomLeft, 86, 8, 300, 46).Field(out var input, size: 26).Counted()
                .Kept(_ => helper.PlayerNameInputField = input))
            .Element("Change", icon => icon.Pin(Anchor.Right, 24, 0, 38, 38)
                .IconButton(out var change, "quill-ink", Theme.Honey, view.ChangeNameButtonClicked)
                .Kept(_ => helper.ChangeNameButton = change))
            .Element("Language", list => list.Pin(Anchor.BottomRight, 0, -66, 300, 54).Choice(out _).With<LanguageChoice>());
    }
}
