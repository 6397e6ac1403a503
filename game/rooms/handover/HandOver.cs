namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// The items and gems that a player gives and gets by a request to the host. Saved from the request until its answer has arrived. If the
/// player left or either game was killed meanwhile, he gets the answer when he is back in that world.
/// </summary>
/// <remarks>
/// The owner of a synchronised collection passes a hand-over along with the change:
/// <code>
/// // From the world into the bag. The items arrive in the bag when the host accepts.
/// sync.ConcurrentChange([seen], [left], null, new() { wanted = { [item] = 5 } });
/// // From the bag into the world. Remove the items first: they come back if the host refuses.
/// inventoryManager.RemoveInventoryItem(slot, 5);
/// sync.ConcurrentChange([], [put], null, new() { given = { [item] = 5 } });
/// </code>
/// <see cref="Receive"/> and <see cref="TakeBack"/> can put the items elsewhere. They run only if the player has stayed in the world since
/// the request. If he comes back later, everything goes into his bag.
/// </remarks>
public sealed class HandOver
{
    /// <summary>Id of the request.</summary>
    public string id = "";

    /// <summary>User id of the host to whom the request was sent; empty if there was none.</summary>
    public string world = "";

    /// <summary>Items that the player gets if the host accepts: how many of each tag.</summary>
    public Dictionary<string, int> wanted = [];

    /// <summary>
    /// Items that were taken from the player for the request: how many of each tag. He gets them back if the host refuses.
    /// </summary>
    public Dictionary<string, int> given = [];

    /// <summary>Gems that were taken from the player for the request. He gets them back if the host refuses.</summary>
    public int givenGems;

    /// <summary>If set, called when the host has accepted, instead of putting <see cref="wanted"/> into the bag.</summary>
    public Action? Receive { get; set; }

    /// <summary>If set, called when the host has refused, instead of giving back <see cref="given"/> and <see cref="givenGems"/>.</summary>
    public Action? TakeBack { get; set; }

    /// <summary>
    /// Calls <see cref="Receive"/> or <see cref="TakeBack"/>. Returns false if that one is not set, so that the bag has to be changed.
    /// </summary>
    internal bool TrySettle(bool accepted)
    {
        var own = accepted ? Receive : TakeBack;
        own?.Invoke();
        return own is not null;
    }
}
