using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.YesNoView;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Base of steps that check the game periodically, point at elements, show texts, and offer to skip the tutorial.</summary>
public abstract class PolledStep : TutorialStep
{
    [Inject] protected readonly ITutorialManager Tutorial = null!;
    [Inject] protected readonly ITutorialView Overlay = null!;
    [Inject] protected readonly ILocalizationManager Localization = null!;
    [Inject] protected readonly IYesNoView Question = null!;

    private SlowUpdateProc? poll;

    /// <summary>Whether to ask players who seem lost if they want to skip the tutorial.</summary>
    public bool UseSkip { get; init; }

    /// <summary>Text key of the question whether to skip the tutorial.</summary>
    public string SkipLocalization { get; init; } = "TUTORIAL SKIP QUESTION";

    public override void PostInject() => StopPolling();

    public override void ProcessUpdate() => poll?.ProceedOnFixedUpdate();

    public override void StopProcess() => StopPolling();

    /// <summary>Calls a function in the next frame, and then once per period (in seconds). Replaces the previous function.</summary>
    protected void Poll(float period, Action look) => poll = new(() => look(), period);

    protected void StopPolling() => poll = null;

    protected void Complete()
    {
        StopPolling();
        Tutorial.NextScenarioStep();
    }

    protected void OfferSkip(Action? accepted = null, Action? refused = null) => Question.OpenWithStandardConfig(SkipLocalization, () =>
    {
        accepted?.Invoke();
        Tutorial.SkipGameTutorial();
    }, refused);

    /// <summary>Frames an element, unless it is framed already.</summary>
    protected void PointAt(SceneObject element, TutorialPointerType type = TutorialPointerType.Default)
    {
        if (Overlay.GetLastPointerType() != type || Overlay.GetLastTargetTransform() != element)
            Overlay.SetPointerArea(element.Rect(), type);
    }

    protected void PointAtNothing()
    {
        if (Overlay.GetLastPointerType() != TutorialPointerType.Empty)
            Overlay.SetPointerArea(TutorialPointerType.Empty);
    }

    /// <summary>
    /// Leads the player back to a place in the screens that he has left too early. Points at the first of these buttons that is visible,
    /// and says nothing while there is none.
    /// </summary>
    protected void PointBack(IEnumerable<PanelOpener> openers)
    {
        foreach (var opener in openers)
            if (Tutorial.FindAgent(opener.Agent) is { } button)
            {
                Overlay.Open();
                PointAt(button.RectTransform.SceneObject, TutorialPointerType.OpenCraftPanel);
                Hint(opener.Hint);
                return;
            }
        PointAtNothing();
        Overlay.ToggleDescription(false);
    }

    /// <summary>Shows a text, unless it is empty.</summary>
    /// <param name="pressed">The current key for the action, if it can change; otherwise null.</param>
    protected void Hint(string text, string? pressed = null)
    {
        if (text.Length == 0)
            return;
        Overlay.ToggleDescription(true);
        Overlay.SetAreaDescription(text, pressed);
    }
}
