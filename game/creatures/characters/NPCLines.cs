using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Chooses what a villager says, by what he can offer now and what he lacks.</summary>
internal sealed class NPCLines : ISubBean
{
    /// <summary>The highest level that a specialist can reach.</summary>
    private const int HighestLevel = 3;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    public bool IsAvailable(NPCActions action, string npcType) => action switch
    {
        NPCActions.MoveToVillage => buildingManager.GetBoundaryPosts().Count > 0,
        NPCActions.MoveToWorkplace => skillManager.GetSpecialBuildingPosition(npcType).Place is not null,
        NPCActions.Upgrade => skillManager.CanBeUpgraded(npcType) && skillManager.GetActualNPCLevel(npcType) < HighestLevel,
        _ => true,
    };

    /// <param name="agreed">Called if the player agrees to the state's action. Null if he can't agree now.</param>
    public void Speak(IDialogsManager dialogs, string npcType, NPCState state, float cooldown, Action? agreed)
    {
        if (tutorialManager.IsTutorialActive() && state.StateTutorialDialog != DialogName.None)
            dialogs.StartDialog(state.StateTutorialDialog, null, "", "", "");
        else if (IsAvailable(state.DialogAction, npcType))
            dialogs.StartDialog(state.StateDialog, cooldown > 0 ? null : agreed, Wait(cooldown), "", "");
        else if (state.DialogAction == NPCActions.Upgrade)
            SpeakOfWork(dialogs, npcType, state);
        else
            dialogs.StartDialog(state.StateFailedDialog, null, "", "", "");
    }

    /// <summary>Returns a text with the minutes that the villager still needs, for the end of a phrase. Empty if he needs none.</summary>
    public string Wait(float cooldown) => cooldown <= 0 ? ""
        : localizationManager.Translate(new LocalizationManager.String("DIALOG_WAIT", (int)MathF.Ceiling(cooldown / 60)));

    /// <summary>
    /// Lets the villager say what he needs for his next level, if players know how to build it. Otherwise, he only greets.
    /// </summary>
    private void SpeakOfWork(IDialogsManager dialogs, string npcType, NPCState state)
    {
        var phrase = $"DIALOG_{skillManager.GetNPCAlias(npcType)}";
        var greeting = $"{phrase}_HI";
        // At the highest level, he still asks for what he has lost.
        if (skillManager.GetActualNPCLevel(npcType) >= HighestLevel && !skillManager.IsNPCLevelLost(npcType))
            dialogs.StartDialog(state.StateFailedDialog, null, "", "", greeting);
        else if (LackingComfort(npcType) is { } comfort)
            dialogs.StartDialog(state.StateFailedDialog, [$"{skillManager.GetNPCCurrentComfortLevel(npcType)}", $"{comfort}"],
                static () => { }, "", $"{phrase}_UP_NO_COMFORT");
        // Don't ask for a building that nobody can build yet.
        else if (skillManager.GetNeededNPCBuilding(npcType) is { Length: > 0 } needed && buildingManager.IsSchemeUnlocked(needed)
            && databaseManager.GetInfo<IBuildingInfo>(needed) is { } building)
            dialogs.StartDialog(state.StateFailedDialog, static () => { }, "", localizationManager.Translate(building.GetTitle()),
                $"{phrase}_UP_NO_BENCH");
        else
            dialogs.StartDialog(state.StateFailedDialog, static () => { }, "", "", greeting);
    }

    /// <summary>
    /// The comfort that a specialist needs for the next level, or to get back a lost one. Null if he doesn't lack comfort.
    /// </summary>
    private int? LackingComfort(string npcType)
    {
        var (level, next) = (skillManager.GetActualNPCLevel(npcType), skillManager.GetNPCComfortNeededToUpgrade(npcType));
        if (skillManager.IsMoreComfortNeeded(npcType))
            return next;
        var kept = next * level / (level + 1);
        return skillManager.IsNPCLevelLost(npcType) && skillManager.GetNPCCurrentComfortLevel(npcType) < kept ? kept : null;
    }
}
