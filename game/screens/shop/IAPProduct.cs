using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Analytics;

namespace Drelan.Kesh.Global.InApps;

public enum IAPProductType
{
    Customization_Emotion = 60,
    Customization_FaceVegetation = 61,
    Customization_Hair = 62,
    Customization_Glasses = 63,
}

/// <summary>A look or an emote that is sold for gems.</summary>
public sealed record IAPProduct(string ProductName, IAPProductType ProductType) : IInfo
{
    /// <summary>Name of the icon.</summary>
    public string RewardIcon { get; init; } = "";

    [SelectiveString(nameof(ProductType), IAPProductType.Customization_Emotion, "EmotionTypes")]
    public string SocialAnim { get; init; } = "";

    [SelectiveString(nameof(ProductType), IAPProductType.Customization_FaceVegetation, "CustomizationTypes")]
    public string FaceVegetationName { get; init; } = "";

    [SelectiveString(nameof(ProductType), IAPProductType.Customization_Hair, "CustomizationTypes")]
    public string HairName { get; init; } = "";

    [SelectiveString(nameof(ProductType), IAPProductType.Customization_Glasses, "CustomizationTypes")]
    public string GlassesName { get; init; } = "";

    /// <summary>Price in gems.</summary>
    public int HardCost { get; init; }

    /// <summary>Code that is sent with the analytics event.</summary>
    public string AnalyticsCode { get; init; } = "";

    /// <summary>The analytics event that is sent when the product is bought.</summary>
    public AnalyticsEventType AnalyticsEventType { get; init; }

    public string GetName() => ProductName;

    /// <summary>Tag of the look or emote that the player gets.</summary>
    public string GetRewardID() => ProductType switch
    {
        IAPProductType.Customization_Emotion => SocialAnim,
        IAPProductType.Customization_FaceVegetation => FaceVegetationName,
        IAPProductType.Customization_Hair => HairName,
        IAPProductType.Customization_Glasses => GlassesName,
        _ => ProductName,
    };
}

public sealed class IAPProductsDatabase(IEnumerable<IAPProduct> entities) : Database<IAPProduct>(entities);
