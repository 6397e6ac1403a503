namespace Drelan.Kesh.Mission.Quest;

/// <summary>A quest in the journal's list.</summary>
public sealed class QuestSlot : Component
{
    private IQuestView? questView;
    private int id;

    public Image Icon { get; set; } = null!;

    public Label QuestNameText { get; set; } = null!;

    /// <summary>Shows the progress of the quest in a few words.</summary>
    public Label State { get; set; } = null!;

    /// <summary>Shown while the quest is tracked.</summary>
    public SceneObject ActiveContent { get; set; } = null!;

    /// <summary>Shown while the reward can be claimed.</summary>
    public SceneObject CompleteContent { get; set; } = null!;

    /// <summary>Shown while the page of the quest is open.</summary>
    public Image Choice { get; set; } = null!;

    public Button Button { get; set; } = null!;

    public string QuestId { get; set; } = "";

    /// <param name="index">Index of the quest in the list.</param>
    public void SetUp(int index, IQuestView questView, string questName)
    {
        (id, this.questView, QuestNameText.Text) = (index, questView, questName);
        Button.Clicked = OnSlotClicked;
    }

    public void OnSlotClicked() => questView?.OnSlotClicked(id);

    public void SetSelected(bool selected) => ActiveContent.SetActive(selected);

    public void SetCompleted(bool completed) => CompleteContent.SetActive(completed);
}
