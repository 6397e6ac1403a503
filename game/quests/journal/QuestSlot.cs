namespace Drelan.Kesh.Mission.Quest;

/// <summary>A quest in the journal's list.</summary>
public sealed class QuestSlot : Component
{
    private IQuestView? questView;
    private int id;

    public Image Icon { get; set; } = null!;

    public Label QuestNameText { get; set; } = null!;

    /// <summary>How far it has got, in a few words.</summary>
    public Label State { get; set; } = null!;

    /// <summary>Seen while it is followed.</summary>
    public SceneObject ActiveContent { get; set; } = null!;

    /// <summary>Seen while its reward waits.</summary>
    public SceneObject CompleteContent { get; set; } = null!;

    /// <summary>Seen while its page is open.</summary>
    public Image Choice { get; set; } = null!;

    public Button Button { get; set; } = null!;

    public string QuestId { get; set; } = "";

    /// <param name="index">Its place in the list.</param>
    public void SetUp(int index, IQuestView questView, string questName)
    {
        (id, this.questView, QuestNameText.Text) = (index, questView, questName);
        Button.Clicked = OnSlotClicked;
    }

    public void OnSlotClicked() => questView?.OnSlotClicked(id);

    public void SetSelected(bool selected) => ActiveContent.SetActive(selected);

    public void SetCompleted(bool completed) => CompleteContent.SetActive(completed);
}
