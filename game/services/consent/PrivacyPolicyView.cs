using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Consent;

/// <summary>The privacy screen for other screens that need the policy to be accepted.</summary>
public interface IPrivacyPolicyView : IView
{
    /// <summary>Calls back at once if the policy has been accepted before, otherwise when the player accepts it.</summary>
    void Open(Action? onAcceptCallback);
}

[PostResolveDependency(typeof(IPreferenceManager), typeof(ICanvasManager))]
public sealed class PrivacyPolicyView : BaseView, IPrivacyPolicyView
{
    /// <summary>Independent of the answer in the first scene, which is not part of the encrypted saves.</summary>
    private const string AcceptedKey = PrivacyPolicyPrefs.PrivacyPolicyAcceptedKey;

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
