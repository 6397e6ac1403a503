using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Lets the local player speak with a character while he stands beside him. Get it with <c>InjectDependenciesTo</c>, and hand it
/// the trigger's reports.
/// </summary>
internal sealed class NPCTalk(NPCFigure figure, InteractOptionData option, Func<bool> canTalk) : ISubBean, IPostInject
{
    /// <summary>Metres. Nobody speaks with him from further away, whatever is said of it.</summary>
    private const float CallingDistance = 12;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDialogsManager dialogsManager = null!;
    [Inject] private readonly IDialogsView dialogsView = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private InteractObject offer = null!;

    /// <summary>He and the local player are speaking.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The local player speaks with somebody, whoever it is.</summary>
    public bool IsAnybodyTalking => dialogsView.IsActive();

    /// <summary>Another player who speaks with him.</summary>
    public NetworkPlayer? Other { get; set; }

    public void PostInject() => offer = context.InjectDependenciesTo(new InteractObject([option], () => !IsRunning && canTalk()));

    public void OnTriggerStay(Collider other) => offer.OnTriggerStay(other);

    /// <summary>Who goes away has agreed to nothing.</summary>
    public void OnTriggerExit(Collider other)
    {
        if (IsRunning && other.Transform == playerManager.GetLocalPlayerTransform())
            dialogsManager.CloseCurrentDialog();
        offer.OnTriggerExit(other);
    }

    public void Withdraw() => offer.ClearOptions();

    /// <param name="start">Opens the conversation.</param>
    public void Begin(Action<IDialogsManager> start)
    {
        Withdraw();
        start(dialogsManager);
        IsRunning = dialogsView.IsActive();
    }

    /// <summary>Once a frame: a conversation can end in many ways.</summary>
    public void Update()
    {
        if (IsRunning && playerManager.GetLocalPlayer()?.IsDead() == true)
            dialogsManager.CloseCurrentDialog();
        IsRunning = IsRunning && dialogsView.IsActive();
        if (Other is not null && !(Other.IsAlive() && Vector3.Distance(Other.Transform.Position, figure.Transform.Position) < CallingDistance))
            Other = null;
        figure.Speaker = IsRunning ? playerManager.GetLocalPlayer() : Other;
    }
}
