using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Dialogs;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Waits until the conversation is over.</summary>
public sealed class CloseDialogTutorialStep : PolledStep
{
    [Inject] private readonly IDialogsView dialogsView = null!;

    public override void StartProcess() => Poll(1, () =>
    {
        if (!dialogsView.IsActive())
            Complete();
    });
}

/// <summary>Leads the player through a conversation by pointing at the first answer. Goes back if he leaves with the back key.</summary>
public sealed class WaitTutorialViewStep : PolledStep
{
    private const float UpdateInterval = 0.5f;

    [Inject] private readonly IDialogsView dialogsView = null!;

    public TutorialPointerType PointerType { get; init; } = TutorialPointerType.ForDialog;

    public string HintKey { get; init; } = "";

    public override void StartProcess()
    {
        PointAtNothing();
        Poll(UpdateInterval, Guide);
    }

    private void Guide()
    {
        if (!dialogsView.IsActive())
        {
            if (dialogsView.IsBrokenOff)
                Tutorial.GoBack();
            else
                Complete();
            return;
        }
        if (dialogsView.GetButtons() is [var answer, ..] && answer.Active)
        {
            PointAt(answer, PointerType);
            Hint(HintKey);
            return;
        }
        PointAtNothing();
        Overlay.ToggleDescription(false);
    }
}
