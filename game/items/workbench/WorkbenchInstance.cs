using System.Numerics;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// A workbench or cooking place with its queue, shared by all players of the room. Changes are made on copies, which the host accepts or
/// refuses. Only the timers change in place.
/// </summary>
[NetworkType(235)]
public sealed class WorkbenchInstance : IHaveId<string>, ISyncEntity
{
    /// <summary>The largest number of batches in a queue.</summary>
    public const int MaxQueue = 6;

    /// <summary>Batches with a larger amount are invalid.</summary>
    private const int MaxAmount = 10_000;

    /// <summary>The largest number of players at a workbench, including those who have left the game since.</summary>
    public const int MostPlayers = 64;

    public string guid = Guid.NewGuid().ToString();
    public string buildingName = "";
    public bool isCookingPlace;

    /// <summary>Whether this is the oven of the village's cook.</summary>
    public bool isCookOven;

    /// <summary>Seconds of work left for the first unfinished batch.</summary>
    public float craftTimeLeft;

    /// <summary>The batches, oldest first.</summary>
    public List<WorkbenchCraftItem> craftQueue = [];

    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Whether the last change of the queue has cancelled a batch.</summary>
    public bool craftCancelled;

    /// <summary>Ids of the players who have the screen of the workbench open. Some may have left the game since.</summary>
    public List<Guid> interactingPlayers = [];

    /// <summary>The object that shows the workbench on this client.</summary>
    [NonSerialized] public SceneObject? gameObject;

    public string GetId() => guid;

    public void SetId(string id) => guid = id;

    public bool IsVoid() => string.IsNullOrEmpty(buildingName);

    public bool IsPrefSave() => true;

    public bool IsSound() => craftQueue.Count <= MaxQueue && craftQueue.TrueForAll(item => item.amount is > 0 and <= MaxAmount)
        && interactingPlayers.Count <= MostPlayers && float.IsFinite(position.LengthSquared()) && float.IsFinite(craftTimeLeft);

    public Vector3? BuiltAt => IsVoid() ? null : position;

    public bool RunsOn() => craftQueue.Count > 0;

    public void Release() => gameObject = null;

    /// <summary>Index of the first unfinished batch, or -1.</summary>
    public int GetFirstCraftableItemIdx() => craftQueue.FindIndex(item => !item.completed);

    public bool IsCraftRunning() => craftTimeLeft > 0 && GetFirstCraftableItemIdx() >= 0;

    /// <summary>Progress of the current batch, 0 to 1.</summary>
    public float GetCurrentCraftProgress() =>
        IsCraftRunning() ? 1 - craftTimeLeft / craftQueue[GetFirstCraftableItemIdx()].craftTime : 0;

    /// <summary>Seconds of work that are left for a batch; for a waiting one, all of its work.</summary>
    public float TimeLeftOf(int index) => index == GetFirstCraftableItemIdx() ? craftTimeLeft : craftQueue[index].craftTime;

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

    /// <summary>Restarts the timer for the first unfinished batch.</summary>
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

    /// <summary>Changes the amount of a batch. Work that was done already still counts.</summary>
    internal void ChangeCraftAmount(int index, int newAmount, float timeOfDifference)
    {
        var item = craftQueue[index];
        (item.amount, item.craftTime) = (newAmount, Math.Max(0.01f, item.craftTime + timeOfDifference));
        if (index == GetFirstCraftableItemIdx())
            craftTimeLeft = Math.Max(0.01f, craftTimeLeft + timeOfDifference);
    }

    /// <summary>
    /// Takes over the current timers if the queue is the same. A player who only opens or closes the screen may have sent outdated ones.
    /// </summary>
    internal void KeepTimeOf(WorkbenchInstance held)
    {
        if (HasQueueOf(held))
            (craftQueue, craftTimeLeft) = (held.Clone().craftQueue, held.craftTimeLeft);
    }

    /// <summary>Index of the batch that was finished for gems since the given state, or -1.</summary>
    internal int FindBoostedSince(WorkbenchInstance held) => craftQueue.Count < held.craftQueue.Count ? -1
        : Enumerable.Range(0, craftQueue.Count).FirstOrDefault(
            index => craftQueue[index].isBoosted && held.craftQueue.ElementAtOrDefault(index)?.isBoosted != true, -1);

    /// <summary>Whether the other record has the same players, and the same batches in the same state.</summary>
    internal bool Holds(WorkbenchInstance other) => interactingPlayers.SequenceEqual(other.interactingPlayers) && HasQueueOf(other);

    private bool HasQueueOf(WorkbenchInstance other) => craftQueue.Select(Content).SequenceEqual(other.craftQueue.Select(Content));

    private static (string, int, bool) Content(WorkbenchCraftItem item) => (item.schemeName, item.amount, item.completed);
}
