using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Global.RemoteConfig;

/// <summary>
/// Holds the values of a configuration service while the game runs. There is no such service, so the values never arrive.
/// </summary>
public sealed class RemoteConfigManagerEther : Component
{
    private static readonly PerGame<StrongBox<RemoteConfigManagerEther?>> instance = new(() => new());

    private readonly Dictionary<RemoteConfigParameterName, RemoteConfigParameter> remoteConfigParameters = [];

    /// <summary>Raised once, when the values have arrived.</summary>
    public event Action? OnConfigServiceReady;

    /// <summary>The only instance of the running game. Created on first use.</summary>
    public static RemoteConfigManagerEther Instance => instance.Value.Value ??= Create();

    /// <summary>The default values of a configuration service. The operator of a service has to set the access token.</summary>
    public static IReadOnlyList<RemoteConfigParameter> DefaultParameters { get; } =
    [
        new("AudienceNumber", -1L, RemoteConfigParameterName.AudienceNumber),
        new("InterstitialAdsTime", 120L, RemoteConfigParameterName.InterstitialAdsTime),
        new("RewardAdsTime", -1L, RemoteConfigParameterName.RewardAdsTime),
        new("ScanFaceRewardAdsTime", -1L, RemoteConfigParameterName.ScanFaceRewardAdsTime),
        new("GameplayStatusUpdateTime", 180L, RemoteConfigParameterName.GameplayStatusUpdateTime),
        new("MediumQualityFPSThreshold", 35.5, RemoteConfigParameterName.MediumQualityFPSThreshold),
        new("HighQualityFPSThreshold", 40.5, RemoteConfigParameterName.HighQualityFPSThreshold),
        new("UltraQualityFPSThreshold", 55.5, RemoteConfigParameterName.UltraQualityFPSThreshold),
        new("ApplyResolutionScale", false, RemoteConfigParameterName.ApplyResolutionScale),
        new("EnableAnalytics", true, RemoteConfigParameterName.EnableAnalytics),
        new("EnableCurrentTracking", true, RemoteConfigParameterName.EnableCurrentTracking),
        new("EnableTotalTracking", false, RemoteConfigParameterName.EnableTotalTracking),
        new("EnableFSAfterDeath", false, RemoteConfigParameterName.EnableFSAfterDeath),
        new("ServiceAccessToken", "", RemoteConfigParameterName.ServiceAccessToken),
        new("ServiceAccessTokenEditor", "", RemoteConfigParameterName.ServiceAccessTokenEditor),
        new("EnableDontDie", true, RemoteConfigParameterName.EnableDontDie),
        new("UA_CAMPAIGN_IDS", "", RemoteConfigParameterName.UA_DayOfWeekCampaign),
        new("UA_Wheel_Reward_Disable", false, RemoteConfigParameterName.UA_Wheel_Reward_Disable),
        new("AnalyticPrefics", "", RemoteConfigParameterName.AnalyticPrefics),
    ];

    public bool IsInit => false;

    public IReadOnlyDictionary<RemoteConfigParameterName, RemoteConfigParameter> GetCurrentConfig() => remoteConfigParameters;

    protected override void OnDestroyed() => instance.Value.Value = null;

    private static RemoteConfigManagerEther Create()
    {
        var holder = new SceneObject("Remote configuration");
        var made = holder.Add<RemoteConfigManagerEther>();
        GameEngine.Current.Scenes.KeepAcrossLoads(holder);
        return made;
    }

    /// <summary>Sets the values. For a future configuration service.</summary>
    internal void Fill(IEnumerable<RemoteConfigParameter> parameters)
    {
        foreach (var parameter in parameters)
            remoteConfigParameters[parameter.ParameterName] = parameter;
        OnConfigServiceReady?.Invoke();
    }
}
