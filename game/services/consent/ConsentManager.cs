using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.Consent;

/// <summary>
/// Stands at the door of the game: either the consent form or the privacy screen has to be settled before the services start.
/// </summary>
public sealed class ConsentManager : Component, IConsentCallbacks
{
    /// <summary>What the plug-in's answers lead to. One is done in each frame.</summary>
    private readonly ConcurrentQueue<Action> tasks = new();

    public IConsentPlugin Plugin { get; set; } = new NoConsentPlugin();

    public PrivacyPolicyManager PrivacyPolicyManager { get; set; } = null!;

    private SaveStore Store => Engine.Module<SaveStore>();

    public void OnConsentInfoUpdateSuccess(bool isConsentFormAvailable)
    {
        tasks.Enqueue(() => Store.SetBool(PrivacyPolicyPrefs.EuropeanUserKey, isConsentFormAvailable));
        if (isConsentFormAvailable)
            Plugin.LoadForm();
        else
            tasks.Enqueue(PrivacyPolicyManager.Init);
    }

    public void OnConsentInfoUpdateFailure(string formErrorMessage)
    {
        Engine.Log.Warning($"No consent information: {formErrorMessage}", this);
        tasks.Enqueue(() =>
        {
            if (Engine.IsEuropeanUser())
                PrivacyPolicyManager.LoadMainScene();
            else
                PrivacyPolicyManager.Init();
        });
    }

    public void OnConsentFormLoadSuccess(ConsentStatus status)
    {
        if (status == ConsentStatus.REQUIRED)
            Plugin.ShowForm();
        else
            tasks.Enqueue(PrivacyPolicyManager.LoadMainScene);
    }

    /// <summary>The game goes on; what is not settled counts as not agreed to.</summary>
    public void OnConsentFormLoadFailure(string formErrorMessage)
    {
        Engine.Log.Warning($"No consent form: {formErrorMessage}", this);
        tasks.Enqueue(PrivacyPolicyManager.LoadMainScene);
    }

    /// <summary>Loads it again, to learn what the player has chosen.</summary>
    public void OnConsentFormDismissed(string formErrorMessage)
    {
        if (formErrorMessage.Length > 0)
            Engine.Log.Warning($"The consent form was closed: {formErrorMessage}", this);
        Plugin.LoadForm();
    }

    protected override void OnStart() => Plugin.RequestConsentInfo(this);

    protected override void OnUpdate()
    {
        if (tasks.TryDequeue(out var task))
            task();
    }
}
