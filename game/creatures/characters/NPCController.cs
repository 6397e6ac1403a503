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
    /// <summary>Metres below the ground from which on he is brought back.</summary>
    private const float Lost = 10;

    /// <summary>Seconds in which a saved world may bring the buildings among which he lives.</summary>
    private const int LongestStart = 60;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IDialogsManager dialogsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private IReadOnlyList<NPCState> npcStates = [];
    private NetworkObject networkObject = null!;
    private NPCTalk talk = null!;
    private NPCLines lines = null!;
    private NPCGifts gifts = null!;
    private NPCHome home = null!;
    private AnalyticsCounter analyticsCounter = null!;
    private SlowUpdateProc groundCheckProc = null!;
    private int currentStateIdx;
    private bool actionInvoked;
    private bool isInitialized;
    private bool isSpokenTo;

    /// <summary>Seconds since his village and his workplace were seen last.</summary>
    private int missedFor;

    /// <summary>They have been there since he came.</summary>
    private bool hasHome;

    /// <summary>Where the host has him.</summary>
    private (Vector3 Place, Quaternion Turn)? told;

    /// <summary>Tag of his kind.</summary>
    public string NPCType { get; set; } = "";

    public NPCFigure Figure { get; set; } = null!;

    /// <summary>His own way to work, and to listen at work.</summary>
    public ClipSet? WorkClips { get; set; }

    /// <summary>What he does before he has a village.</summary>
    public ClipSet? CampClips { get; set; }

    /// <summary>How he waits in the village for work.</summary>
    public ClipSet? WaitingClips { get; set; }

    /// <summary>Over his head when he has something to say.</summary>
    public WorldText? AttentionSign { get; set; }

    /// <summary>Seconds for which he looks for a way round something. After that he goes unseen.</summary>
    public float GoAwayTime { get; set; } = 3;

    /// <summary>Height of the world below which the ground is too wet for him.</summary>
    public float Lowest { get; set; } = float.MinValue;

    /// <summary>His id in the room.</summary>
    public int Guid { get; private set; }

    public string? WorkplaceGuid { get; private set; }

    /// <summary>Seconds until what he offers can be had again.</summary>
    public float ActionCD { get; private set; }

    public NPCWorldLayer WorldLayer { get; private set; } = NPCWorldLayer.Everywhere;

    /// <summary>He has gone to his workplace.</summary>
    public bool IsAtWork => isInitialized && State.DialogAction is not (NPCActions.MoveToVillage or NPCActions.MoveToWorkplace);

    /// <summary>He has agreed to come to the village.</summary>
    public bool IsInvited => isInitialized && (actionInvoked || currentStateIdx > 0);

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

    /// <summary>Where he is on his way to, or is already.</summary>
    private int NextState => Math.Min(actionInvoked ? currentStateIdx + 1 : currentStateIdx, npcStates.Count - 1);

    private bool IsHost => networkObject.IsMine;

    public void PostInject()
    {
        var info = databaseManager.GetInfo<NPCInfo>(NPCType) ?? throw new InvalidOperationException($"{NPCType} has no record.");
        npcStates = info.GetNPCStates();
        currentStateIdx = Math.Clamp(currentStateIdx, 0, npcStates.Count - 1);
        lines = context.InjectDependenciesTo(new NPCLines());
        gifts = context.InjectDependenciesTo(new NPCGifts());
        home = context.InjectDependenciesTo(new NPCHome(Figure, NPCType, GoAwayTime, Lowest));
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
        state.Write(Figure.IsLeaving);
        state.Write((byte)WorldLayer);
        state.Write(Transform.Position);
        state.Write(Transform.Rotation);
    }

    public void ReadState(StateReader state)
    {
        CurrentState = state.ReadInt();
        (actionInvoked, ActionCD, Figure.IsLeaving) = (state.ReadBool(), state.ReadFloat(), state.ReadBool());
        WorldLayer = (NPCWorldLayer)state.ReadByte();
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

    /// <summary>A friend begins or ends to speak with him.</summary>
    [RemoteCall(SentBy.Anyone)]
    public void RPC_Speak(bool begins, CallInfo call)
    {
        if (!isInitialized)
            return;
        var friend = playersIdManager.GetAllPlayerInstances().FirstOrDefault(player => player.NetworkObject.Controller?.ActorNumber == call.Sender);
        if (begins)
            talk.Other = friend;
        else if (talk.Other == friend)
            talk.Other = null;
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
        if (isInitialized)
            npcManager.UnregisterNPC(this);
    }

    protected override void OnUpdate()
    {
        if (!isInitialized)
            return;
        if (IsHost)
            Live();
        else
            Follow();
        talk.Update();
        if (isSpokenTo != talk.IsRunning)
            networkObject.Call(nameof(RPC_Speak), Receivers.Others, isSpokenTo = talk.IsRunning);
        groundCheckProc.ProceedOnFixedUpdate();
        Show(WorldLayer.IsSeenBy(playerManager.GetLocalPlayer()));
    }

    /// <summary>The host lets him rest, and go where he belongs.</summary>
    private void Live()
    {
        if (ActionCD > 0)
            ActionCD = MathF.Max(0, ActionCD - Engine.Clock.UnscaledDelta);
        // Who is spoken to stands still, and nobody's arrival ends the talk of others. Whoever becomes the host meanwhile takes him on.
        if (Figure.Speaker is not null && !actionInvoked || !home.GoOn(Engine.Clock.Delta) || !actionInvoked || talk.IsAnybodyTalking)
            return;
        actionInvoked = false;
        CurrentState++;
        Count(IsAtWork ? 3 : 2);
    }

    private void Follow()
    {
        if (told is not { } pose)
            return;
        var isNear = Vector3.Distance(pose.Place, Transform.Position) < 3;
        Transform.SetPose(isNear ? Maths.MoveTowards(Transform.Position, pose.Place, 1.3f * NPCWalk.Pace * Engine.Clock.Delta) : pose.Place,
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
            case NPCActions.MoveToVillage or NPCActions.MoveToWorkplace:
                SetOut();
                break;
            case NPCActions.SwitchWorldLayer when WorldLayer != NPCWorldLayer.Everywhere:
                WorldLayer = WorldLayer == NPCWorldLayer.NavOnly ? NPCWorldLayer.YavOnly : NPCWorldLayer.NavOnly;
                break;
        }
        SaveState();
    }

    /// <summary>What follows is settled now, however the way ends: after a restart he is there.</summary>
    private void SetOut()
    {
        actionInvoked = true;
        WorkplaceGuid = State.DialogAction == NPCActions.MoveToWorkplace ? skillManager.GetSpecialBuildingPosition(NPCType).Guid : null;
        home.Find(npcStates[NextState].DialogAction);
    }

    private void ShowState()
    {
        var isLast = currentStateIdx == npcStates.Count - 1;
        Figure.IsAtHome = currentStateIdx > 0;
        Figure.Clips = IsAtWork ? WorkClips : State.DialogAction == NPCActions.MoveToVillage ? CampClips : WaitingClips;
        Figure.Stand(State.StateAnimation.Length > 0 ? State.StateAnimation
            : State.DialogAction == NPCActions.MoveToWorkplace ? "InVillage"
            : isLast ? "AtWork" : "Waiting");
        if (IsAtWork)
            skillManager.ActivateMainNPCBuilding(NPCType);
    }

    private void SaveState()
    {
        if (IsHost)
            npcManager.OnNPCStateChanged(Guid, NextState);
    }

    /// <summary>Whose workplace is gone waits in the village for another, and without a village he is as free as before.</summary>
    private void MissHome()
    {
        var stage = FindStateWithAction(NPCActions.MoveToVillage) >= 0 && buildingManager.GetBoundaryPosts().Count == 0 ? 0
            : IsAtWork && skillManager.GetSpecialBuildingPosition(NPCType).Guid != WorkplaceGuid ? FindStateWithAction(NPCActions.MoveToWorkplace)
            : currentStateIdx;
        if (stage < 0 || stage == currentStateIdx || actionInvoked)
            (missedFor, hasHome) = (0, true);
        // After a start, buildings come later than he does.
        else if (++missedFor > (hasHome ? 1 : LongestStart))
            (WorkplaceGuid, CurrentState) = (null, stage);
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
        if (!IsHost)
            return;
        MissHome();
        home.Find(npcStates[NextState].DialogAction);
        if (terrainManager.IsMainTile(Transform.Position) && terrainManager.TryGetPointOnTerrain(Transform.Position, out var ground)
            && Transform.Position.Y < ground.Y - Lost)
            Transform.Position = ground;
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
