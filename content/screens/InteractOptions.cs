using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The texts and icons of the options in the interaction menu. The text key of an option is its name.</summary>
public static class InteractOptions
{
    public static IReadOnlyList<InteractOptionInfo> All { get; } =
    [
        // The code that offers this option provides its whole text.
        new(InteractOptionName.Empty, "", Icons.Get("hand")) { AvailableInNav = true },
        Option(InteractOptionName.VizuvCall, "hunting-horn"),
        Option(InteractOptionName.VizuvSacrifice, "fire-bowl"),
        Speak(InteractOptionName.NPCVizuvSpeak),
        Speak(InteractOptionName.NPCCookSpeak),
        Speak(InteractOptionName.NPCWoodmanSpeak),
        Speak(InteractOptionName.NPCHunterSpeak),
        Speak(InteractOptionName.NPCVelesSpeak),
        Speak(InteractOptionName.NPCVendorSpeak),
        Option(InteractOptionName.DoorPush, "wooden-door"),
        Option(InteractOptionName.BedSleep, "night-sleep"),
        Option(InteractOptionName.BedGoToNav, "spark-spirit", inNav: true),
        Option(InteractOptionName.OpenChest, "chest"),
        Option(InteractOptionName.OpenNPCChest, "wooden-crate"),
        Option(InteractOptionName.OpenTomb, "tombstone"),
        Option(InteractOptionName.PickupTrash, "hand"),
        Option(InteractOptionName.BoundaryPostUpgrade, "upgrade"),
        Option(InteractOptionName.BoundaryPostMove, "wooden-sign"),
        Option(InteractOptionName.Pick, "hand"),
        Option(InteractOptionName.Harvest, "wood-axe"),
        Option(InteractOptionName.More, "expand"),
        Option(InteractOptionName.Cook, "cauldron"),
        Option(InteractOptionName.UseWorkbench, "hammer-nails"),
        Option(InteractOptionName.Pet, "paw"),
        Option(InteractOptionName.PetPickup, "open-palm"),
        Option(InteractOptionName.PetDismiss, "exit-door"),
        Option(InteractOptionName.PetFeed, "meat"),
        Option(InteractOptionName.NoThanks, "cross-mark"),
        Speak(InteractOptionName.MainQuestNPCVizuvChairSpeakRepeat),
        Speak(InteractOptionName.MainQuestVelesTableSpeak),
        Option(InteractOptionName.MainQuestImpGreenFight, "crossed-swords"),
        Speak(InteractOptionName.MainQuestImpGreenSpeak),
    ];

    private static InteractOptionInfo Speak(string name) => Option(name, "talk", inNav: true);

    private static InteractOptionInfo Option(string name, string icon, bool inNav = false) =>
        new(name, name, Icons.Get(icon)) { AvailableInNav = inNav };
}
