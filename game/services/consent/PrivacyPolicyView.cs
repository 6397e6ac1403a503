using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Consent;

/// <summary>For screens that need the privacy policy accepted before they go on.</summary>
public interface IPrivacyPolicyView : IView
{
    /// <summary>Calls back at once when it has been accepted before, else when it is.</summary>
    void Open(Action? onAcceptCallback);
}

[PostResolveDependency(typeof(IPreferenceManager), typeof(ICanvasManager))]
public sealed class PrivacyPolicyView : BaseView, IPrivacyPolicyView
{
    /// <summary>Apart from the answer given at the first start, which lies beside the encrypted saves.</summary>
    private const string AcceptedKey = "PrivacyPolicyAcceptedKey";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ICanvasManager canvasManager = null!;

    private Action? onAcceptAction;

    public string PolicyLink { get; set; } = "";

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void Open(Action? onAcceptCallback)
    {
        if (preferenceManager.LoadValue(AcceptedKey, false))
        {
            onAcceptCallback?.Invoke();
            return;
        }
        onAcceptAction = onAcceptCallback;
        Open();
    }

    public void AcceptButtonClicked()
    {
        preferenceManager.SaveValue(AcceptedKey, true);
        preferenceManager.SaveSoon();
        Close();
        if (onAcceptAction is { } accepted)
            accepted();
        else
            canvasManager.OpenSceneView();
    }

    public void ShowPrivatePolicyClicked() => Browser.Open(PolicyLink);

    public void CloseButtonClicked() => DrelanUtils.ApplicationQuit();
}
