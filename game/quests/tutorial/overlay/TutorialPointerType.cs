namespace Drelan.Kesh.Global.Tutorial;

/// <summary>The purpose of a lesson's pointer. The content refers to these numbers, so they must not change.</summary>
public enum TutorialPointerType
{
    /// <summary>A frame around any target.</summary>
    Default = 0,

    /// <summary>Points at nothing, and leaves the world accessible.</summary>
    Empty = 10,

    /// <summary>A frame around an answer.</summary>
    ForDialog = 20,
    ForMove = 100,
    ForCameraMove = 110,
    ForTakeTrash = 120,
    OpenCraftPanel = 130,
    ChangeCraftItem = 131,
    CreateCraftItem = 132,
    CloseCraftPanel = 133,
    ForOpenInventory = 140,
    ChangeInventoryItem = 141,
    ApplyInventoryItem = 142,
    CloseInventoryPanel = 143,
    UseAttack = 150,
    PickUpDrop = 151,
    OpenBuildingPanel = 160,
    ChangeHickingSection = 161,
    BuildPanel = 162,
    TeleportToNavPanel = 170,
    DialogPanel = 171,
    TeleportToYavPanel = 172,
    CloseTrackingPanel = 180,
    ForFight = 300,
    ForShoot = 400,
    ForShootAndWalk = 401,
    ForReload = 450,
    ForDriving = 500,
    ForOpenWeaponSelector = 600,
    ForWeaponSelectorSlot = 700,
    ForGetInCar = 800,
    ForPauseShop = 900,
    BlockAllScreen = 901,
    BlockWholeScreen = 902,
    ForMap = 1000,
    ForHighlightedMap = 1001,
    ForSelectRegion = 1002,
    ForShowRegionInfo = 1003,
    ForGetSurvivalReward = 1050,
}
