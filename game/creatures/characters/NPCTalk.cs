using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Lets the local player speak with a character while he stands beside him. Create it with <c>InjectDependenciesTo</c>, and pass it the
/// events of the character's trigger.
/// </summary>
/// <param name="findWorkplace">Returns the building at which the character works, or null if he isn't at work.</param>
internal sealed class NPCTalk(
    NPCFigure figure, InteractOptionData option, Func<bool> canTalk, Func<SceneObject?>? findWorkplace = null) : ISubBean, IPostInject
{
    /// <summary>
    /// Distance to the character, in metres, beyond which another player can't speak with him, whatever that player's machine has sent.
    /// </summary>
    private const float CallingDistance = 12;

    /// <summary>Height at which a wall between two people keeps them from speaking, in metres. Most furniture is lower.</summary>
    private const float EarHeight = 1.6f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDialogsManager dialogsManager = null!;
    [Inject] private readonly IDialogsView dialogsView = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private InteractObject offer = null!;

    /// <summary>Whether the local player speaks with this character.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Another player who speaks with this character, if any.</summary>
    public NetworkPlayer? Other { get; set; }

    public void PostInject() =>
        offer = context.InjectDependenciesTo(new InteractObject([option], () => !IsRunning && canTalk() && !IsBehindWall()));

    public void OnTriggerStay(Collider other) => offer.OnTriggerStay(other);

    /// <summary>Closes the dialog if the player walks away. He has agreed to nothing then.</summary>
    public void OnTriggerExit(Collider other)
    {
        if (IsRunning && other.Transform == playerManager.GetLocalPlayerTransform())
            dialogsManager.CloseCurrentDialog();
        offer.OnTriggerExit(other);
    }

    public void Withdraw() => offer.ClearOptions();

    /// <summary>Has to be called when the character disappears. Closes the dialog; the player has agreed to nothing then.</summary>
    public void End()
    {
        Withdraw();
        if (IsRunning)
            dialogsManager.CloseCurrentDialog();
        IsRunning = false;
    }

    /// <param name="start">Opens the dialog.</param>
    public void Begin(Action<IDialogsManager> start)
    {
        Withdraw();
        start(dialogsManager);
        IsRunning = dialogsView.IsActive();
    }

    /// <summary>Has to be called once a frame, as a conversation can end in many ways.</summary>
    public void Update()
    {
        if (IsRunning && playerManager.GetLocalPlayer()?.IsDead() == true)
            dialogsManager.CloseCurrentDialog();
        IsRunning = IsRunning && dialogsView.IsActive();
        if (Other is not null
            && !(Other.IsAlive() && Vector3.Distance(Other.Transform.Position, figure.Transform.Position) < CallingDistance))
            Other = null;
        figure.Speaker = IsRunning ? playerManager.GetLocalPlayer() : Other;
    }

    /// <summary>
    /// Whether a wall is between the player and the character. A character whose workplace faces a wall stands in it or behind it: then it
    /// is enough that no wall is between the player and the workplace.
    /// </summary>
    private bool IsBehindWall() =>
        IsBehindWall(figure.SceneObject) && (findWorkplace?.Invoke() is not { } workplace || IsBehindWall(workplace));

    private bool IsBehindWall(SceneObject thing)
    {
        var (from, to) = (playerManager.GetLocalPlayerPosition(), thing.Transform.Position);
        return figure.Engine.Physics.Raycast(from + EarHeight * Vector3.UnitY, to - from, out var hit, Vector3.Distance(from, to),
            figure.Engine.Layers.Mask(GameLayers.Building)) && !hit.Collider.SceneObject.IsWithin(thing);
    }
}
