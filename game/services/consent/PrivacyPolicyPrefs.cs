namespace Drelan.Kesh.Global.Consent;

/// <summary>
/// Stores the answers of the first scene. They are not part of the encrypted saves, whose services start only after that scene.
/// </summary>
public static class PrivacyPolicyPrefs
{
    public const string EuropeanUserKey = "EuropeanUserKey";
    public const string PrivacyPolicyAcceptedKey = "PrivacyPolicyAcceptedKey";

    public static bool GetBool(this SaveStore store, string key) => store.GetNumber(key) == 1;

    public static void SetBool(this SaveStore store, string key, bool flag) => store.SetNumber(key, flag ? 1 : 0);

    /// <summary>Whether the player has to be asked with a consent form.</summary>
    public static bool IsEuropeanUser(this GameEngine engine) => engine.Module<SaveStore>().GetBool(EuropeanUserKey);
}
