using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// A character that all players of a room share. He goes through the stages of his life with whoever speaks to him; the host alone
/// moves him on and saves him, all others follow.
/// </summary>
public sealed class NPCController : Component, ISubBean, IPostInject, IStateStream
{
    private const float WalkingSpeed = 1.4f;

    /// <summary>Metres below the ground from which on he is brought back.</summary>
    private const float Lost = 10;

    /// <summary>Metres from the boundary post to whoever has just come.</summary>
    private const float PlaceAtPost = 2.6f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IDialogsManager dialogsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private IReadOnlyList<NPCState> npcStates = [];
    private NetworkObject networkObject = null!;
    private NPCTalk talk = null!;
    private NPCLines lines = null!;
    private NPCGifts gifts = null!;
    private AnalyticsCounter analyticsCounter = null!;
    private SlowUpdateProc groundCheckProc = null!;
    private int currentStateIdx;
    private bool actionInvoked;
    private bool isInitialized;

    /// <summary>Seconds since his workplace was seen last.</summary>
    private int missedFor;

    /// <summary>Where the host has him.</summary>
    private (Vector3 Place, Quaternion Turn)? told;

    /// <summary>Tag of his kind.</summary>
    public string NPCType { get; set; } = "";

    public NPCFigure Figure { get; set; } = null!;

    /// <summary>His own way to work, and to listen at work.</summary>
    public ClipSet? WorkClips { get; set; }

    /// <summary>What he does before he has a village.</summary>
    public ClipSet? CampClips { get; set; }

    /// <summary>Over his head when he has something to say.</summary>
    public WorldText? AttentionSign { get; set; }

    /// <summary>Seconds for which he is seen to go.</summary>
    public float GoAwayTime { get; set; } = 3;

    /// <summary>His id in the room.</summary>
    public int Guid { get; private set; }

    public string? WorkplaceGuid { get; private set; }

    /// <summary>Seconds until what he offers can be had again.</summary>
    public float ActionCD { get; private set; }

    public NPCWorldLayer WorldLayer { get; private set; } = NPCWorldLayer.Everywhere;

    /// <summary>He has gone to his workplace.</summary>
    public bool IsAtWork => isInitialized && State.DialogAction is not (NPCActions.MoveToVillage or NPCActions.MoveToWorkplace);

    /// <summary>Index of the stage of his life.</summary>
    public int CurrentState
    {
        get => currentStateIdx;
        private set
        {
            var next = isInitialized ? Math.Clamp(value, 0, npcStates.Count - 1) : value;
            if (next == currentStateIdx)
                return;
            currentStateIdx = next;
            if (!isInitialized)
                return;
            dialogsManager.CloseCurrentDialog();
            ShowState();
            SaveState();
        }
    }

    private NPCState State => npcStates[currentStateIdx];

    private bool IsHost => networkObject.IsMine;

    public void PostInject()
    {
        var info = databaseManager.GetInfo<NPCInfo>(NPCType) ?? throw new InvalidOperationException($"{NPCType} has no record.");
        npcStates = info.GetNPCStates();
        currentStateIdx = Math.Clamp(currentStateIdx, 0, npcStates.Count - 1);
        lines = context.InjectDependenciesTo(new NPCLines());
        gifts = context.InjectDependenciesTo(new NPCGifts());
        talk = context.InjectDependenciesTo(new NPCTalk(Figure, new()
        {
            OptionName = $"InteractMenu/{NPCType}/Speak",
            IsAvailable = true,
            InteractionType = InteractionType.Dialog,
            CustomIcon = info.GetInteractIcon() is { } icon ? Icons.Get(icon) : null,
            Callback = _ => StartDialog(),
        }, () => npcManager.AreNPCsLoaded() && Figure.IsShown && !actionInvoked && State.StateDialog != DialogName.None));
        analyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_NPC, [1, 2, 3],
            (type, name, stage) => analyticsManager.SendEvent(type, name, stage switch { 1 => "MEET", 2 => "INVITE", _ => "WORK" })));
        groundCheckProc = new(LookAround, 1);
        buildingManager.AddListener<OnBuildEvent>(OnBuild, EventContextType.Scene);
        npcManager.RegisterNPC(this);
        skillManager.RegisterNPC(this);
        isInitialized = true;
        ShowState();
        Figure.GoIdle();
    }

    public void WriteState(StateWriter state)
    {
        state.Write(currentStateIdx);
        state.Write(actionInvoked);
        state.Write(ActionCD);
        state.Write((byte)WorldLayer);
        state.Write(Transform.Position);
        state.Write(Transform.Rotation);
    }

    public void ReadState(StateReader state)
    {
        CurrentState = state.ReadInt();
        (actionInvoked, ActionCD, WorldLayer) = (state.ReadBool(), state.ReadFloat(), (NPCWorldLayer)state.ReadByte());
        told = (state.ReadVector(), state.ReadRotation());
    }

    /// <summary>Somebody has agreed to what he spoke of.</summary>
    [RemoteCall(SentBy.Anyone)]
    public void RPC_InvokeDialogAction(int invokedBy, CallInfo call)
    {
        // Everybody speaks for himself only.
        if (!isInitialized || invokedBy != call.Sender)
            return;
        var state = State;
        if (invokedBy == Engine.Rooms.LocalPlayer.ActorNumber)
            gifts.Give(state);
        if (IsHost && !actionInvoked && ActionCD <= 0 && lines.IsAvailable(state.DialogAction, NPCType))
            Act(state);
        if (state.DialogAction == NPCActions.Upgrade)
            skillManager.ApproveNPCLevelUp(NPCType);
    }

    /// <summary>Host only, before he is seen for the first time.</summary>
    internal void Begin(int stateIndex, NPCWorldLayer layer, string? workplaceGuid) =>
        (currentStateIdx, WorldLayer, WorkplaceGuid) = (stateIndex, layer, workplaceGuid);

    /// <summary>Host only: the time that was left when the world was saved.</summary>
    internal void Wait(float cooldown) => ActionCD = MathF.Max(0, cooldown);

    protected override void OnCreated()
    {
        networkObject = SceneObject.Get<NetworkObject>()!;
        Guid = networkObject.CreationData is [int guid, ..] ? guid : 0;
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other)
    {
        if (isInitialized)
            talk.OnTriggerStay(other);
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (isInitialized)
            talk.OnTriggerExit(other);
    }

    protected override void OnDisabled()
    {
        if (isInitialized)
            talk.Withdraw();
    }

    protected override void OnDestroyed()
    {
        if (!isInitialized)
            return;
        buildingManager.RemoveListener<OnBuildEvent>(OnBuild, EventContextType.Scene);
        npcManager.UnregisterNPC(this);
    }

    protected override void OnUpdate()
    {
        if (!isInitialized)
            return;
        if (IsHost && ActionCD > 0)
            ActionCD = MathF.Max(0, ActionCD - Engine.Clock.UnscaledDelta);
        if (!IsHost)
            Follow();
        talk.Update();
        groundCheckProc.ProceedOnFixedUpdate();
        Show(WorldLayer.IsSeenBy(playerManager.GetLocalPlayer()));
    }

    private void Follow()
    {
        if (told is not { } pose)
            return;
        var isNear = Vector3.Distance(pose.Place, Transform.Position) < 3;
        Transform.SetPose(isNear ? Maths.MoveTowards(Transform.Position, pose.Place, 1.3f * WalkingSpeed * Engine.Clock.Delta) : pose.Place,
            isNear ? Maths.RotateTowards(Transform.Rotation, pose.Turn, 240 * Engine.Clock.Delta) : pose.Turn);
    }

    private void StartDialog()
    {
        Count(1);
        talk.Begin(dialogs => lines.Speak(dialogs, NPCType, State, ActionCD, Agree));
    }

    private void Agree()
    {
        if (!actionInvoked && ActionCD <= 0)
            networkObject.Call(nameof(RPC_InvokeDialogAction), Receivers.All, Engine.Rooms.LocalPlayer.ActorNumber);
    }

    private void Act(NPCState state)
    {
        ActionCD = state.ActionCooldown;
        switch (state.DialogAction)
        {
            case NPCActions.SpawnNPC:
                gifts.Call(state, Transform, WorldLayer);
                break;
            case NPCActions.NextState:
                CurrentState++;
                break;
            case NPCActions.MoveToVillage:
                StartRoutine(Go(buildingManager.GetBoundaryPosts()[0].Transform.Position, MoveToVillage));
                break;
            case NPCActions.MoveToWorkplace:
                StartRoutine(Go(skillManager.GetSpecialBuildingPosition(NPCType).Place!.Position, MoveToWorkplace));
                break;
            case NPCActions.SwitchWorldLayer when WorldLayer != NPCWorldLayer.Everywhere:
                WorldLayer = WorldLayer == NPCWorldLayer.NavOnly ? NPCWorldLayer.YavOnly : NPCWorldLayer.NavOnly;
                break;
        }
        SaveState();
    }

    /// <summary>Sets out for a place. What follows is settled now, however the way ends.</summary>
    private IEnumerator Go(Vector3 target, Action arrive)
    {
        actionInvoked = true;
        var next = currentStateIdx + 1;
        for (var left = GoAwayTime; left > 0 && Maths.Flat(target - Transform.Position).Length() > 0.3f; left -= Engine.Clock.Delta)
        {
            var way = Maths.Normal(Maths.Flat(target - Transform.Position));
            var step = Transform.Position + way * WalkingSpeed * Engine.Clock.Delta;
            Transform.SetPose(terrainManager.TryGetPointOnTerrain(step, out var ground) ? ground : step,
                Maths.RotateTowards(Transform.Rotation, Maths.Look(way), 240 * Engine.Clock.Delta));
            yield return null;
        }
        arrive();
        actionInvoked = false;
        CurrentState = next;
    }

    /// <summary>Everybody has a side of the post of his own, and looks away from it.</summary>
    private void MoveToVillage()
    {
        WorkplaceGuid = null;
        if (buildingManager.GetBoundaryPosts() is not [var post, ..])
            return;
        Count(2);
        var turn = Maths.Yaw(StableHash.Of(NPCType) % 12 * 30);
        var place = post.Transform.Position + Vector3.Transform(Vector3.UnitZ * PlaceAtPost, turn);
        Transform.SetPose(terrainManager.TryGetPointOnTerrain(place, out var ground) ? ground : place, turn);
    }

    private void MoveToWorkplace()
    {
        var (place, guid) = skillManager.GetSpecialBuildingPosition(NPCType);
        WorkplaceGuid = guid;
        if (place is not null)
            Transform.SetPose(place.Position, place.Rotation);
        Count(3);
    }

    private void ShowState()
    {
        var isLast = currentStateIdx == npcStates.Count - 1;
        Figure.Clips = IsAtWork ? WorkClips : State.DialogAction == NPCActions.MoveToVillage ? CampClips : null;
        Figure.Stand(State.StateAnimation.Length > 0 ? State.StateAnimation
            : State.DialogAction == NPCActions.MoveToWorkplace ? "InVillage"
            : isLast ? "AtWork" : "Waiting");
        if (IsAtWork)
            skillManager.ActivateMainNPCBuilding(NPCType);
    }

    private void SaveState()
    {
        if (IsHost)
            npcManager.OnNPCStateChanged(Guid, currentStateIdx);
    }

    private void OnBuild(OnBuildEventParameters built)
    {
        if (!IsHost || actionInvoked)
            return;
        if (built is { Action: BuildAction.Created, BuildingName: BuildingType.BoundaryPost } && State.DialogAction == NPCActions.MoveToWorkplace)
            MoveToVillage();
        else if (built.Action != BuildAction.Destroyed)
            return;
        else if (buildingManager.GetBoundaryPosts().Count == 0)
            CurrentState = 0;
        SaveState();
    }

    /// <summary>Whose workplace is gone waits in the village for another.</summary>
    private void MissWorkplace()
    {
        if (!IsAtWork || FindStateWithAction(NPCActions.MoveToWorkplace) is not (>= 0 and var waits)
            || skillManager.GetSpecialBuildingPosition(NPCType).Guid == WorkplaceGuid)
            missedFor = 0;
        // After a start, buildings come a moment later than he does.
        else if (++missedFor > 2)
        {
            MoveToVillage();
            CurrentState = waits;
        }
    }

    private int FindStateWithAction(NPCActions action)
    {
        for (var i = 0; i < npcStates.Count; i++)
            if (npcStates[i].DialogAction == action)
                return i;
        return -1;
    }

    /// <summary>Once a second.</summary>
    private void LookAround()
    {
        if (AttentionSign is not null)
            ShowAttention(AttentionSign);
        if (IsAtWork)
            skillManager.ActivateMainNPCBuilding(NPCType);
        if (IsHost)
            MissWorkplace();
        if (!IsHost || !terrainManager.IsMainTile(Transform.Position) || !terrainManager.TryGetPointOnTerrain(Transform.Position, out var ground)
            || Transform.Position.Y > ground.Y - Lost)
            return;
        if (IsAtWork && skillManager.GetSpecialBuildingPosition(NPCType).Place is { } place)
            Transform.SetPose(place.Position, place.Rotation);
        else
            Transform.Position = ground;
        SaveState();
    }

    private void ShowAttention(WorldText sign)
    {
        var action = State.DialogAction;
        var isLost = skillManager.IsNPCLevelLost(NPCType) && action == NPCActions.Upgrade;
        sign.Text = Figure.IsShown && !talk.IsRunning && !actionInvoked && (isLost
            || action is NPCActions.MoveToVillage or NPCActions.MoveToWorkplace or NPCActions.Upgrade && lines.IsAvailable(action, NPCType)) ? "!" : "";
        sign.Colour = isLost ? Dyes.LightRed : Dyes.Honey;
    }

    private void Show(bool isSeen)
    {
        if (Figure.IsShown == isSeen)
            return;
        Figure.IsShown = isSeen;
        foreach (var collider in SceneObject.AllBelow<Collider>())
            collider.Enabled = isSeen;
        if (!isSeen)
            talk.Withdraw();
    }

    private void Count(int stage) => analyticsCounter.Event(NPCType[(NPCType.IndexOf('/') + 1)..].ToUpperInvariant(), stage, EventProcessType.Max);
}
