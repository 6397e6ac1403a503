using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Items;

/// <summary>Everything that has a price in <see cref="GemPrices"/>: first emotes, the cheapest first, then hair and beards.</summary>
public static class ShopProducts
{
    public static IReadOnlyList<IAPProduct> All { get; } =
    [
        .. Emotes.All.Select(emote => Of(emote.EmotionType, IAPProductType.Customization_Emotion, emote.Icon) with
        {
            SocialAnim = emote.EmotionType, AnalyticsEventType = AnalyticsEventType.BuySocial,
        }).Where(product => product.HardCost > 0).OrderBy(product => product.HardCost),
        .. PlayerLooks.All.Where(look => !look.Paint && look.Slot == ModelSubmeshSlot.Hair)
            .Select(look =>
                Of(look.CustomizationName, IAPProductType.Customization_Hair, look.Icon) with { HairName = look.CustomizationName })
            .Where(product => product.HardCost > 0),
        .. PlayerLooks.All.Where(look => !look.Paint && look.Slot == ModelSubmeshSlot.FaceVegetation)
            .Select(look => Of(look.CustomizationName, IAPProductType.Customization_FaceVegetation, look.Icon) with
            {
                FaceVegetationName = look.CustomizationName,
            })
            .Where(product => product.HardCost > 0),
    ];

    private static IAPProduct Of(string tag, IAPProductType type, string icon) => new($"Shop/{tag}", type)
    {
        RewardIcon = icon, HardCost = GemPrices.Of(tag), AnalyticsCode = tag[(tag.LastIndexOf('/') + 1)..],
        AnalyticsEventType = AnalyticsEventType.BuyCustomization,
    };
}
