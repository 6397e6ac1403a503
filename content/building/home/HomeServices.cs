using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>What makes a house a home: comfort, chests, and the tombs of those who did not get back to it.</summary>
public static class HomeServices
{
    /// <summary>Half an hour, in which one can also come from far away.</summary>
    private const long TombLifetime = 30 * 60 * 1000;

    /// <summary>Adds their services to a scene's object.</summary>
    public static ObjectBuilder Home(this ObjectBuilder beans) => beans
        .With<HouseComfortManager>()
        .With<BoxManager>(boxes =>
        {
            boxes.TombLifetime = TombLifetime;
            boxes.BoxLevels = [.. VillageLevels.Chests.Select(level => new BoxLevelInfo(level.Gems, level.Slots))];
            boxes.BoxTypeValues =
            [
                new(BoxType.Chest, BuildingType.Chest), new(BoxType.Tomb, BuildingType.Tomb), new(BoxType.NPCBoxCook, BuildingType.BoxCook),
                new(BoxType.NPCBoxWoodman, BuildingType.BoxWoodman), new(BoxType.NPCBoxHunter, BuildingType.BoxHunter),
            ];
        });
}
