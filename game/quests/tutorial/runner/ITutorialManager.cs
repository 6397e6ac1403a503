using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Leads a new player through the first game, one lesson at a time.</summary>
public interface ITutorialManager : IBean, IEventController<TutorialScenarioEndEvent, TutorialEventParametrs>
{
    void TutorialAgentResolved(BaseTutorialAgent agent);

    bool TutorialAgentRemove(BaseTutorialAgent agent);

    /// <summary>The player has done what the agent waits for.</summary>
    void TutorialAgentProcessed(BaseTutorialAgent agent);

    /// <summary>A quest has done what an element waits for. Any other element ends the lessons of the first game.</summary>
    void ReleaseFromQuest(string scenarioElementIdentificator);

    /// <summary>The agent's screen can be used now.</summary>
    void TutorialAgentFocus(BaseTutorialAgent agent);

    void TutorialAgentFocusLost(BaseTutorialAgent agent);

    /// <summary>Ends the lessons of the first game as passed.</summary>
    void SkipGameTutorial();

    void RunCustomScenario(ScenarioType scenarioType);

    bool IsAgentPresentInTutorial(string agentKey);

    /// <summary>The agent with that key on a control that is shown now.</summary>
    BaseTutorialAgent? FindAgent(string agentKey);

    bool IsTutorialActive();

    void RegisterElement(TutorialUiElement tutorialUiElement);

    /// <summary>Goes on to the next element. Steps end themselves with it.</summary>
    void NextScenarioStep();

    /// <summary>Goes back to the last element of that name: the player has left what it led to.</summary>
    void ReturnToStep(string tutorialStepKey);

    void RegisterBed(BedController bedController);

    void UnregisterBed(BedController bedController);

    /// <summary>The beds that are there now; the list itself.</summary>
    List<BedController> GetBedsList();

    /// <summary>While a name is set, nobody else offers to talk.</summary>
    void SetTargetNpcName(string npcName);

    string GetTargetNpcName();

    /// <summary>Whether the lesson lets the player build where the preview stands.</summary>
    bool CanBuild();

    /// <summary>Sends a value of the lessons, each once in a player's life.</summary>
    void SendAnalyticsEvent(AnalyticsEventType type, string eventValue);
}
