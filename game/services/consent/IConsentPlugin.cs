namespace Drelan.Kesh.Global.Consent;

public enum ConsentStatus
{
    UNKNOWN = 0,
    NOT_REQUIRED = 1,
    REQUIRED = 2,
    OBTAINED = 3,
}

/// <summary>Asks players for their consent where the law wants it, with a form of its own.</summary>
public interface IConsentPlugin
{
    void RequestConsentInfo(IConsentCallbacks callbacks);

    void LoadForm();

    void ShowForm();
}

/// <summary>What the plug-in answers, on any thread.</summary>
public interface IConsentCallbacks
{
    void OnConsentInfoUpdateSuccess(bool isConsentFormAvailable);

    void OnConsentInfoUpdateFailure(string formErrorMessage);

    void OnConsentFormLoadSuccess(ConsentStatus status);

    void OnConsentFormLoadFailure(string formErrorMessage);

    /// <param name="formErrorMessage">Empty when the player closed it as usual.</param>
    void OnConsentFormDismissed(string formErrorMessage);
}

/// <summary>There is no form for anybody.</summary>
public sealed class NoConsentPlugin : IConsentPlugin
{
    public void RequestConsentInfo(IConsentCallbacks callbacks) => callbacks.OnConsentInfoUpdateSuccess(false);

    public void LoadForm() { }

    public void ShowForm() { }
}
