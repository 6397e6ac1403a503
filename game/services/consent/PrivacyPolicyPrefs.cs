namespace Drelan.Kesh.Global.Consent;

/// <summary>The answers of the first scene. They lie beside the encrypted saves, whose services start only after it.</summary>
public static class PrivacyPolicyPrefs
{
    public const string EuropeanUserKey = "EuropeanUserKey";
    public const string PrivacyPolicyAcceptedKey = "PrivacyPolicyAcceptedKey";

    public static bool GetBool(this SaveStore store, string key) => store.GetNumber(key) == 1;

    public static void SetBool(this SaveStore store, string key, bool flag) => store.SetNumber(key, flag ? 1 : 0);

    /// <summary>Whether a consent form applies to the player.</summary>
    public static bool IsEuropeanUser(this GameEngine engine) => engine.Module<SaveStore>().GetBool(EuropeanUserKey);
}
