using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Global.InApps;

public enum GraveState
{
    ForSale,
    TooDear,

    /// <summary>The bag can't take all that lies in it.</summary>
    NoRoom,
}

/// <param name="Price">Gems; none for a tomb that was paid and not handed over yet.</param>
public readonly record struct GraveOffer(BoxInstance Tomb, int Price, GraveState State);

/// <summary>Sells looks, emotes and lost tombs for gems. Nothing is paid twice, and nothing is paid that one doesn't get.</summary>
public interface IInAppStoreManager : IBean
{
    /// <summary>False when the player has it, or too few gems: then nothing has changed.</summary>
    bool Buy(IAPProduct product);

    /// <summary>Gives the player what the product holds.</summary>
    void GetProductRewards(IAPProduct product, bool showRewardsScreen);

    /// <summary>The local player's tombs with something in them, the oldest first.</summary>
    IReadOnlyList<GraveOffer> GetGraves();

    /// <summary>Brings back what lies in a tomb.</summary>
    /// <param name="price">As the player saw it. False for another one, for what does not fit, and for a tomb that is gone.</param>
    bool BuyGrave(string tombId, int price);
}
