namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Screen elements that the quest tracker can highlight. They are registered by these names.</summary>
public enum TrackUIElement
{
    BuildButtonTrack = 0,
    HandCraftButtonTrack = 1,
    BuildTabGeneral = 2,
    BuildTabMachines = 3,
    BuildTabHiking = 4,
    BuildTabFurniture = 5,
    BuildChooseButtonTrack = 6,
    CraftChooseButtonTrack = 7,
    QuestsButtonTrack = 8,
    QuestsTasksButtonTrack = 9,
}
