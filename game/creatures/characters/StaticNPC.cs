using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>A character of the scene. Every player has his own, and his progress with him isn't shared.</summary>
public sealed class StaticNPC : Component, ISubBean, IPostInject
{
    private const string StatePrefix = "snpcs";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;

    private IReadOnlyList<NPCState> npcStates = [];
    private int currentStateIndex;
    private NPCTalk? talk;
    private NPCLines lines = null!;
    private NPCGifts gifts = null!;

    [SelectiveString("NPCNames")]
    public string NpcName { get; set; } = "";

    public NPCFigure Figure { get; set; } = null!;

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;

    private NPCState State => npcStates[currentStateIndex];

    private string StateKey => StatePrefix + NpcName;

    private string RestKey => $"{StateKey}-rest";

    /// <summary>Seconds until the character's offer is available again. They pass in real time, also between sessions.</summary>
    private float Cooldown => Math.Clamp(
        (float)(preferenceManager.LoadValue(RestKey, 0.0) - timeManager.GetCurrentUTCUnix().TotalSeconds), 0, State.ActionCooldown);

    private int StoryProgress =>
        State.DialogAction == NPCActions.CompleteMainQuestStateAndNextState ? mainQuestManager.GetProgress(State.MainQuestState) : 0;

    public string GetNpcName() => NpcName;

    public bool IsDisappeared() => !Figure.IsShown;

    public void PostInject()
    {
        var info = databaseManager.GetInfo<NPCInfo>(NpcName) ?? throw new InvalidOperationException($"{NpcName} has no record.");
        npcStates = info.GetNPCStates();
        currentStateIndex = Math.Clamp(preferenceManager.LoadValue(StateKey, 0), 0, npcStates.Count - 1);
        lines = context.InjectDependenciesTo(new NPCLines());
        gifts = context.InjectDependenciesTo(new NPCGifts());
        talk = context.InjectDependenciesTo(new NPCTalk(Figure, new()
        {
            OptionName = $"InteractMenu/{NpcName}/Speak",
            IsAvailable = true,
            InteractionType = InteractionType.StaticNpcDialog,
            Callback = _ => StartDialog(),
        }, CanTalk));
        npcManager.RegisterStaticNpc(this);
        Figure.Stand(State.StateAnimation);
        Figure.GoIdle();
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnTriggerEntered(Collider other) => talk?.OnTriggerStay(other);

    protected override void OnTriggerStayed(Collider other) => talk?.OnTriggerStay(other);

    protected override void OnTriggerLeft(Collider other) => talk?.OnTriggerExit(other);

    protected override void OnDisabled() => talk?.End();

    protected override void OnUpdate()
    {
        if (talk is null)
            return;
        talk.Update();
        var isSeen = WorldLayer.IsSeenBy(playerManager.GetLocalPlayer());
        if (Figure.IsShown == isSeen)
            return;
        Figure.IsShown = isSeen;
        foreach (var collider in SceneObject.AllBelow<Collider>())
            collider.Enabled = isSeen;
        if (!isSeen)
            talk.Withdraw();
    }

    private bool CanTalk() => npcManager.AreNPCsLoaded() && Figure.IsShown && State.StateDialog != DialogName.None
        && (!tutorialManager.IsTutorialActive() || tutorialManager.GetTargetNpcName() == NpcName);

    /// <summary>
    /// Opens the dialog for the right stage. If the main quest waits for an earlier stage, as in a friend's world, the character returns to
    /// it. Stages that other players have completed are skipped.
    /// </summary>
    private void StartDialog()
    {
        for (var i = 0; i < currentStateIndex; i++)
            if (mainQuestManager.WaitsFor(npcStates[i].MainQuestState))
                GoTo(i);
        while (StoryProgress > 0 && currentStateIndex < npcStates.Count - 1)
            GoOn();
        talk!.Begin(dialogs =>
        {
            if (State.StateVictoryDialog != DialogName.None && mainQuestManager.IsVizuvBeaten())
                dialogs.StartDialog(State.StateVictoryDialog, null, "", "", "");
            else
                lines.Speak(dialogs, NpcName, State, Cooldown, AcceptOffer);
        });
    }

    private void AcceptOffer()
    {
        // Players may come before the story leads them here. Then it doesn't go on, and the character tells the same again next time.
        if (Cooldown > 0 || StoryProgress != 0)
            return;
        var state = State;
        if (state.ActionCooldown > 0)
            preferenceManager.SaveValue(RestKey, timeManager.GetCurrentUTCUnix().TotalSeconds + state.ActionCooldown);
        gifts.Give(state);
        switch (state.DialogAction)
        {
            case NPCActions.SpawnNPC when Engine.Rooms.IsMaster:
                gifts.Call(state, Transform, WorldLayer);
                break;
            case NPCActions.CompleteMainQuestStateAndNextState:
                mainQuestManager.MarkQuestStateCompleted(state.MainQuestState);
                GoOn();
                break;
            case NPCActions.NextState:
                GoOn();
                break;
        }
    }

    private void GoOn() => GoTo(Math.Min(currentStateIndex + 1, npcStates.Count - 1));

    private void GoTo(int state)
    {
        currentStateIndex = state;
        preferenceManager.SaveValue(StateKey, currentStateIndex);
        Figure.Stand(State.StateAnimation);
    }
}
