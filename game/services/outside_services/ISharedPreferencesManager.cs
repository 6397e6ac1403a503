using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>What a player of a country with consent rules has agreed to.</summary>
public interface ISharedPreferencesManager : IBean
{
    /// <summary>The numbers of the vendors that were agreed to.</summary>
    string[] GetNonIabVendorConsents();

    /// <param name="purposeId">Counted from 1.</param>
    bool GetPurposeConsent(int purposeId);
}

/// <summary>The texts that a consent form leaves behind; missing ones mean that nothing was agreed to.</summary>
public interface IConsentStrings
{
    string? GetNonIabVendorConsents();

    /// <summary>A "1" for each purpose agreed to, by its place.</summary>
    string? GetPurposeConsents();
}

/// <summary>Nobody was asked, so nobody agreed.</summary>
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
        SharedPreferences.GetPurposeConsents() is { } consents && purposeId > 0 && purposeId <= consents.Length && consents[purposeId - 1] == '1';
}
