using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.Consent;

/// <summary>
/// Runs in the first scene. The services of the game start only after the player has completed the consent form or the privacy
/// screen.
/// </summary>
public sealed class ConsentManager : Component, IConsentCallbacks
{
    /// <summary>
    /// Reactions to the answers of the plug-in, which come on any thread. One of them runs in each frame, on the main thread.
    /// </summary>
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

    /// <summary>Continues to the game. Whatever the player was not asked counts as refused.</summary>
    public void OnConsentFormLoadFailure(string formErrorMessage)
    {
        Engine.Log.Warning($"No consent form: {formErrorMessage}", this);
        tasks.Enqueue(PrivacyPolicyManager.LoadMainScene);
    }

    /// <summary>Loads the form again to learn what the player has chosen.</summary>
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
