using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>
/// Keeps all players of a room at the same state of the story. The room holds the tag of the state. A host continues from the last state
/// that he has saved.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IRoomPropertiesManager), typeof(INPCManager), typeof(ILoadSceneManager), typeof(IEventMobManager),
    typeof(IPlayersIdManager))]
public sealed class MainQuestManager : Component, IMainQuestManager, IRoomEventTarget
{
    public const string CurrentStateKey = "MainQuestStateKey";
    private const string BeatenKey = "VizuvBeaten";

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private EventController<MainQuestEvent, MainQuestEventParameters>? eventController;
    private MainQuestStateHandlerBase? currentStateHandler;
    private string? currentQuestState;
    private StoryPlace? temple;
    private StoryPlace? veles;
    private StoryPlace? vizuvChair;

    [SelectiveString(nameof(SelectiveStringTagsContainer.MainQuestState))]
    public string StartState { get; set; } = "";

    /// <summary>Place of the temple. Only x and z count, here and for the other places.</summary>
    public Vector3 ImpTemplePosition { get; set; }

    public Vector3 VelesPosition { get; set; }

    public Vector3 VizuvChairPosition { get; set; }

    public void PostResolved()
    {
        // Must come first: in an offline game, the room answers while the state is being written.
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(
            told => Receive(told.properties.GetValueOrDefault(CurrentStateKey)), EventContextType.Scene);
        Engine.Rooms.AddTarget(this);
        if (Engine.Rooms.IsMaster)
            SetState(preferenceManager.LoadValue(CurrentStateKey, StartState) is { } saved && Known(saved) ? saved : StartState);
        else
            Receive(roomPropertiesManager.GetProperty<string>(CurrentStateKey));
    }

    public void AddListener<TA>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TA : MainQuestEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<MainQuestEventParameters> action, EventContextType eventContextType) where TR : MainQuestEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public MainQuestPanelData GetCurrentPanelData() =>
        currentStateHandler is { } state && !(state.Info.IsLast && IsVizuvBeaten()) ? state.GetPanelData() : default;

    public void OnVizuvBeaten()
    {
        preferenceManager.SaveValue(BeatenKey, true);
        // A crash must not take the victory, as the items for calling Vizuv are already saved as spent.
        preferenceManager.SaveSoon();
        eventController!.RaiseEvent<MainQuestEvent>(default);
    }

    public bool IsVizuvBeaten() => preferenceManager.LoadValue(BeatenKey, false);

    public void MarkQuestStateCompleted(string state)
    {
        if (state == currentQuestState && currentStateHandler is { } current)
            SetState(current.Info.NextState);
    }

    public int GetProgress(string state)
    {
        var states = databaseManager.GetAllInfoByType<MainQuestStateInfo>().ConvertAll(info => info.MainQuestState);
        return states.IndexOf(currentQuestState ?? StartState).CompareTo(states.IndexOf(state));
    }

    public bool WaitsFor(string state) => state == currentQuestState && currentStateHandler is { Info.IsLast: false };

    public void SetState(string state)
    {
        if (state.Length == 0)
            return;
        if (Engine.Rooms.MayWrite(CurrentStateKey))
            roomPropertiesManager.SetProperty(CurrentStateKey, state, safe: false);
        else if (Engine.Rooms.Master is { } host)
            Engine.Rooms.RaiseTo(NetworkEventCodes.StoryStep, new[] { currentQuestState, state }, host.ActorNumber);
    }

    /// <summary>
    /// Handles a guest who has completed a state. The host accepts only steps from the current state to one that can follow it.
    /// </summary>
    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code == NetworkEventCodes.StoryStep && Engine.Rooms.IsMaster && raised.Content is string?[] { Length: 2 } step
            && step[0] == currentQuestState && step[1] is { } next && currentStateHandler?.Info.LeadsTo(next) == true)
            SetState(next);
    }

    public Vector3 GetTemplePosition() => (temple ??= new(ImpTemplePosition, terrainManager)).Position;

    public Vector3 GetVelesPosition() => (veles ??= new(VelesPosition, terrainManager)).Position;

    public Vector3 GetVizuvChairPosition() => (vizuvChair ??= new(VizuvChairPosition, terrainManager)).Position;

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    protected override void OnUpdate() => currentStateHandler?.PerformUpdate();

    private bool Known(string state) => databaseManager.IsInfoType(state, typeof(MainQuestStateInfo));

    private void Receive(object? value)
    {
        if (value is not string { Length: > 0 } state || state == currentQuestState)
            return;
        if (!Known(state))
        {
            Engine.Log.Info($"The story step '{state}' is unknown in this version and is ignored.");
            return;
        }
        currentQuestState = state;
        Switch(databaseManager.GetInfo<MainQuestStateInfo>(state)!);
        eventController!.RaiseEvent<MainQuestEvent>(default);
    }

    private void Switch(MainQuestStateInfo info)
    {
        // A player who visits a world where the story is less advanced keeps his own progress.
        if (info.SaveState && (Engine.Rooms.IsMaster || GetProgress(preferenceManager.LoadValue(CurrentStateKey, StartState)) > 0))
            preferenceManager.SaveValue(CurrentStateKey, info.MainQuestState);
        var next = context.InjectDependenciesTo(info.GetStateHandler());
        currentStateHandler?.ExitState();
        currentStateHandler = next;
        next.EnterState();
    }
}
