namespace Drelan.Kesh.Global.Consent;

public enum ConsentStatus
{
    UNKNOWN = 0,
    NOT_REQUIRED = 1,
    REQUIRED = 2,
    OBTAINED = 3,
}

/// <summary>Asks players for their consent, where the law requires it. The plug-in brings its own form.</summary>
public interface IConsentPlugin
{
    void RequestConsentInfo(IConsentCallbacks callbacks);

    void LoadForm();

    void ShowForm();
}

/// <summary>Receives the answers of an <see cref="IConsentPlugin"/>, on any thread.</summary>
public interface IConsentCallbacks
{
    void OnConsentInfoUpdateSuccess(bool isConsentFormAvailable);

    void OnConsentInfoUpdateFailure(string formErrorMessage);

    void OnConsentFormLoadSuccess(ConsentStatus status);

    void OnConsentFormLoadFailure(string formErrorMessage);

    /// <param name="formErrorMessage">Empty if the player has closed the form normally.</param>
    void OnConsentFormDismissed(string formErrorMessage);
}

/// <summary>A plug-in without a form, which asks nobody.</summary>
public sealed class NoConsentPlugin : IConsentPlugin
{
    public void RequestConsentInfo(IConsentCallbacks callbacks) => callbacks.OnConsentInfoUpdateSuccess(false);

    public void LoadForm() { }

    public void ShowForm() { }
}
