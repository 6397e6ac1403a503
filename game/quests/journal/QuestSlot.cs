namespace Drelan.Kesh.Mission.Quest;

/// <summary>A quest in the journal's list.</summary>
public sealed class QuestSlot : Component
{
    public string QuestId { get; set; } = "";
}
