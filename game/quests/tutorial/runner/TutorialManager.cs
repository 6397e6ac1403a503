using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>
/// Runs the tutorial of the current scene. The progress in the first game is saved, so that the player can continue later.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IPreferenceManager), typeof(IPoolManager))]
public sealed class TutorialManager : Component, ITutorialManager, IPostResolved
{
    public const string PassedKey = "GameTutorialIsPassed";
    public const string CurrentStepKey = "GameTutorialCurrentStep";

    private const float MinIdleTimeInGameTutorial = 60;
    private const float LoadingCheckPeriod = 0.1f;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ITutorialView tutorialView = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ICanvasManager canvasManager = null!;
    [Inject] private readonly IMapView mapView = null!;
    [Inject] private readonly ILoadingUIController loading = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly ISleepView sleepView = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly LessonHint hint = new();
    private readonly List<BedController> beds = [];
    private readonly List<SceneObject> scenarioPrefabs = [];

    private EventController<TutorialScenarioEndEvent, TutorialEventParametrs> eventController = null!;
    private SentLessons sentLessons = null!;
    private SlowUpdateProc? waitLoadingUpdate;
    private Scenario? currentScenario;
    private int currentIndexInScenario = -1;
    private int resumeAt = -1;
    private TutorialStep? currentStep;
    private bool isTutorialActive;
    private double lastStepTime;
    private string targetNpcName = "";

    public IReadOnlyList<TutorialScenario> Scenarios { get; set; } = [];

    public IReadOnlyList<CustomScenario> CustomScenarios { get; set; } = [];

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        sentLessons = new(preferenceManager, analyticsManager);
        SceneContext.Instance.InjectDependenciesTo(hint);
        // Guests are in another player's world. They get the tutorial in the first world of their own.
        isTutorialActive = Engine.Rooms.IsMaster && !preferenceManager.LoadValue(PassedKey, false);
        if (!isTutorialActive)
            return;
        resumeAt = preferenceManager.LoadValue(CurrentStepKey, -1);
        loadSceneManager.AddListener<LoadSceneEvent>(ChooseScenario, EventContextType.Scene);
    }

    public void TutorialAgentResolved(BaseTutorialAgent agent) => hint.Add(agent);

    public bool TutorialAgentRemove(BaseTutorialAgent agent) => hint.Remove(agent);

    public void TutorialAgentProcessed(BaseTutorialAgent agent)
    {
        if (!hint.Accept(agent))
            return;
        if (hint.Lesson is { WaitReleaseFromQuestIdentificator: not ScenarioElementName.None })
        {
            tutorialView.ToggleDescription(false);
            return;
        }
        tutorialView.Close();
        NextScenarioStep();
    }

    public void ReleaseFromQuest(string scenarioElementIdentificator)
    {
        if (hint.Lesson is not { } lesson || scenarioElementIdentificator == ScenarioElementName.None)
            return;
        if (lesson.WaitReleaseFromQuestIdentificator != scenarioElementIdentificator)
        {
            SkipGameTutorial();
            return;
        }
        tutorialView.Close();
        NextScenarioStep();
    }

    public void TutorialAgentFocus(BaseTutorialAgent agent)
    {
        if (isTutorialActive)
            hint.OnFocus(agent);
    }

    public void TutorialAgentFocusLost(BaseTutorialAgent agent)
    {
        if (isTutorialActive)
            hint.OnFocusLost(agent);
    }

    public void SkipGameTutorial()
    {
        if (currentScenario is not { IsGameTutorial: true })
            return;
        Finish(isPassed: true);
        if (!mapView.IsActive())
            return;
        mapView.Close();
        canvasManager.OpenSceneView();
    }

    public void RunCustomScenario(ScenarioType scenarioType)
    {
        if (CustomScenarios.FirstOrDefault(scenario => scenario.CustomScenarioType == scenarioType) is not { } wanted)
            return;
        if (currentScenario is not null)
            Finish(isPassed: currentScenario.IsGameTutorial);
        Begin(wanted);
        NextScenarioStep();
    }

    public bool IsAgentPresentInTutorial(string agentKey) => hint.AgentsOf(agentKey).Count > 0;

    public BaseTutorialAgent? FindAgent(string agentKey) =>
        hint.AgentsOf(agentKey).FirstOrDefault(agent => agent.IsAlive() && agent.SceneObject.Active);

    public bool IsTutorialActive() => isTutorialActive;

    public void RegisterElement(TutorialUiElement tutorialUiElement) => hint.Add(tutorialUiElement);

    public void RegisterBed(BedController bedController)
    {
        if (!beds.Contains(bedController))
            beds.Add(bedController);
    }

    public void UnregisterBed(BedController bedController) => beds.Remove(bedController);

    public List<BedController> GetBedsList() => beds;

    public void SetTargetNpcName(string npcName) => targetNpcName = npcName;

    public string GetTargetNpcName() => targetNpcName;

    public bool CanBuild() => currentStep is not ICanBuildTutorialStep step || step.CanBuildInPoint();

    public void SendAnalyticsEvent(AnalyticsEventType type, string eventValue) => sentLessons.Send(type, eventValue);

    public void NextScenarioStep()
    {
        if (currentScenario is null)
            return;
        StopStep();
        if (resumeAt >= 1)
            (currentIndexInScenario, resumeAt) = (resumeAt, -1);
        else
            GoOn(currentScenario);
        if (currentIndexInScenario >= currentScenario.ScenarioElements.Count)
            Finish(isPassed: currentScenario.IsGameTutorial);
        else
            StartElement(currentScenario.ScenarioElements[currentIndexInScenario]);
    }

    public void GoBack()
    {
        var earlier = currentScenario!.ScenarioElements.Take(currentIndexInScenario).ToList();
        resumeAt = earlier.FindLastIndex(element => element.TutorialStepKey == hint.Lesson!.BackTo);
        NextScenarioStep();
    }

    public void AddListener<TA>(Action<TutorialEventParametrs> action, EventContextType eventContextType)
        where TA : TutorialScenarioEndEvent => eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TutorialEventParametrs> action, EventContextType eventContextType)
        where TR : TutorialScenarioEndEvent => eventController.RemoveListener<TR>(action, eventContextType);

    protected override void OnUpdate()
    {
        if (!isTutorialActive)
            return;
        waitLoadingUpdate?.ProceedOnFixedUpdate();
        if (currentScenario is null)
            return;
        if (currentScenario is { IsGameTutorial: true, CanSkippedAfterTime: true }
            && Engine.Clock.UnscaledTime - lastStepTime > MinIdleTimeInGameTutorial)
            tutorialView.Open();
        if (hint.Lesson is { } lesson && IsNeedless(lesson))
            NextScenarioStep();
        currentStep?.ProcessUpdate();
        hint.Update();
    }

    protected override void OnDestroyed()
    {
        currentStep?.StopProcess();
        currentStep = null;
    }

    private void ChooseScenario(SceneEventParametrs loaded)
    {
        if (Scenarios.FirstOrDefault(scenario => scenario.ScenarioScene == loaded.Info.SceneName) is not { } scenario)
        {
            isTutorialActive = false;
            return;
        }
        Begin(scenario);
        waitLoadingUpdate = new(StartWhenLoaded, LoadingCheckPeriod);
    }

    private void Begin(Scenario scenario)
    {
        (currentScenario, currentIndexInScenario, isTutorialActive, lastStepTime) = (scenario, -1, true, Engine.Clock.UnscaledTime);
        tutorialView.ToggleGameTutorialSkipButton(scenario.IsGameTutorial);
        foreach (var thing in scenario.ScenarioPrefabs)
        {
            var placed = thing.OnPlayerPos
                ? poolManager.GetFromPool(thing.Prefab, playerManager.GetLocalPlayerPosition(), Quaternion.Identity)
                : poolManager.GetFromPool(thing.Prefab, thing.Position, Maths.Euler(thing.Rotation));
            scenarioPrefabs.Add(placed);
        }
    }

    /// <summary>Starts the lessons once the loading screen is closed and the player exists.</summary>
    private void StartWhenLoaded()
    {
        if (loading.IsOpen() || playerManager.GetLocalPlayer() is null)
            return;
        waitLoadingUpdate = null;
        NextScenarioStep();
    }

    private void StopStep()
    {
        var step = currentStep;
        currentStep = null;
        step?.StopProcess();
        if (hint.End() is { } ended)
            sentLessons.Send(ended.EndStepAnalyticsEvent, ended.EndStepAnalyticsValue);
    }

    private void GoOn(Scenario scenario)
    {
        var elements = scenario.ScenarioElements;
        do
            currentIndexInScenario++;
        while (currentIndexInScenario < elements.Count && IsNeedless(elements[currentIndexInScenario]));
        if (currentIndexInScenario >= 1
            && currentIndexInScenario < elements.Count
            && scenario.IsGameTutorial
            && !elements[currentIndexInScenario].DontSaveStep)
            preferenceManager.SaveValue(CurrentStepKey, currentIndexInScenario);
    }

    private bool IsNeedless(TutorialScenarioElement element) =>
        element.SkipStep || (element.BuildingType.Length > 0 && buildingManager.HasBuilding(element.BuildingType));

    private void StartElement(TutorialScenarioElement element)
    {
        currentStep = element.Step;
        sentLessons.Send(element.StartStepAnalyticsEvent, element.StartStepAnalyticsValue);
        hint.Begin(element);
        if (element.Step is { } step)
        {
            SceneContext.Instance.InjectDependenciesTo(step);
            step.StartProcess();
            // A step that has nothing to wait for has started the next lesson already.
            if (hint.Lesson != element)
                return;
        }
        lastStepTime = Engine.Clock.UnscaledTime;
        hint.ExpectAgent();
    }

    private void Finish(bool isPassed)
    {
        StopStep();
        if (playerManager.GetLocalPlayer() is { } player)
        {
            player.SetFreezeHP(false);
            player.SetFreezeStamina(false);
        }
        (isTutorialActive, currentScenario, currentIndexInScenario, targetNpcName, waitLoadingUpdate) = (false, null, -1, "", null);
        if (isPassed)
        {
            preferenceManager.SaveValue(PassedKey, true);
            preferenceManager.SaveSoon();
            if (sleepManager.IsNavWalking())
                sleepView.SetPanels();
        }
        foreach (var placed in scenarioPrefabs)
            poolManager.ReturnToPool(placed);
        scenarioPrefabs.Clear();
        tutorialView.ToggleGameTutorialSkipButton(false);
        tutorialView.Close();
        eventController.RaiseEvent<TutorialScenarioEndEvent>(default);
    }
}
