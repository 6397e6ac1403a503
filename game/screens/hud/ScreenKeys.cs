using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MenuUI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The keys for the screens over the game. Each key opens its screen, even from another one, and closes it again.</summary>
public sealed class ScreenKeys : Component, IBean
{
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly IGameplayMenuView menu = null!;
    [Inject] private readonly ILoadingUIController loading = null!;
    [Inject] private readonly IPanelSwitcherToolBar tabs = null!;

    /// <summary>The keys with the buttons and actions of their screens. While the tutorial hides a button, its key does nothing.</summary>
    public (Key Key, SceneObject Button, Action OpenClose)[] Keys { get; set; } = [];

    protected override void OnUpdate()
    {
        var pressed = Engine.Module<InputDevices>().Keys;
        foreach (var (key, button, openClose) in Keys)
            if (pressed.WentDown(key) && button.ActiveSelf && IsFree() && pressed.Take(key))
                openClose();
    }

    /// <summary>Whether no question, menu or text input is in the way, and nothing is being crafted.</summary>
    private bool IsFree() =>
        !Engine.Module<UserInterface>().IsTyping && !loading.IsOpen() && !panelManager.IsUIHidden() && !menu.IsActive() && !tabs.IsLocked
        && panelManager.GetCurrentOpenedContentView() is { } content && panelManager.GetOpenedViewByImportance() == content;
}
