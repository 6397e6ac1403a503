namespace Drelan.Kesh.Mission.NPC;

/// <summary>What happens if the player agrees in a conversation.</summary>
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

/// <summary>A stage in the life of a character: what he says, his pose, and what he offers.</summary>
/// <param name="StateDialog">The dialog while the character's offer is available. None means that players can't speak to him.</param>
public sealed record NPCState([property: SelectiveString("DialogsNames")] string StateDialog, NPCActions DialogAction = NPCActions.None)
{
    /// <summary>Whether the character has gone to his workplace.</summary>
    public bool IsAtWork => DialogAction is not (NPCActions.MoveToVillage or NPCActions.MoveToWorkplace);

    /// <summary>The dialog while the character's offer isn't available.</summary>
    [SelectiveString("DialogsNames")]
    public string StateFailedDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>The dialog that replaces <see cref="StateDialog"/> while the character isn't in the camp that it speaks of.</summary>
    [SelectiveString("DialogsNames")]
    public string StateAwayDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>The dialog that replaces the others while the tutorial runs.</summary>
    [SelectiveString("DialogsNames")]
    public string StateTutorialDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>The dialog that replaces the others for players who have beaten the lord of the pond.</summary>
    [SelectiveString("DialogsNames")]
    public string StateVictoryDialog { get; init; } = SelectiveStrings.DialogName.None;

    /// <summary>Name of the animator's bool parameter for the character's pose. Empty leaves the usual pose.</summary>
    public string StateAnimation { get; init; } = "";

    /// <summary>Seconds until the character's offer is available again.</summary>
    public float ActionCooldown { get; init; }

    [SelectiveString(nameof(DialogAction), NPCActions.GiveConsumableItem, "ConsumableTypes")]
    public string ConsumableName { get; init; } = "";

    [SelectiveString(nameof(DialogAction), NPCActions.GiveResourceItem, "ResourceItemsTypes")]
    public string ResourceName { get; init; } = "";

    [SelectiveString(nameof(DialogAction), NPCActions.UnlockCraftScheme, "CraftSchemes")]
    public string SchemeName { get; init; } = "";

    /// <summary>Type of the character who is called.</summary>
    [SelectiveString(nameof(DialogAction), NPCActions.SpawnNPC, "NPCNames")]
    public string NpcName { get; init; } = "";

    /// <summary>The step of the main quest that the conversation completes.</summary>
    [SelectiveString(nameof(DialogAction), NPCActions.CompleteMainQuestStateAndNextState, "MainQuestState")]
    public string MainQuestState { get; init; } = "";
}
