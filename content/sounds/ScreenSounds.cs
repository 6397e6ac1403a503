using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// Plays the sounds of a scene's screens: clicks, and screens that open and close. Plays one sound in a frame at most, so that a click that
/// opens a screen is not heard twice.
/// </summary>
[Singleton]
public sealed class ScreenSounds : Component, IPostResolved
{
    [Inject] private readonly IPanelManager panelManager = null!;

    /// <summary>The open screens, each opened from the one before. The first one is open when no other is, like the HUD.</summary>
    private readonly List<IView> path = [];

    private AudioSource source = null!;
    private GameplayMenuView? menu;
    private Sound? requested;
    private Sound? click;

    public void PostResolved()
    {
        source = SceneObject.Add<AudioSource>(made => made.Group = SoundManager.SoundGroup);
        menu = SceneObject.GetBelow<GameplayMenuView>(inactiveToo: true);
    }

    /// <summary>The sound that was played last; null if there was none yet.</summary>
    public Sound? Last { get; private set; }

    /// <summary>
    /// Plays a sound at the end of this frame, instead of the sounds of clicks and screens. Of several, only the longest is played: the
    /// rarer an event is, the longer is its sound.
    /// </summary>
    public void Play(Sound sound) => requested = requested?.Length > sound.Length ? requested : sound;

    protected override void OnEnabled() => Engine.Module<UserInterface>().WidgetClicked += OnClick;

    protected override void OnDisabled() => Engine.Module<UserInterface>().WidgetClicked -= OnClick;

    protected override void OnLateUpdate()
    {
        var screen = FollowScreens();
        if ((requested ?? screen ?? click) is { } sound)
            source.PlayOnce(Last = sound);
        requested = click = null;
    }

    private void OnClick(Widget widget) => click =
        !widget.Interactable ? InterfaceSounds.Refuse : widget is Button ? InterfaceSounds.Click : InterfaceSounds.Select;

    /// <summary>Returns the sound of the screen that has opened or closed since the last call, or null.</summary>
    private Sound? FollowScreens()
    {
        var top = panelManager.GetOpenedViewByImportance();
        // The HUD stays open beside the game's menu.
        if (path.Count > 0 && top == path[0] && menu?.IsActive() == true)
            top = menu;
        // When the player dies, the screen darkens. He has not opened that himself.
        if (top is null or BlackoutPanelView || (path.Count > 0 && path[^1] == top))
            return null;
        var place = path.IndexOf(top);
        if (place >= 0)
        {
            path.RemoveRange(place + 1, path.Count - place - 1);
            return InterfaceSounds.Close;
        }
        // Another page of the same board, such as the recipes instead of the bag.
        var isPage = path.Count > 1 && top.GetViewType() == ViewType.Content;
        if (isPage)
            path.RemoveRange(1, path.Count - 1);
        path.Add(top);
        return path.Count == 1 ? null : isPage ? InterfaceSounds.Select : top is QuestView ? RewardSounds.Page : InterfaceSounds.Open;
    }
}
