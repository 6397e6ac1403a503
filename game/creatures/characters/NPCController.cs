using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// A character that all players of a room share. Conversations with the players take him from one stage of his life to the next. Only the
/// host moves and saves him, and the other machines follow.
/// </summary>
public sealed class NPCController : Component, ISubBean, IPostInject, IStateStream
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IDialogsManager dialogsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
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
    private NPCStageFallback stageFallback = null!;
    private NPCCopy copy = null!;
    private AnalyticsCounter analyticsCounter = null!;
    private SlowUpdateProc groundCheckProc = null!;
    private int currentStateIdx;
    private bool actionInvoked;
    private bool isInitialized;
    private bool isSpokenTo;
    private bool wasInCamp;

    /// <summary>Tag of the character's type.</summary>
    [SelectiveString("NPCNames")]
    public string NPCType { get; set; } = "";

    public NPCFigure Figure { get; set; } = null!;

    public NPCAppearance Appearance { get; } = new();

    /// <summary>
    /// The place where the character lives while he has no village, and his rotation there in degrees. Null lets him stay where he is.
    /// </summary>
    public (Vector2 Place, float Yaw)? Camp { get; set; }

    /// <summary>
    /// Seconds for which the character searches for a way around obstacles. After that, he fades out and appears at his goal.
    /// </summary>
    public float GoAwayTime { get; set; } = 3;

    /// <summary>Height in the world below which the ground is too wet for the character to walk on.</summary>
    public float Lowest { get; set; } = float.MinValue;

    /// <summary>The character's id in the room.</summary>
    public int Guid { get; private set; }

    public string? WorkplaceGuid { get; private set; }

    /// <summary>Seconds until the character's offer is available again.</summary>
    public float ActionCD { get; private set; }

    public NPCWorldLayer WorldLayer { get; private set; } = NPCWorldLayer.Everywhere;

    /// <summary>Whether the character has gone to his workplace.</summary>
    public bool IsAtWork => isInitialized && State.IsAtWork;

    public bool IsInCamp => Camp is not { } camp || Vector2.Distance(camp.Place, new(Transform.Position.X, Transform.Position.Z)) < 0.1f;

    /// <summary>Index of the current stage of the character's life.</summary>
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
            if (talk.IsRunning)
                dialogsManager.CloseCurrentDialog();
            ShowState();
            SaveState();
        }
    }

    private NPCState State => npcStates[currentStateIdx];

    /// <summary>Index of the stage that the character is on his way to, or else of the current one.</summary>
    private int NextState => Math.Min(actionInvoked ? currentStateIdx + 1 : currentStateIdx, npcStates.Count - 1);

    private bool IsHost => networkObject.IsMine;

    public void PostInject()
    {
        var info = databaseManager.GetInfo<NPCInfo>(NPCType) ?? throw new InvalidOperationException($"{NPCType} has no record.");
        npcStates = info.GetNPCStates();
        currentStateIdx = Math.Clamp(currentStateIdx, 0, npcStates.Count - 1);
        lines = context.InjectDependenciesTo(new NPCLines());
        gifts = context.InjectDependenciesTo(new NPCGifts());
        home = context.InjectDependenciesTo(new NPCHome(this));
        stageFallback = context.InjectDependenciesTo(new NPCStageFallback(NPCType, npcStates));
        context.InjectDependenciesTo(copy);
        context.InjectDependenciesTo(Appearance);
        talk = context.InjectDependenciesTo(new NPCTalk(Figure, new()
        {
            OptionName = $"InteractMenu/{NPCType}/Speak",
            IsAvailable = true,
            InteractionType = InteractionType.Dialog,
            CustomIcon = info.GetInteractIcon() is { } icon ? Icons.Get(icon) : null,
            Callback = _ => StartDialog(),
        }, () => npcManager.AreNPCsLoaded() && Figure.IsShown && !actionInvoked && State.StateDialog != DialogName.None,
            () => IsAtWork ? skillManager.GetSpecialBuildingPosition(NPCType).Place?.SceneObject.Parent : null));
        analyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_NPC, [1, 2, 3],
            (type, name, stage) => analyticsManager.SendEvent(type, name, stage switch { 1 => "MEET", 2 => "INVITE", _ => "WORK" })));
        groundCheckProc = new(LookAround, 1);
        npcManager.RegisterNPC(this);
        skillManager.RegisterNPC(this);
        isInitialized = true;
        ShowState();
        // A character who was on his way when the world was left has arrived now. Quests must hear of that.
        SaveState();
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
        state.Write(home?.Goal ?? default);
    }

    public void ReadState(StateReader state)
    {
        CurrentState = state.ReadInt();
        (actionInvoked, ActionCD, Figure.IsLeaving) = (state.ReadBool(), state.ReadFloat(), state.ReadBool());
        WorldLayer = (NPCWorldLayer)state.ReadByte();
        copy.Tell(state.ReadVector(), state.ReadRotation(), state.ReadVector());
    }

    /// <summary>Called when a player has agreed to the character's offer.</summary>
    [RemoteCall(SentBy.Anyone)]
    public void RPC_InvokeDialogAction(int invokedBy, CallInfo call)
    {
        // Players may only agree for themselves.
        if (!isInitialized || invokedBy != call.Sender)
            return;
        var state = State;
        if (invokedBy == Engine.Rooms.LocalPlayer.ActorNumber)
            gifts.Give(state);
        if (IsHost && !actionInvoked && ActionCD <= 0 && lines.IsAvailable(state.DialogAction, NPCType))
            DoDialogAction(state);
        if (state.DialogAction == NPCActions.Upgrade)
            skillManager.ApproveNPCLevelUp(NPCType);
    }

    /// <summary>
    /// Called when another player begins or ends a conversation with the character, and once a second during it, for those who join
    /// meanwhile.
    /// </summary>
    [RemoteCall(SentBy.Anyone)]
    public void RPC_Speak(bool begins, CallInfo call)
    {
        if (!isInitialized)
            return;
        var friend =
            playersIdManager.GetAllPlayerInstances().FirstOrDefault(player => player.NetworkObject.Controller?.ActorNumber == call.Sender);
        if (begins)
            talk.Other ??= friend;
        else if (talk.Other == friend)
            talk.Other = null;
    }

    /// <summary>Sets the initial state. Only the host calls it, before the character is shown for the first time.</summary>
    internal void Begin(int stateIndex, NPCWorldLayer layer, string? workplaceGuid) =>
        (currentStateIdx, WorldLayer, WorkplaceGuid) = (stateIndex, layer, workplaceGuid);

    /// <summary>Restores the remaining cooldown of a saved world, in seconds. Only the host calls it.</summary>
    internal void Wait(float cooldown) => ActionCD = MathF.Max(0, cooldown);

    /// <summary>Whether the character stands at a place, or is going there. Only the host knows.</summary>
    internal bool BelongsAt(Vector3 place) => isInitialized && home.Place is { } own && Vector3.Distance(own, place) < 1;

    internal void SaveState()
    {
        if (IsHost)
            npcManager.OnNPCStateChanged(Guid, NextState);
    }

    protected override void OnCreated()
    {
        networkObject = SceneObject.Get<NetworkObject>()!;
        copy = new(Transform, Lowest);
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
            talk.End();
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
            UpdateOnHost();
        else
            copy.Follow(Engine.Clock.Delta, belongsAtPost: npcStates[NextState].DialogAction == NPCActions.MoveToWorkplace);
        talk.Update();
        if (isSpokenTo != talk.IsRunning)
            networkObject.Call(nameof(RPC_Speak), Receivers.Others, isSpokenTo = talk.IsRunning);
        groundCheckProc.ProceedOnFixedUpdate();
        Show(WorldLayer.IsSeenBy(playerManager.GetLocalPlayer()));
    }

    /// <summary>Runs the character's cooldown and moves him to where he belongs. Only called on the host.</summary>
    private void UpdateOnHost()
    {
        if (ActionCD > 0)
            ActionCD = MathF.Max(0, ActionCD - Engine.Clock.UnscaledDelta);
        // A character who is spoken to stands still. If he arrives while the host speaks with him, the next stage has to wait, as it closes
        // their dialog. If the host changes, the new one goes on from here.
        if (Figure.Speaker is not null && !actionInvoked || !home.GoOn(Engine.Clock.Delta) || !actionInvoked || talk.IsRunning)
            return;
        actionInvoked = false;
        CurrentState++;
        Count(IsAtWork ? 3 : 2);
    }

    private void StartDialog()
    {
        Count(1);
        var state = IsInCamp || State.StateAwayDialog == DialogName.None ? State : State with { StateDialog = State.StateAwayDialog };
        talk.Begin(dialogs => lines.Speak(dialogs, NPCType, state, ActionCD, AcceptOffer));
    }

    private void AcceptOffer()
    {
        if (!actionInvoked && ActionCD <= 0)
            networkObject.Call(nameof(RPC_InvokeDialogAction), Receivers.All, Engine.Rooms.LocalPlayer.ActorNumber);
    }

    private void DoDialogAction(NPCState state)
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

    /// <summary>Sends the character on his way. The next stage is saved at once, so that he has arrived after a restart.</summary>
    private void SetOut()
    {
        actionInvoked = true;
        WorkplaceGuid = State.DialogAction == NPCActions.MoveToWorkplace ? skillManager.GetSpecialBuildingPosition(NPCType).Guid : null;
        home.Find(npcStates[NextState].DialogAction);
    }

    private void ShowState()
    {
        Figure.IsAtHome = currentStateIdx > 0;
        Appearance.Show(Figure, State, isLast: currentStateIdx == npcStates.Count - 1, wasInCamp = IsInCamp);
        if (IsAtWork)
            skillManager.ActivateMainNPCBuilding(NPCType);
    }

    /// <summary>Called once a second.</summary>
    private void LookAround()
    {
        Appearance.Beckon(NPCType, State.DialogAction, isFree: Figure.IsShown && !talk.IsRunning && !actionInvoked,
            canAct: lines.IsAvailable(State.DialogAction, NPCType));
        if (wasInCamp != IsInCamp)
        {
            ShowState();
            SaveState();
        }
        if (IsAtWork)
            skillManager.ActivateMainNPCBuilding(NPCType);
        if (talk.IsRunning)
            networkObject.Call(nameof(RPC_Speak), Receivers.Others, true);
        if (!IsHost)
            return;
        if (!actionInvoked && stageFallback.Check(currentStateIdx, WorkplaceGuid) is var stage && stage != currentStateIdx)
            (WorkplaceGuid, CurrentState) = (null, stage);
        home.Find(npcStates[NextState].DialogAction);
        // In his camp, he stands on the ground. His first height comes from a guest's game, which may have been tampered with.
        Transform.Position = Camp is not null && IsInCamp
            ? terrainManager.Grounded(Transform.Position)
            : terrainManager.Raised(Transform.Position);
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

    private void Count(int stage) =>
        analyticsCounter.Event(NPCType[(NPCType.IndexOf('/') + 1)..].ToUpperInvariant(), stage, EventProcessType.Max);
}
