namespace Drelan.Kesh.Mission.Quest;

/// <summary>Whose quest it is, and what it can count.</summary>
public enum QuestType
{
    None = 0,

    /// <summary>One for the whole room: things held, buildings, villagers.</summary>
    Help = 1,

    /// <summary>Each player's own: what he gathers, hunts, crafts and walks.</summary>
    Daily = 2,

    /// <summary>One for the whole room. Nothing counts for it: somebody has to complete it.</summary>
    Story = 3,
}
