using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>Returns what a player has agreed to, in countries with consent rules.</summary>
public interface ISharedPreferencesManager : IBean
{
    /// <summary>Returns the numbers of the vendors that the player has agreed to.</summary>
    string[] GetNonIabVendorConsents();

    /// <param name="purposeId">Number of the purpose, from 1.</param>
    bool GetPurposeConsent(int purposeId);
}

/// <summary>The texts that a consent form has stored. Null means that the player has agreed to nothing.</summary>
public interface IConsentStrings
{
    string? GetNonIabVendorConsents();

    /// <summary>Returns a text with one character per purpose. "1" means that the player has agreed.</summary>
    string? GetPurposeConsents();
}

/// <summary>Used without a consent form: nobody has agreed to anything.</summary>
public sealed class NoConsentStrings : IConsentStrings
{
    public string? GetNonIabVendorConsents() => null;

    public string? GetPurposeConsents() => null;
}

[Singleton]
public sealed class SharedPreferencesManager : Component, ISharedPreferencesManager
{
    public IConsentStrings SharedPreferences { get; set; } = new NoConsentStrings();

    public string[] GetNonIabVendorConsents()
    {
        var consents = SharedPreferences.GetNonIabVendorConsents();
        return string.IsNullOrEmpty(consents) ? [] : consents[(consents.IndexOf('~') + 1)..].Split('.');
    }

    public bool GetPurposeConsent(int purposeId) =>
        SharedPreferences.GetPurposeConsents() is { } consents
            && purposeId > 0
            && purposeId <= consents.Length
            && consents[purposeId - 1] == '1';
}
