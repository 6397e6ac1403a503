using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Starts a quest, and waits until it is completed.</summary>
public sealed class QuestCompleteTutorialStep : PolledStep
{
    [Inject] private readonly IQuestManager questManager = null!;

    [SelectiveString("Quests")]
    public string QuestName { get; init; } = "";

    public override void StartProcess()
    {
        if (QuestName.Length == 0)
            return;
        if (questManager.IsCompleted(QuestName))
        {
            Complete();
            return;
        }
        questManager.StartQuest(QuestName);
        Poll(1, () =>
        {
            if (questManager.IsCompleted(QuestName))
                Complete();
        });
    }
}

/// <summary>Asks the player to open the page of the first quest in his journal.</summary>
public sealed class FindQuestTutorialStep : PolledStep
{
    private const float SkipInterval = 60;

    [Inject] private readonly IQuestView questView = null!;

    private float timer;
    private bool isListShown;

    public string HintKey { get; init; } = "";

    /// <inheritdoc cref="PanelStep.OpenedBy"/>
    public required IReadOnlyList<PanelOpener> OpenedBy { get; init; }

    public override void StartProcess()
    {
        (timer, isListShown) = (SkipInterval, false);
        Poll(0.25f, Look);
    }

    private void Look()
    {
        if (Question.IsActive())
            return;
        // The journal opens with the page of a quest, which the player has not chosen himself.
        if (questView.IsActive() && !isListShown)
            questView.OpenQuestListPanel();
        isListShown = questView.IsActive();
        if (questView.IsQuestInfoPanelActive())
        {
            Complete();
            return;
        }
        if (!questView.IsActive())
            PointBack(OpenedBy);
        else if (questView.GetSlots() is [var first, ..])
        {
            PointAt(first.SceneObject);
            Hint(HintKey);
        }
        else if (!UseSkip)
        {
            // The player has completed all quests already, together with a friend.
            Complete();
            return;
        }
        timer -= 0.25f;
        if (!UseSkip || timer > 0)
            return;
        timer = SkipInterval;
        OfferSkip();
    }
}

/// <summary>Waits until the player has closed the journal. Any tap closes it.</summary>
public sealed class CloseTrackingPanelStep : PolledStep
{
    private const float Period = 0.25f;

    [Inject] private readonly IQuestView questView = null!;

    public string HintKey { get; init; } = "";

    public override void StartProcess()
    {
        if (!questView.IsActive())
        {
            Complete();
            return;
        }
        Overlay.SetPointerArea(TutorialPointerType.CloseTrackingPanel);
        Hint(HintKey);
        Overlay.SetFullscreenTapArea();
        Overlay.SetCloseCallback(questView.Close);
        Poll(Period, () =>
        {
            if (!questView.IsActive())
                Complete();
        });
    }

    public override void StopProcess()
    {
        base.StopProcess();
        Overlay.ToggleDescription(false);
    }
}
