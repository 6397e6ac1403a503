using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>Told when the local player has picked something up from the ground.</summary>
public abstract class OnTrashEvent : BaseEvent;

/// <param name="TrashItems">All it gave, whether or not it fits into the bag.</param>
public readonly record struct OnTrashEventParameters(TrashData? TrashData, IReadOnlyDictionary<IItemInfo, int> TrashItems);

/// <summary>Lets the player pick up what lies and grows on the ground.</summary>
public interface ITrashManager : IBean, IEventController<OnTrashEvent, OnTrashEventParameters>
{
    /// <summary>What lies on the player's tile under the open sky, also what is picked; null when nothing does.</summary>
    /// <param name="distance">Metres.</param>
    /// <param name="lootName">Tag of a loot table; empty for all.</param>
    List<TrashData>? GetTrashByPlayerPosition(float distance, string lootName);
}
