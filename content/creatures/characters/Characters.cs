using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.NPCName;
using static Drelan.SelectiveStrings.SpecialistNPCType;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>All characters that players can speak to, with the stages that each goes through.</summary>
public static class Characters
{
    private const float Minute = 60;

    public static IReadOnlyList<NPCInfo> All { get; } =
    [
        Villager(Cook, "cauldron", DialogName.CookIntro, DialogName.CookWelcomeToVillage, DialogName.CookUpgrade),
        Villager(Woodman, "wood-axe", DialogName.WoodmanIntro, DialogName.WoodmanWelcomeToVillage, DialogName.WoodmanUpgrade),
        Villager(Hunter, "bow-arrow", DialogName.HunterIntro, DialogName.HunterWelcomeToVillage, DialogName.HunterUpgrade),
        new(Veles, "spark-spirit",
        [
            new(DialogName.VelesMain, NPCActions.GiveConsumableItem)
            {
                ConsumableName = ConsumableType.HealingInfusion, ActionCooldown = 20 * Minute, StateTutorialDialog = DialogName.VelesIntro,
            },
        ]),
        new(VelesTable, "talk",
        [
            new(DialogName.VelesQuestVizuv, NPCActions.CompleteMainQuestStateAndNextState)
            {
                MainQuestState = MainQuestStateName.SpeakToVelesTable,
            },
            new(DialogName.VelesQuestVizuvRepeat) { StateVictoryDialog = Conversations.VelesVizuvBeaten },
        ])
        {
            MapIcon = "totem",
        },
        new(ImpGreen, "talk",
        [
            new(DialogName.ImpGreenQuestVizuv, NPCActions.NextState) { StateAnimation = "Waiting" },
            new(DialogName.ImpGreenQuestVizuvRepeat) { StateAnimation = "Waiting" },
        ])
        {
            MapIcon = "temple-gate",
        },
        new(VizuvChair, "talk",
        [
            new(DialogName.VizuvIntro, NPCActions.CompleteMainQuestStateAndNextState)
            {
                MainQuestState = MainQuestStateName.WaitForInformation, StateVictoryDialog = Conversations.VizuvBeaten,
            },
            new(DialogName.VelesQuestChairVizuvRepeat) { StateVictoryDialog = Conversations.VizuvBeaten },
        ])
        {
            MapIcon = "throne-king",
        },
        new(Vizuv, "talk", [new(DialogName.VizuvNav)]),
        new(Vendor, "talk",
        [
            new(DialogName.VendorIntro, NPCActions.GiveResourceItem)
            {
                ResourceName = ResourceType.Amber, ActionCooldown = 30 * Minute, StateAnimation = "Waiting",
            },
        ]),
    ];

    /// <summary>
    /// Returns the record of a villager. His stages: found in the forest, invited to the village, sent to work, and praised now
    /// and then. Each stage has a second dialog for when its action is not possible.
    /// </summary>
    private static NPCInfo Villager(string tag, string icon, string intro, string welcome, string upgrade) => new(tag, icon,
    [
        new(intro, NPCActions.MoveToVillage)
        {
            StateFailedDialog = $"{intro}Failed", StateAwayDialog = Conversations.Again(intro), StateAnimation = "AtWork",
        },
        new(welcome, NPCActions.MoveToWorkplace) { StateFailedDialog = $"{welcome}Failed" },
        new(upgrade, NPCActions.Upgrade) { StateFailedDialog = $"{upgrade}Failed" },
    ])
    {
        MapIcon = icon, TrackWidgetIcon = $"{icon}:wood", InteractIcon = icon,
    };
}
