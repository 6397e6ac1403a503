namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the options in the interaction menu.</summary>
public static class InteractOptionName
{
    public const string Empty = "InteractMenu/Empty";
    public const string VizuvCall = "InteractMenu/Vizuv/CallToFight";
    public const string VizuvSacrifice = "InteractMenu/Vizuv/Sacrifice";
    public const string NPCVizuvSpeak = "InteractMenu/NPC/Vizuv/Speak";
    public const string NPCCookSpeak = "InteractMenu/NPC/Cook/Speak";
    public const string NPCWoodmanSpeak = "InteractMenu/NPC/Woodman/Speak";
    public const string NPCHunterSpeak = "InteractMenu/NPC/Hunter/Speak";
    public const string NPCVelesSpeak = "InteractMenu/NPC/Veles/Speak";
    public const string NPCVendorSpeak = "InteractMenu/NPC/Vendor/Speak";
    public const string DoorPush = "InteractMenu/Door/Push";
    public const string BedSleep = "InteractMenu/Bed/Sleep";
    public const string BedGoToNav = "InteractMenu/Bed/GoToNav";
    public const string OpenChest = "InteractMenu/Box/Chest/Open";
    public const string OpenNPCChest = "InteractMenu/Box/NPCChest/Open";
    public const string OpenTomb = "InteractMenu/Box/Tomb/Open";
    public const string PickupTrash = "InteractMenu/Trash/Pickup";
    public const string BoundaryPostUpgrade = "InteractMenu/BoundaryPost/Upgrade";
    public const string BoundaryPostMove = "InteractMenu/BoundaryPost/Move";
    public const string Pick = "InteractMenu/Pick";
    public const string Harvest = "InteractMenu/Harvest";
    public const string Pet = "InteractMenu/Pets/Pet";
    public const string PetPickup = "InteractMenu/Pets/PetPickup";
    public const string PetDismiss = "InteractMenu/Pets/Dismiss";
    public const string PetFeed = "InteractMenu/Pets/Feed";
    public const string NoThanks = "InteractMenu/NoThanks";
    public const string UseWorkbench = "InteractMenu/UseWorkbench";
    public const string Cook = "InteractMenu/Cook";
    public const string MainQuestVelesTableSpeak = "InteractMenu/NPC/VelesTable/Speak";
    public const string MainQuestNPCVizuvChairSpeakRepeat = "InteractMenu/NPC/VizuvChair/Speak";
    public const string MainQuestImpGreenFight = "InteractMenu/NPC/ImpGreen/Fight";
    public const string MainQuestImpGreenSpeak = "InteractMenu/NPC/ImpGreen/Speak";
    public const string More = "InteractMenu/More";
}
