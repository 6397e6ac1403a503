namespace Drelan.Kesh.Mission.Quest;

/// <summary>A quest as this player or the room has it.</summary>
public sealed class Quest
{
    public string questInfoId = "";
}
