using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CanvasManager;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>
/// Shows what a lesson asks of the player: describes it, points at the control that he has to use, and hides those that would mislead him.
/// </summary>
internal sealed class LessonHint : ISubBean
{
    [Inject] private readonly ITutorialView tutorialView = null!;
    [Inject] private readonly ICanvasManager canvasManager = null!;

    private readonly Dictionary<string, List<BaseTutorialAgent>> agents = [];
    private readonly List<TutorialUiElement> uiElements = [];
    private BaseTutorialAgent? expectedAgent;

    /// <summary>Whether the overlay points at the expected agent.</summary>
    private bool isPointing;

    /// <summary>The current lesson, or null.</summary>
    public TutorialScenarioElement? Lesson { get; private set; }

    public void Add(TutorialUiElement uiElement) => uiElements.Add(uiElement);

    public void Add(BaseTutorialAgent agent)
    {
        if (!agents.TryGetValue(agent.AgentKey, out var list))
            agents.Add(agent.AgentKey, list = []);
        list.Add(agent);
    }

    public bool Remove(BaseTutorialAgent agent)
    {
        if (!agents.TryGetValue(agent.AgentKey, out var list))
            return false;
        list.Remove(agent);
        if (list.Count == 0)
            agents.Remove(agent.AgentKey);
        return true;
    }

    /// <summary>Returns all agents with a key, also those that are not on the screen.</summary>
    public IReadOnlyList<BaseTutorialAgent> AgentsOf(string key) => agents.GetValueOrDefault(key) ?? [];

    public void Begin(TutorialScenarioElement lesson)
    {
        Lesson = lesson;
        ShowUiElements(lesson, false);
        tutorialView.SetPointerArea(lesson.PointerType);
        tutorialView.Open();
        Describe(lesson);
    }

    /// <summary>Begins to wait for the control that the player has to use, if the lesson has one.</summary>
    public void ExpectAgent()
    {
        isPointing = false;
        if (Lesson!.UIElementKey == TutorialScenarioElement.NoAgent
            || AgentsOf(Lesson.UIElementKey).FirstOrDefault(agent => agent.IsAlive()) is not { } expected)
            return;
        expected.ActivateAgent();
        expectedAgent = expected;
        if (expected.IsAgentActive())
            PointAt(expected);
    }

    /// <summary>Called when the player has used a control. Returns whether the lesson has waited for that.</summary>
    public bool Accept(BaseTutorialAgent agent)
    {
        if (agent != expectedAgent)
            return false;
        expectedAgent = null;
        return true;
    }

    public void OnFocus(BaseTutorialAgent agent)
    {
        if (agent == expectedAgent && !isPointing)
            PointAt(agent);
    }

    public void OnFocusLost(BaseTutorialAgent agent)
    {
        if (agent != expectedAgent || !isPointing)
            return;
        tutorialView.Close();
        isPointing = false;
    }

    /// <summary>Called once a frame.</summary>
    public void Update() => expectedAgent?.UpdateProcess();

    /// <summary>Ends the lesson and returns it; null if there was none.</summary>
    public TutorialScenarioElement? End()
    {
        expectedAgent?.DisableAgent();
        expectedAgent = null;
        var ended = Lesson;
        Lesson = null;
        if (ended is not null)
            ShowUiElements(ended, true);
        return ended;
    }

    private void PointAt(BaseTutorialAgent agent)
    {
        canvasManager.ResetAllActiveInputCallers();
        tutorialView.Open();
        tutorialView.SetPointerArea(agent.RectTransform, Lesson!.PointerType);
        Describe(Lesson);
        isPointing = true;
    }

    private void Describe(TutorialScenarioElement lesson)
    {
        tutorialView.ToggleDescription(lesson.DescriptionKey.Length > 0);
        if (lesson.DescriptionKey.Length > 0)
            tutorialView.SetAreaDescription(lesson.DescriptionKey);
    }

    private void ShowUiElements(TutorialScenarioElement lesson, bool status)
    {
        foreach (var uiElement in uiElements)
            if (lesson.DeactiveUiElements.Contains(uiElement.UiType))
                uiElement.SetActive(status);
    }
}
