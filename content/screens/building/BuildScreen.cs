using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The building menu: all building plans by kind, and what the chosen piece costs.</summary>
internal static class BuildScreen
{
    public static readonly Template Cell = new("Screens/PlanCell", _ => BuildCell());

    private static readonly (BuildingsTab Tab, string Name, TrackUIElement Tracked)[] kinds =
    [
        (BuildingsTab.General, "BUILD_GENERAL", TrackUIElement.BuildTabGeneral),
        (BuildingsTab.Machines, "BUILD_MACHINES", TrackUIElement.BuildTabMachines),
        (BuildingsTab.Hiking, "BUILD_HIKING", TrackUIElement.BuildTabHiking),
        (BuildingsTab.Furniture, "BUILD_FURNITURE", TrackUIElement.BuildTabFurniture),
    ];

    private static readonly Template costLine = new("Screens/CostLine", _ => BuildCostLine());

    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<BuildView>(out var view).Element("Dusk", shade => shade.Dusk().TapsKey(Key.Escape));
        screen.Board(board => board
            .Element("Kinds", row => Kinds(row, view))
            .Element("Plans", window => window.Pin(Anchor.BottomLeft, 0, 0, 1106, 738).Scrolls(out _, grid =>
            {
                grid.Grid(172, gap: 10, columns: 6).Built.Get<GridLayout>()!.Cell = new(172, 206);
                view.Grid = grid;
            }))
            .Element("Nothing", text => text.Pin(Anchor.BottomLeft, 200, 300, 700, 120)
                .Paragraph("NO_PLANS", 30, 36, Theme.QuietCream, Anchor.Centre)
                .Translated().Kept(built => view.NoSchemesLabel = built))
            .Element("Plan", paper => Chosen(paper.Pin(Anchor.TopRight, 0, 14, 530, 792).Parchment(), view)));
        screen.Purse(out var gems);
        view.Gems = gems;
    }

    private static void Kinds(ObjectBuilder row, BuildView view)
    {
        var group = new ToggleGroup();
        var made = new List<BuildCategoryContainer>();
        row.Pin(Anchor.TopLeft, 0, 6, 1106, 50).Row(gap: 10, stretches: true);
        foreach (var (tab, name, tracked) in kinds)
            row.Element(name, kind =>
            {
                kind.Filter(out var toggle, name, group).Tracked(tracked);
                foreach (var face in new[] { "On/Text", "Off/Text" })
                    new ObjectBuilder(kind.Built.Find(face)!).Translated();
                made.Add(new(tab, toggle));
            });
        view.Categories = made;
    }

    private static void Chosen(ObjectBuilder paper, BuildView view) => paper
        .Element("Card", card => card.Kept(built => view.ItemPanel = built)
            .Element("Picture", part => part.Pin(Anchor.TopLeft, 24, 24, 190, 190).Picture(TileExtensions.Window)
                .Element("Thing", thing => thing.Stretch(12).Picture(out var image, null).Kept(_ => view.Picture = image)))
            .Element("About", about => about.Pin(Anchor.TopLeft, 236, 26, 270, 200).Column(gap: 6)
                .Element("Name", text => text.Fits(Fit.Height).Name("", 32)
                    .Label(label => (view.Title, label.Wraps, label.LineHeight) = (label, true, 36)))
                .Element("Story", text => text.Fits(Fit.Height).Paragraph("", 24, 28, Theme.QuietInk)
                    .Label(label => view.Description = label)))
            .Element("Line", line => line.Pin(Anchor.Top, 0, 236, 470, 2).Line())
            .Element("Costs", list => list.Pin(Anchor.Top, 0, 252, 470, 260).Column(gap: 8)
                .With<BuildingCostList>(costs => (view.Costs, costs.Line) = (costs, costLine)))
            .Element("Village", limit => limit.Pin(Anchor.Bottom, 0, 190, 470, 60).Kept(built => view.Limit = built)
                .Element("Name", text => text.Pin(Anchor.TopLeft, 0, 0, 330, 30).Text("", 23, Theme.QuietInk).Shrinks()
                    .Label(label => view.LimitName = label))
                .Element("Count", text => text.Pin(Anchor.TopRight, 0, 0, 140, 30).Bold("", 23, Theme.QuietInk, Anchor.Right)
                    .Label(label => view.LimitCount = label))
                .Element("Bar", bar => bar.Pin(Anchor.Bottom, 0, 8, 470, 10).ThinBar(out var used, Theme.Moss, Theme.Ink.WithAlpha(0.16f))
                    .Kept(_ => view.LimitBar = used)))
            .Element("Hindrance", text => text.Pin(Anchor.Bottom, 0, 100, 470, 72).Bold("", 25, Theme.Red, Anchor.Centre).Wraps(28)
                .Label(label => view.Hindrance = label))
            .Element("Choose", button => button.Pin(Anchor.Bottom, 0, 100, 470, 72)
                .Button(out var choose, ButtonKind.Red, "CHOOSE", "hammer-nails", 30)
                .Translated().Kept(_ => view.ChooseButton = choose).Tracked(TrackUIElement.BuildChooseButtonTrack)))
        // The button also works for players without plans.
        .Element("Take down", button => button.Pin(Anchor.Bottom, 0, 24, 470, 60)
            .Button(out var remove, ButtonKind.Outlined, "TAKE_DOWN_MODE", "hammer-drop", 25).Translated()
            .Kept(_ => view.DestroyButton = remove));

    private static SceneObject BuildCell()
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element("Plan")).With<BuildingUISlot>(out var slot);
        cell.Tile(out var tile, picture => picture.Picture(out var image, null).Kept(_ => slot.Picture = image), size: 20)
            .Badge(null, "PLAN_NEW", Theme.Red);
        var badge = cell.Built.Find("Badge")!;
        slot.Badge = badge.Find("Text")!.Get<Label>()!;
        badge.SetActive(false);
        cell.TrackedCell(out var tracked, badge);
        (slot.Tile, slot.Widget, slot.Tracked) = (tile, cell.Built.Get<SlotWidget>()!, tracked);
        return cell;
    }

    private static SceneObject BuildCostLine()
    {
        var line = new ObjectBuilder(InterfaceBuilding.Element("Cost")).Size(0, 60)
            .With<BuildingCostLine>(out var cost, made => (made.Enough, made.Lacking) = (Theme.Ink, Theme.Red));
        return line
            .Element("Slot", part => part.Pin(Anchor.Left, 0, 0, 58, 58).Picture(Surfaces.Slot)
                .Element("Icon", icon => icon.Stretch(9).Picture(out var image, null).Kept(_ => cost.Icon = image)))
            .Element("Name", text => text.Stretch(new Padding(74, 0, 120, 0)).Text("", 26).Shrinks().Label(label => cost.Name = label))
            .Element("Amount", text => text.Bold("", 27, Theme.Ink, Anchor.Right).Label(label => cost.Amount = label));
    }
}
