using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.UiBoundaryPillar;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen of a boundary post: what the village can carry, and what it takes to enlarge it.</summary>
internal static class PostScreen
{
    private static readonly Template line = new("Screens/VillageLine", _ => BuildLine());
    private static readonly Template price = new("Screens/VillagePrice", _ => BuildPrice());

    public static void Build(ObjectBuilder screen) => screen.Inactive()
        .With<BoundaryPillarView>(out var view, made => made.BoundaryItemView = line)
        .Element("Dusk", shade => shade.Dusk())
        .Element("Paper", paper => paper.Pin(Anchor.Centre, 0, 0, 1240, 800).Parchment()
            .Element("Title", text => text.Pin(Anchor.Top, 0, 30, 1000, 70).Title("VILLAGE_TITLE", 50, Theme.Red, Anchor.Centre)
                .Translated())
            .Element("Close", icon => icon.Pin(Anchor.TopRight, 26, 26, 40, 40)
                .IconButton(out _, "cancel", Theme.QuietInk, view.CloseButtonClick))
            .Element("Now", side => Side(side.Pin(Anchor.TopLeft, 50, 118, 550, 440), "VILLAGE_NOW", label => view.LevelText = label,
                list => view.CurrentResourcesHolder = list))
            .Element("Next", side => Side(side.Pin(Anchor.TopRight, 50, 118, 550, 440).Kept(built => view.NextLevel = built),
                "VILLAGE_NEXT", label => view.NextLevelText = label, list => view.UpgradeResourcesHolder = list))
            .Element("Line", part => part.Pin(Anchor.Bottom, 0, 226, 1140, 2).Line())
            .Element("Price", list => list.Pin(Anchor.BottomLeft, 50, 124, 1140, 84).Row(gap: 30, align: Anchor.Centre)
                .With<BuildingCostList>(costs => (view.Price, costs.Line) = (costs, price)))
            .Element("Largest", text => text.Pin(Anchor.TopRight, 50, 118, 550, 440)
                .Paragraph("VILLAGE_LARGEST", 28, 34, Theme.QuietInk, Anchor.Centre)
                .Translated().Kept(built => view.UpgradeNonAvailable = built))
            .Element("Enlarge", button => button.Pin(Anchor.Bottom, 0, 34, 440, 74)
                .Button(out var enlarge, ButtonKind.Red, "VILLAGE_ENLARGE", "cut-diamond", 29).Kept(_ => view.UpgradeButton = enlarge))
            .Element("Move", button => button.Pin(Anchor.BottomLeft, 50, 40, 300, 60)
                .Button(out var move, ButtonKind.Outlined, "VILLAGE_MOVE", size: 25).Translated().Kept(_ => view.MoveButton = move))
            .Element("Remove", button => button.Pin(Anchor.BottomRight, 50, 40, 300, 60)
                .Button(out var remove, ButtonKind.Outlined, "VILLAGE_REMOVE", size: 25).Translated()
                .Kept(_ => view.RemoveButton = remove)));

    private static void Side(ObjectBuilder side, string title, Action<Label> level, Action<SceneObject> list) => side
        .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, 400, 44).Name(title, 30).Translated())
        .Element("Level", text => text.Pin(Anchor.TopRight, 0, 4, 150, 40).Bold("", 26, Theme.QuietInk, Anchor.Right).Label(level))
        .Element("Lines", lines => lines.Pin(Anchor.TopLeft, 0, 60, 550, 380).Column(gap: 10).Kept(list));

    private static SceneObject BuildLine()
    {
        var made = new ObjectBuilder(InterfaceBuilding.Element("Line")).Size(0, 62).With<BoundaryItemView>(out var view);
        return made
            .Element("Icon", icon => icon.Pin(Anchor.Left, 0, 0, 50, 50).Picture(out var image, null).Kept(_ => view.Icon = image)
                .Element("Attention", mark => mark.Pin(Anchor.TopRight, -6, -4, 26, 26).Picture(new BoxSprite(Theme.Red, 13))
                    .Kept(built => view.Attention = built)
                    .Element("Sign", text => text.Stretch().Bold("!", 21, Theme.Cream, Anchor.Centre))))
            .Element("Name", text => text.Pin(Anchor.TopLeft, 66, 2, 290, 34).Text("", 25).Shrinks().Label(label => view.Name = label))
            .Element("Count", text =>
                text.Pin(Anchor.TopRight, 0, 2, 190, 34).Bold("", 25, Theme.Ink, Anchor.Right).Label(label => view.Count = label))
            .Element("Bar", bar => bar.Pin(Anchor.BottomRight, 0, 8, 484, 8).ThinBar(out var used, Theme.Moss, Theme.Ink.WithAlpha(0.16f))
                .Kept(_ => view.Bar = used));
    }

    private static SceneObject BuildPrice()
    {
        var part = new ObjectBuilder(InterfaceBuilding.Element("Price")).Size(0, 70).Fits(Fit.Width).Row(gap: 10, align: Anchor.Left)
            .With<BuildingCostLine>(out var cost, made => (made.Enough, made.Lacking) = (Theme.Ink, Theme.Red));
        return part
            .Element("Icon", icon => icon.Size(54, 54).Picture(out var image, null).Kept(_ => cost.Icon = image))
            .Element("Words", words => words.Size(0, 70).Fits(Fit.Width).Column(gap: 0)
                .Element("Name", text => text.Size(0, 30).Fits(Fit.Width).Text("", 22, Theme.QuietInk).Label(label => cost.Name = label))
                .Element("Amount", text => text.Size(0, 40).Fits(Fit.Width).Bold("", 29).Label(label => cost.Amount = label)));
    }
}
