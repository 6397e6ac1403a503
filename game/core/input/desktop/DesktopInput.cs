using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Base of the keyboard and mouse inputs. Each lies in the same group as the on-screen control it replaces, so that both are reset,
/// hidden and locked together. It ignores the player while another screen or the loading screen is open above its own, and while
/// the player types.
/// </summary>
public abstract class DesktopInput : InputCaller
{
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly ILoadingUIController loading = null!;

    private IView? view;

    protected DesktopInput() => Sensitivity = 1;

    protected InputDevices Devices { get; private set; } = null!;

    /// <summary>Whether this input is also needed for typing, and so must be ignored while the player types.</summary>
    protected virtual bool IsForLetters => true;

    /// <summary>Whether input goes to the game now, not to a text field or to a screen above the game.</summary>
    protected bool IsListening => !(IsForLetters && Engine.Module<UserInterface>().IsTyping) && IsOnTop() && !loading.IsOpen();

    protected override void OnCreated()
    {
        Devices = Engine.Module<InputDevices>();
        view = SceneObject.GetAbove<IView>();
    }

    protected override bool DisableInStandaloneInputs() => false;

    protected override void OnDisabled() => ResetToDefaultState();

    private bool IsOnTop() => view is null || panelManager is not IOpenPanels open || open.IsAlone(view);
}
