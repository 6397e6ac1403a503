namespace Drelan.Kesh.Mission.Quest;

/// <summary>The type of a quest, which determines who shares it and what it can count.</summary>
public enum QuestType
{
    None = 0,

    /// <summary>Shared by the whole room. Counts items, buildings and villagers.</summary>
    Help = 1,

    /// <summary>Each player has his own. Counts what he gathers, hunts, crafts and walks.</summary>
    Daily = 2,

    /// <summary>Shared by the whole room. Counts nothing, and must be completed by a call.</summary>
    Story = 3,
}
