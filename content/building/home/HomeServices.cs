using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>Services for life in a house: comfort, chests, and the tombs of players who died.</summary>
public static class HomeServices
{
    /// <summary>
    /// Milliseconds until a tomb disappears: a year. The time also runs while nobody plays, and a player must still find his things when he
    /// comes back. Afterwards only gems bring them back, and a player who has done all quests can't earn any.
    /// </summary>
    private const long TombLifetime = 365L * 24 * 60 * 60 * 1000;

    /// <summary>Adds the services for homes to an object of the scene.</summary>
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
