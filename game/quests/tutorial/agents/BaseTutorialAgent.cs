using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>
/// A control that a tutorial lesson waits for. While its screen has the focus, the overlay points at the control. The lesson ends when the
/// player has used it as asked.
/// </summary>
public abstract class BaseTutorialAgent : Component, IPostResolved, IBean, IFocusHandler
{
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    private bool inFocus;

    /// <summary>One of <see cref="SelectiveStrings.TutorialUIElementName"/>.</summary>
    [SelectiveString("TutorialUIElements")]
    public string AgentKey { get; set; } = TutorialScenarioElement.NoAgent;

    /// <summary>Whether the current lesson waits for this agent.</summary>
    public new bool IsActive { get; private set; }

    /// <summary>The element that the overlay points at.</summary>
    public virtual RectTransform RectTransform => this.Rect();

    public void PostResolved() => tutorialManager.TutorialAgentResolved(this);

    public bool IsAgentActive() => IsActive && SceneObject.Active;

    public virtual void ActivateAgent() => IsActive = true;

    public virtual void DisableAgent() => IsActive = false;

    /// <summary>Called every frame while the lesson waits for this agent.</summary>
    public virtual void UpdateProcess() { }

    public void OnFocus()
    {
        inFocus = true;
        if (this.IsAlive() && IsAgentActive())
            tutorialManager.TutorialAgentFocus(this);
    }

    public void OnFocusLost()
    {
        inFocus = false;
        if (IsActive)
            tutorialManager.TutorialAgentFocusLost(this);
    }

    /// <summary>
    /// Ends the lesson, because the player has done what the agent waits for. Disables the agent first, as the next lesson may wait for it,
    /// too.
    /// </summary>
    protected void AgentProcessed()
    {
        if (!IsActive)
            return;
        DisableAgent();
        tutorialManager.TutorialAgentProcessed(this);
    }

    protected override void OnEnabled()
    {
        // Screens get the focus before they are shown.
        if (inFocus && IsAgentActive())
            tutorialManager.TutorialAgentFocus(this);
    }

    protected override void OnDisabled()
    {
        if (IsActive)
            tutorialManager.TutorialAgentFocusLost(this);
    }

    protected override void OnDestroyed() => tutorialManager?.TutorialAgentRemove(this);
}

/// <summary>An agent that the overlay only points at. A step has to end its lesson.</summary>
public sealed class SimpleHintTutorialAgent : BaseTutorialAgent;
