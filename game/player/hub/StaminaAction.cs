namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The actions that cost stamina.</summary>
public enum StaminaAction
{
    Dash = 0,
    Sprint = 10,
    Jump = 20,
}

/// <param name="Stat">Tag of the stat that holds the action's cost.</param>
public readonly record struct StaminaEventStat([property: SelectiveString("PlayerStats")] string Stat, StaminaAction Action);
