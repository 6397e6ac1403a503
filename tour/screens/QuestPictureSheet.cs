using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Quests;

namespace Drelan.Kesh.Tour.Screens;

/// <summary>Shows the woodcuts of all quests on one sheet.</summary>
internal static class QuestPictureSheet
{
    public static void Build(ObjectBuilder screen) => screen.Element("Sheet", sheet =>
    {
        sheet.Stretch(16).With<GridLayout>(grid => (grid.Cell, grid.Gap, grid.Columns) = (new(466, 142), new(8), 4));
        foreach (var quest in Quests.All)
            sheet.Element(quest.Name, part => part.Picture(quest.Picture)
                .Element("Icon", icon => icon.Pin(Anchor.BottomLeft, 6, 6, 36, 36).Icon(quest.Icon)));
    });
}
