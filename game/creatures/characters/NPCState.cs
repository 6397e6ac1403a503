namespace Drelan.Kesh.Mission.NPC;

/// <summary>What comes of a conversation that is agreed to.</summary>
public enum NPCActions
{
    None = 0,
    KillPlayer = 10,
    GiveConsumableItem = 30,
    GiveResourceItem = 40,
    UnlockCraftScheme = 50,
    SpawnNPC = 60,
    NextState = 70,
    MoveToVillage = 80,
    MoveToWorkplace = 90,
    Upgrade = 100,
    SwitchWorldLayer = 110,
    CompleteMainQuestStateAndNextState = 120,
}

/// <summary>A stage in the life of a character: what he says, how he stands, and what comes of it.</summary>
/// <param name="StateDialog">Said when the action can be had; none means that he can't be spoken to.</param>
public sealed record NPCState([property: SelectiveString("DialogsNames")] string StateDialog, NPCActions DialogAction = NPCActions.None)
{
    /// <summary>He has gone to his workplace.</summary>
    public bool IsAtWork => DialogAction is not (NPCActions.MoveToVillage or NPCActions.MoveToWorkplace);

    /// <summary>Said when it can't be had.</summary>
    [SelectiveString("DialogsNames")]
    public string StateFailedDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>Said instead while the tutorial runs.</summary>
    [SelectiveString("DialogsNames")]
    public string StateTutorialDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>Said instead to who has beaten the lord of the pond.</summary>
    public string StateVictoryDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>The animator's flag that is held meanwhile; empty leaves the usual ones.</summary>
    public string StateAnimation { get; init; } = "";

    /// <summary>Seconds until it can be had again.</summary>
    public float ActionCooldown { get; init; }

    [SelectiveString(nameof(DialogAction), NPCActions.GiveConsumableItem, "ConsumableTypes")]
    public string ConsumableName { get; init; } = "";

    [SelectiveString(nameof(DialogAction), NPCActions.GiveResourceItem, "ResourceItemsTypes")]
    public string ResourceName { get; init; } = "";

    [SelectiveString(nameof(DialogAction), NPCActions.UnlockCraftScheme, "CraftSchemes")]
    public string SchemeName { get; init; } = "";

    /// <summary>Who is called.</summary>
    [SelectiveString(nameof(DialogAction), NPCActions.SpawnNPC, "NPCNames")]
    public string NpcName { get; init; } = "";

    /// <summary>The step of the story that it ends.</summary>
    [SelectiveString(nameof(DialogAction), NPCActions.CompleteMainQuestStateAndNextState, "MainQuestState")]
    public string MainQuestState { get; init; } = "";
}
