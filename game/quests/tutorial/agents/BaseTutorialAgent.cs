using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.PanelManager.UI;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>
/// Stands on a control that a lesson can wait for. The overlay points at it while its screen has the focus, and the lesson ends
/// when the player has done there what he should.
/// </summary>
public abstract class BaseTutorialAgent : Component, IPostResolved, IBean, IFocusHandler
{
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    private bool inFocus;

    /// <summary>One of <see cref="SelectiveStrings.TutorialUIElementName"/>.</summary>
    public string AgentKey { get; set; } = TutorialScenarioElement.NoAgent;

    /// <summary>The lesson waits for it.</summary>
    public new bool IsActive { get; private set; }

    /// <summary>What the overlay points at.</summary>
    public virtual RectTransform RectTransform => this.Rect();

    public void PostResolved() => tutorialManager.TutorialAgentResolved(this);

    public bool IsAgentActive() => IsActive && SceneObject.Active;

    public virtual void ActivateAgent() => IsActive = true;

    public virtual void DisableAgent() => IsActive = false;

    /// <summary>Called in each frame while the lesson waits for it.</summary>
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

    /// <summary>The player has done it. The next lesson may wait for the same agent, so this one lets go of it first.</summary>
    protected void AgentProcessed()
    {
        if (!IsActive)
            return;
        DisableAgent();
        tutorialManager.TutorialAgentProcessed(this);
    }

    protected override void OnEnabled()
    {
        // Screens are told of their focus before they are shown.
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

/// <summary>Something to point at that only a step can end.</summary>
public sealed class SimpleHintTutorialAgent : BaseTutorialAgent;
