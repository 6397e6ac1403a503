using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Builds the board on which the shop, looks, emotes and pets are shown.</summary>
internal static class GalleryExtensions
{
    private const float GridWidth = 1106, Gap = 10, ForBar = 14;

    private static readonly Template fineCell = new("Screens/GalleryCell", _ => BuildCell(22));
    private static readonly Template largeCell = new("Screens/LargeGalleryCell", _ => BuildCell(27));

    /// <param name="tabs">Icon and text key of each tab.</param>
    /// <param name="kinds">Text keys of the filters above the grid. Empty if all things are of one kind.</param>
    /// <param name="actions">Adds the controls for the chosen thing, in an area of 482 x 250 at the lower end of the parchment.</param>
    public static ObjectBuilder Gallery(
        this ObjectBuilder screen, out Gallery gallery, (string Icon, string Key)[] tabs, string[] kinds, int columns,
        Action<ObjectBuilder> actions)
    {
        screen.With(out gallery);
        var made = gallery;
        made.Cell = columns > 3 ? fineCell : largeCell;
        return screen
            .Element("Dusk", shade => shade.Dusk().TapsKey(Key.Escape))
            .Element("Tabs", row => made.Tabs = Choices(row.Pin(Anchor.Centre, -230, 468, 1200, 84), tabs, (tab, of, group) =>
            {
                tab.Tab(out var toggle, of.Key, of.Icon, group);
                return toggle;
            }))
            .Board(board => board
                .Element("Kinds", row => made.Kinds = Choices(row.Pin(Anchor.TopLeft, 0, 6, GridWidth, 50), kinds, (kind, key, group) =>
                {
                    kind.Filter(out var toggle, key, group);
                    return toggle;
                }))
                .Element("Exhibits", window =>
                    Exhibits(window.Pin(Anchor.BottomLeft, 0, 0, GridWidth, kinds.Length > 0 ? 738 : 792), made, columns))
                .Element("Nothing", text => text.Pin(Anchor.Centre, 0, -60, 900, 120).Paragraph("", 30, 36, Theme.QuietCream, Anchor.Centre)
                    .Label(label => made.Nothing = label)
                    .Element("Sign", sign => sign.Pin(Anchor.Bottom, 0, 130, 150, 150)
                        .Icon(tabs[^1].Icon, Theme.QuietCream.WithAlpha(0.4f))))
                .Element("Chosen", paper => Chosen(paper.Pin(Anchor.TopRight, 0, 14, 530, 792).Parchment()
                    .Kept(built => made.Paper = built), made, actions)));
    }

    private static List<Toggle> Choices<T>(ObjectBuilder row, T[] choices, Func<ObjectBuilder, T, ToggleGroup, Toggle> build)
    {
        var (group, made) = (new ToggleGroup(), new List<Toggle>());
        row.Row(gap: 10, stretches: true);
        foreach (var choice in choices)
            row.Element($"{choice}", part =>
            {
                made.Add(build(part, choice, group));
                foreach (var face in new[] { "On/Text", "Off/Text" })
                    part.Built.Find(face)!.Add<LocalizedText>();
            });
        if (made.Count > 0)
            made[0].IsOn = true;
        return made;
    }

    private static void Exhibits(ObjectBuilder window, Gallery gallery, int columns)
    {
        var width = MathF.Floor((GridWidth - ForBar - Gap * (columns - 1)) / columns);
        window.Scrolls(out var grid, content => content.Grid(width, Gap, columns).Built.Get<GridLayout>()!.Cell =
            new(width, MathF.Floor(width * (columns > 3 ? 1.2f : 1.08f))));
        (gallery.Grid, gallery.Window) = (grid, window.Built.Get<ScrollView>()!);
    }

    private static void Chosen(ObjectBuilder paper, Gallery gallery, Action<ObjectBuilder> actions) => paper.Element("Card", card => card
        .Kept(built => gallery.Card = built)
        // The figure turns to the same side in every language.
        .Element("Window", window => window.Pin(Anchor.Top, 0, 24, 482, 430).Mirrors(false).Picture(TileExtensions.Window)
            .Element("Icon", icon => icon.Pin(Anchor.Centre, 0, 0, 220, 220).Picture(out var image, null).Kept(_ => gallery.Icon = image))
            .Element("Figure", figure => figure.Stretch(5).With<TexturePicture>(picture => gallery.Figure = picture)
                .With<PreviewTurning>(turning => gallery.Turning = turning))
            .Element("Turn left", icon => icon.Pin(Anchor.BottomLeft, 16, 14, 38, 38).IconButton(out var left, "clockwise-rotation")
                .Kept(_ => gallery.Turns = (left, null!)))
            .Element("Turn right", icon => icon.Pin(Anchor.BottomRight, 16, 14, 38, 38).IconButton(out var right, "anticlockwise-rotation")
                .Kept(_ => gallery.Turns = (gallery.Turns.Left, right))))
        .Element("Name", text => text.Pin(Anchor.TopLeft, 26, 466, 478, 50).Name("", 38).Wraps(50).Label(label => gallery.Name = label))
        .Element("About", text => text.Pin(Anchor.TopLeft, 26, 518, 478, 96).Paragraph("", 25, 0, Theme.QuietInk).Wraps(31)
            .Label(label => gallery.About = label))
        .Element("Actions", part => actions(part.Pin(Anchor.Bottom, 0, 24, 482, 250).Kept(built => gallery.Actions = built))));

    private static SceneObject BuildCell(float letters)
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element("Exhibit")).With<GalleryCell>(out var made);
        cell.Tile(out var tile, picture => picture
                .Element("Icon", icon => icon.Stretch(new Padding(30, 14)).Picture(out var image, null).Kept(_ => made.Icon = image))
                .Element("Figure", figure => figure.With<TexturePicture>(shown => (shown.IsHit, made.Picture) = (false, shown))), letters)
            .Badge("padlock", " ");
        (made.Tile, made.Widget, made.Badge) = (tile, cell.Built.Get<SlotWidget>()!, cell.Built.Find("Badge")!);
        (made.BadgeIcon, made.BadgeText) = (made.Badge.Find("Icon")!.Get<Image>()!, made.Badge.Find("Text")!.Get<Label>()!);
        return cell;
    }
}
