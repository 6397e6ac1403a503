using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// A source of keyboard or mouse. It stands beside its on-screen twin in the group of controls, so whoever resets, hides or
/// locks that covers both. It rests while another screen lies above its own, also that of loading, and while the player types.
/// </summary>
public abstract class DesktopInput : InputCaller
{
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly ILoadingUIController loading = null!;

    private IView? view;

    protected DesktopInput() => Sensitivity = 1;

    protected InputDevices Devices { get; private set; } = null!;

    /// <summary>Writing needs it: it does nothing else while the player types.</summary>
    protected virtual bool IsForLetters => true;

    /// <summary>Whether the player's hands act on the game now, not on a screen above it.</summary>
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
