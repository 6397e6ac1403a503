using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Global.InApps;

/// <summary>The name of a product, and the player's own figure that shows it.</summary>
/// <param name="Title">Translation key of the name.</param>
internal sealed record ProductTrial(string Title, PlayerPortraitModel? Model)
{
    /// <param name="clothes">Tags of the clothes that the player wears.</param>
    public static ProductTrial Of(IAPProduct product, IDatabaseManager databaseManager, IReadOnlyList<string> clothes) =>
        databaseManager.GetInfo(product.GetRewardID()) switch
        {
            SocialAnim emote => new(emote.Title, new(clothes, CameraPointType.Main) { Emote = emote.OverrideAnim }),
            ICustomizationItem look => new(look.GetTitle(), new(clothes, CameraPointType.Head) { Look = look }),
            _ => new(product.ProductName, null),
        };
}
