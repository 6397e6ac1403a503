namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>Types of interaction options. The tutorial finds their buttons by these.</summary>
public enum InteractionType : byte
{
    None = 0,
    Trash = 1,
    Sleep = 2,
    GoToNav = 3,
    GoToYav = 4,
    SpawnBoss = 5,
    Building = 6,
    Box = 7,
    Chest = 8,
    Door = 9,
    Workbench = 10,
    Tomb = 11,
    NpcBox = 12,
    Dialog = 13,
    StaticNpcDialog = 14,
    Pick = 15,
    Harvest = 16,
}
