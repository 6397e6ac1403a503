/*
 * Ties a value to its key in the configuration service and to the enum name under which the game
 * looks it up. The value is a plain object, so its runtime type decides both ParameterType and
 * which getter of ProxyRemoteConfigManager can return it.
 */
namespace Drelan.Kesh.Global.RemoteConfig;

/// <summary>A value that a configuration service could set.</summary>
/// <param name="RemoteConfigKey">Name of the value in the configuration service.</param>
public sealed record RemoteConfigParameter(string RemoteConfigKey, object Value, RemoteConfigParameterName ParameterName)
{
    /// <summary>
    /// Whole numbers must be stored as long: 5L gives Long, but the int 5 falls through to String.
    /// </summary>
    public RemoteConfigParameterType ParameterType => Value switch
    {
        long => RemoteConfigParameterType.Long,
        double => RemoteConfigParameterType.Double,
        bool => RemoteConfigParameterType.Boolean,
        _ => RemoteConfigParameterType.String,
    };
}

public enum RemoteConfigParameterName
{
    MobHealth = 0,
    MobDamage = 1,
    MobQuantity = 2,
    CameraAcceleration = 3,
    CameraFlinch = 4,
    AudienceNumber = 5,
    IsSystemLanguage = 6,
    InterstitialAdsTime = 7,
    RewardAdsTime = 8,
    ScanFaceRewardAdsTime = 9,
    GameplayStatusUpdateTime = 20,
    MediumQualityFPSThreshold = 30,
    HighQualityFPSThreshold = 40,
    UltraQualityFPSThreshold = 50,
    ApplyResolutionScale = 60,
    EnableAnalytics = 80,
    EnableCurrentTracking = 90,
    EnableTotalTracking = 100,
    EnableFSAfterDeath = 120,
    ServiceAccessToken = 130,
    ServiceAccessTokenEditor = 131,
    EnableDontDie = 140,
    /// <summary>
    /// The name can differ from the service's key, which is "UA_CAMPAIGN_IDS" here.
    /// </summary>
    UA_DayOfWeekCampaign = 151,
    UA_Wheel_Reward_Disable = 160,
    AnalyticPrefics = 200,
    AnalyticParameterA = 201,
}

public enum RemoteConfigParameterType
{
    String = 0,
    Long = 1,
    Double = 2,
    Boolean = 3,
}
