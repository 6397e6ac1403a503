using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>Raised when the local player has picked something up from the ground.</summary>
public abstract class OnTrashEvent : BaseEvent;

/// <param name="TrashItems">All items that the thing gave, even if they don't fit into the bag.</param>
public readonly record struct OnTrashEventParameters(TrashData? TrashData, IReadOnlyDictionary<IItemInfo, int> TrashItems);

/// <summary>Lets the player pick up what lies and grows on the ground.</summary>
public interface ITrashManager : IBean, IEventController<OnTrashEvent, OnTrashEventParameters>
{
    /// <summary>
    /// The things on the player's tile that lie under the open sky, including those that were picked up. Null if the tile has none at all.
    /// </summary>
    /// <param name="distance">The greatest distance from the player, in metres.</param>
    /// <param name="lootName">Tag of a loot table; empty for all.</param>
    List<TrashData>? GetTrashByPlayerPosition(float distance, string lootName);
}
