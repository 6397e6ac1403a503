using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Global.InApps;

public enum GraveState
{
    ForSale,
    TooDear,

    /// <summary>The player's bag has no room for everything that lies in the tomb.</summary>
    NoRoom,
}

/// <param name="Price">Price in gems. 0 for a tomb that is paid for, but hasn't been handed over yet.</param>
public readonly record struct GraveOffer(BoxInstance Tomb, int Price, GraveState State);

/// <summary>Sells looks, emotes and lost tombs for gems. The player never pays twice, nor for something that he doesn't get.</summary>
public interface IInAppStoreManager : IBean
{
    /// <summary>Buys a product. False, without any change, if the player owns it already or has too few gems.</summary>
    bool Buy(IAPProduct product);

    /// <summary>Gives the player what the product contains.</summary>
    void GetProductRewards(IAPProduct product, bool showRewardsScreen);

    /// <summary>The local player's tombs with something in them, the oldest first.</summary>
    IReadOnlyList<GraveOffer> GetGraves();

    /// <summary>Gives the player back what lies in a tomb.</summary>
    /// <param name="price">The price that the player has seen. The purchase fails if it has changed, if there is no room in his bag, or if
    /// the tomb is gone.</param>
    bool BuyGrave(string tombId, int price);
}
