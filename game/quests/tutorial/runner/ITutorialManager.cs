using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Guides a new player through his first game, one lesson at a time.</summary>
public interface ITutorialManager : IBean, IEventController<TutorialScenarioEndEvent, TutorialEventParametrs>
{
    void TutorialAgentResolved(BaseTutorialAgent agent);

    bool TutorialAgentRemove(BaseTutorialAgent agent);

    /// <summary>Called when the player has done what an agent waits for.</summary>
    void TutorialAgentProcessed(BaseTutorialAgent agent);

    /// <summary>Ends the lesson that waits for a quest. If the current lesson waits for something else, skips the whole tutorial.</summary>
    void ReleaseFromQuest(string scenarioElementIdentificator);

    /// <summary>Called when the screen of an agent gets the focus.</summary>
    void TutorialAgentFocus(BaseTutorialAgent agent);

    void TutorialAgentFocusLost(BaseTutorialAgent agent);

    /// <summary>Skips the tutorial of the first game, and marks it as passed.</summary>
    void SkipGameTutorial();

    void RunCustomScenario(ScenarioType scenarioType);

    bool IsAgentPresentInTutorial(string agentKey);

    /// <summary>Returns the agent with this key whose control is visible, or null.</summary>
    BaseTutorialAgent? FindAgent(string agentKey);

    bool IsTutorialActive();

    void RegisterElement(TutorialUiElement tutorialUiElement);

    /// <summary>Goes on to the next lesson. Steps call this when they are done.</summary>
    void NextScenarioStep();

    /// <summary>
    /// Goes back to the lesson in <see cref="TutorialScenarioElement.BackTo"/>, because the player has lost or left what the current one
    /// needs.
    /// </summary>
    void GoBack();

    void RegisterBed(BedController bedController);

    void UnregisterBed(BedController bedController);

    /// <summary>The beds that exist now. This is the original list, not a copy.</summary>
    List<BedController> GetBedsList();

    /// <summary>Sets the only character who offers to talk. Empty lets all of them offer it.</summary>
    void SetTargetNpcName(string npcName);

    string GetTargetNpcName();

    /// <summary>Whether the current lesson lets the player build at the place of the preview.</summary>
    bool CanBuild();

    /// <summary>Sends a value about the tutorial to analytics. Each value is sent only once per player.</summary>
    void SendAnalyticsEvent(AnalyticsEventType type, string eventValue);
}
