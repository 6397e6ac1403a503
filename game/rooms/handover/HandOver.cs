namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// What a request to the host means for the bag and the purse of who asks. It is in his save from the moment he asks until he has
/// the answer. When he was gone meanwhile, he gets it as soon as he is back in that world, whichever of the two games was killed.
/// </summary>
/// <remarks>
/// An owner of a collection hands things over so, in one go:
/// <code>
/// // Out of the world into the bag. The bag is filled by the yes.
/// sync.ConcurrentChange([seen], [left], null, new() { wanted = { [item] = 5 } });
/// // Out of the bag into the world. It is taken out first; a no puts it back.
/// inventoryManager.RemoveInventoryItem(slot, 5);
/// sync.ConcurrentChange([], [put], null, new() { given = { [item] = 5 } });
/// </code>
/// <see cref="Receive"/> and <see cref="TakeBack"/> may put things elsewhere. They run only as long as the player is there: who
/// comes back later finds all of it in his bag.
/// </remarks>
public sealed class HandOver
{
    /// <summary>Id of the request.</summary>
    public string id = "";

    /// <summary>User id of the host whose world it is about; empty when there was none.</summary>
    public string world = "";

    /// <summary>Items, by tag, that a yes brings.</summary>
    public Dictionary<string, int> wanted = [];

    /// <summary>Items that were taken from the player, and that a no brings back.</summary>
    public Dictionary<string, int> given = [];

    /// <summary>The same in gems.</summary>
    public int givenGems;

    /// <summary>Does with <see cref="wanted"/> what has to be done, in place of the bag.</summary>
    public Action? Receive { get; set; }

    /// <summary>Does with all that was given what has to be done, in place of the bag and the purse.</summary>
    public Action? TakeBack { get; set; }

    /// <summary>Does what its owner wants done after that answer. False when he leaves it to the bag and the purse.</summary>
    internal bool TrySettle(bool accepted)
    {
        var own = accepted ? Receive : TakeBack;
        own?.Invoke();
        return own is not null;
    }
}
