using System.Numerics;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// A workbench or cooking place with its queue, as all players of the room see it. What it holds is changed on copies, which
/// the host accepts or refuses; only the seconds run on in place.
/// </summary>
[NetworkType(235)]
public sealed class WorkbenchInstance : IHaveId<string>, ISyncEntity
{
    /// <summary>Number of batches that it takes.</summary>
    public const int MaxQueue = 6;

    /// <summary>More than any batch can have.</summary>
    private const int MaxAmount = 10_000;

    /// <summary>At one workbench, those included who have left the game since.</summary>
    private const int MostPlayers = 64;

    public string guid = Guid.NewGuid().ToString();
    public string buildingName = "";
    public bool isCookingPlace;

    /// <summary>It belongs to the cook of the village.</summary>
    public bool isCookOven;

    /// <summary>Seconds left for the first batch that is not finished.</summary>
    public float craftTimeLeft;

    /// <summary>The oldest first.</summary>
    public List<WorkbenchCraftItem> craftQueue = [];

    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>The last change of the queue took a batch back.</summary>
    public bool craftCancelled;

    /// <summary>Who has its panel open, some of whom may have left the game since.</summary>
    public List<Guid> interactingPlayers = [];

    /// <summary>What shows it here.</summary>
    [NonSerialized] public SceneObject? gameObject;

    public string GetId() => guid;

    public void SetId(string id) => guid = id;

    public bool IsVoid() => string.IsNullOrEmpty(buildingName);

    public bool IsPrefSave() => true;

    public bool IsSound() => craftQueue.Count <= MaxQueue && craftQueue.TrueForAll(item => item.amount is > 0 and <= MaxAmount)
        && interactingPlayers.Count <= MostPlayers && float.IsFinite(position.LengthSquared()) && float.IsFinite(craftTimeLeft);

    public bool RunsOn() => craftQueue.Count > 0;

    /// <summary>The first batch that is not finished, or -1.</summary>
    public int GetFirstCraftableItemIdx() => craftQueue.FindIndex(item => !item.completed);

    public bool IsCraftRunning() => craftTimeLeft > 0 && GetFirstCraftableItemIdx() >= 0;

    /// <summary>0 to 1.</summary>
    public float GetCurrentCraftProgress() =>
        IsCraftRunning() ? 1 - craftTimeLeft / craftQueue[GetFirstCraftableItemIdx()].craftTime : 0;

    public bool ContainsIndex(int index) => index >= 0 && index < craftQueue.Count;

    public bool IsSlotCompleted(int index) => ContainsIndex(index) && craftQueue[index].completed;

    public int GetQueueLength() => craftQueue.Count;

    public IReadOnlyList<WorkbenchCraftItem> GetQueueItems() => craftQueue;

    public WorkbenchInstance Clone()
    {
        var copy = (WorkbenchInstance)MemberwiseClone();
        copy.craftQueue = [.. craftQueue.Select(item => item.Clone())];
        copy.interactingPlayers = [.. interactingPlayers];
        copy.gameObject = null;
        return copy;
    }

    /// <summary>Lets the first batch that is not finished begin with all its time.</summary>
    internal void ResetTimer() => craftTimeLeft = GetFirstCraftableItemIdx() is var first and >= 0 ? craftQueue[first].craftTime : 0;

    internal void Push(WorkbenchCraftItem item)
    {
        var wasRunning = GetFirstCraftableItemIdx() >= 0;
        craftQueue.Add(item);
        craftCancelled = false;
        if (!wasRunning)
            ResetTimer();
    }

    internal void RemoveAt(int index, bool cancelled)
    {
        var wasRunning = index == GetFirstCraftableItemIdx();
        craftQueue.RemoveAt(index);
        craftCancelled = cancelled;
        if (wasRunning)
            ResetTimer();
    }

    internal void CompleteItem(int index, bool boosted)
    {
        var wasRunning = index == GetFirstCraftableItemIdx();
        (craftQueue[index].completed, craftQueue[index].isBoosted) = (true, boosted);
        craftCancelled = false;
        if (wasRunning)
            ResetTimer();
    }

    /// <summary>What has been worked on it stays done.</summary>
    internal void ChangeCraftAmount(int index, int newAmount, float timeOfDifference)
    {
        var isFirst = index == GetFirstCraftableItemIdx();
        var item = craftQueue[index];
        item.craftTime = Math.Max(0.01f, (isFirst ? craftTimeLeft : item.craftTime) + timeOfDifference);
        item.amount = newAmount;
        if (isFirst)
            craftTimeLeft = item.craftTime;
    }

    /// <summary>Who only comes or goes changes nothing in the queue, and may have heard long ago how much time is left.</summary>
    internal void KeepTimeOf(WorkbenchInstance held)
    {
        if (HasQueueOf(held))
            (craftQueue, craftTimeLeft) = (held.Clone().craftQueue, held.craftTimeLeft);
    }

    /// <summary>The same batches in the same state, and the same players at it.</summary>
    internal bool Holds(WorkbenchInstance other) => interactingPlayers.SequenceEqual(other.interactingPlayers) && HasQueueOf(other);

    private bool HasQueueOf(WorkbenchInstance other) => craftQueue.Select(Content).SequenceEqual(other.craftQueue.Select(Content));

    private static (string, int, bool) Content(WorkbenchCraftItem item) => (item.schemeName, item.amount, item.completed);
}
