using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Global.Tutorial;

[Singleton]
public sealed class TutorialView : Component, ITutorialView
{
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly ICommonGameView game = null!;
    [Inject] private readonly IGameplayMenuView menu = null!;

    private TutorialPointer? pointer;
    private TutorialPointerType lastPointerType;
    private RectTransform? target;
    private bool isPointing;
    private bool isDescribed;
    private bool closeByAnyTap;
    private bool ignoresTap;
    private Action? closed;
    private Vector2? tap;

    public LessonParts Parts { get; set; } = null!;

    public IReadOnlyList<TutorialPointer> Pointers { get; set; } = [];

    public void ToggleDescription(bool status)
    {
        isDescribed = status;
        Place();
    }

    public void TogglePointer(bool status)
    {
        isPointing = status;
        Place();
    }

    public void SetPointerArea(RectTransform? target, TutorialPointerType pointerType)
    {
        (closeByAnyTap, closed) = (false, null);
        HideHintArrows();
        lastPointerType = pointerType;
        pointer = Pointers.FirstOrDefault(one => one.PointerType == pointerType)
            ?? throw new ArgumentException($"Not found tutorial pointer for type '{pointerType}'.");
        if (pointer.HasFrame)
            this.target = target;
        isPointing = true;
        // Move the overlay above the screens, which come to the front when they open. Only an open menu stays in front of it.
        SceneObject.SetLast();
        if (menu.IsActive())
            menu.GetSceneObject()?.SetLast();
        Place();
    }

    public void SetPointerArea(TutorialPointerType pointerType) => SetPointerArea(target, pointerType);

    public void SetAreaDescription(string description, string? key = null)
    {
        Parts.Bubble.Say(description, key);
        Place();
    }

    public void ToggleGameTutorialSkipButton(bool status) => Parts.SkipButton.SetActive(status);

    public TutorialPointer? GetCurrentPointer() => pointer;

    public TutorialPointerType GetLastPointerType() => lastPointerType;

    public bool GetToggleStatus() => isDescribed;

    public void ShowHintArrows(Vector2 startPos)
    {
        if (closeByAnyTap)
        {
            Close();
            tutorialManager.NextScenarioStep();
        }
        else if (pointer is { HasFrame: true, PointerType: not TutorialPointerType.Empty }
            && target.IsAlive()
            && !Parts.Spotlight.Hole.Contains(startPos))
            Parts.Arrows.Fly(startPos, target!);
    }

    public void HideHintArrows() => Parts.Arrows.Stop();

    public bool IsCovering() => Parts.Spotlight.SceneObject.Active;

    /// <summary>Ignores a tap that has already begun, as it has only brought the player here.</summary>
    public void SetFullscreenTapArea() =>
        (closeByAnyTap, ignoresTap) = (true, tap is not null || Engine.Module<InputDevices>().Touches.Count > 0);

    public SceneObject? GetLastTargetTransform() => target.IsAlive() ? target!.SceneObject : null;

    public void SetCloseCallback(Action? callback) => closed = callback;

    public void Open() => Parts.Lesson.SetActive(true);

    public void Close()
    {
        if (!this.IsAlive() || !Parts.Lesson.ActiveSelf)
            return;
        HideHintArrows();
        Parts.Lesson.SetActive(false);
        ToggleDescription(false);
        closed?.Invoke();
    }

    public void OnFocus() { }

    public void OnFocusLost() { }

    public IUIController? GetCurrentController() => null;

    public SceneObject GetSceneObject() => SceneObject;

    public ViewType GetViewType() => ViewType.PopUp;

    public bool IsOverlapFocus() => true;

    public new bool IsActive() => Parts.Lesson.ActiveSelf;

    public void ResetInputCallers() { }

    protected override void OnLateUpdate()
    {
        if (!Parts.Lesson.Active || pointer is null)
            return;
        Place();
        HearTaps();
    }

    /// <summary>Says nothing to a dead player: he has to come back to life first, and the game tells him how.</summary>
    private void Place()
    {
        // Sleepers who walk through the spirit world are spirits, too.
        var isAlive = playerManager.GetLocalPlayer() is not { IsLiving: false } || sleepManager.IsNavWalking();
        var shown = isPointing && isAlive ? pointer : null;
        Parts.Bubble.SceneObject.SetActive(isDescribed && isAlive && (shown is not { IsInWorld: true } || IsWorldSeen()));
        Parts.Place(shown, target.IsAlive() ? target : null);
    }

    private bool IsWorldSeen() => panelManager is not IOpenPanels open || open.IsAlone(game);

    /// <summary>Reacts to taps with a finger, or to clicks while the mouse pointer is visible.</summary>
    private void HearTaps()
    {
        var touches = Engine.Module<InputDevices>().Touches;
        // A tap on a button is meant for the button, and must not close the overlay.
        if (closeByAnyTap && tap is null && touches.Count > 0)
            ignoresTap |= Engine.Module<UserInterface>().ElementAt(touches[0].Position)?.GetAbove<Widget>() is not null;
        var ended = touches.Count == 0 ? tap : null;
        tap = touches.Count > 0 ? touches[0].Position : null;
        if (ended is { } place && !ignoresTap)
            ShowHintArrows(place);
        ignoresTap &= touches.Count > 0;
    }
}
