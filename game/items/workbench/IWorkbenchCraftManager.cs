using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// The workbenches and cooking places of the room with their queues, shared by all players. The host decides on every change of a queue,
/// and answers are called when it has. Components and gems are taken with the request, and returned if it is refused.
/// </summary>
public interface IWorkbenchCraftManager : IPostResolved, IEventController<OnWorkbenchEvent, OnWorkbenchEventParameters>
{
    List<WorkbenchInstance> GetWorkbenchInstances();

    /// <summary>Creates a workbench that the player has built.</summary>
    /// <param name="price">What the player has paid for the workbench; null for nothing.</param>
    void NewWorkbench(string buildingName, Vector3 position, Quaternion rotation, HandOver? price = null);

    /// <summary>Takes a workbench down, and drops the contents of its queue.</summary>
    /// <param name="parts">What the player gets back for the workbench; null for nothing.</param>
    void RemoveWorkbench(string id, HandOver? parts = null);

    /// <summary>Moves a workbench to another place.</summary>
    void MoveWorkbench(WorkbenchInstance workbench, Vector3 position);

    /// <summary>Opens the screen of a workbench, or closes it.</summary>
    void UseWorkbench(WorkbenchInstance workbench);

    /// <summary>Called when the local player has closed the screen of a workbench.</summary>
    void AbandonWorkbench(WorkbenchInstance workbench);

    /// <summary>Adds a batch to the queue. Refused if components are missing.</summary>
    void AddCraftToQueue(WorkbenchInstance workbench, string schemeName, int amount, Action<bool>? answer = null);

    /// <summary>Removes an unfinished batch from the queue, and gives its components back.</summary>
    void RemoveCraftFromQueue(WorkbenchInstance workbench, int index, Action<bool>? answer = null);

    void ChangeCraftAmount(WorkbenchInstance workbench, int index, int newAmount, Action<bool>? answer = null);

    /// <summary>Whether a batch is finished and the inventory has room for the whole result.</summary>
    bool CanBeClaimed(WorkbenchInstance workbench, int index);

    /// <summary>Takes a finished batch out of the queue.</summary>
    /// <param name="slotPos">Where on the screen the icon of the result starts to fly.</param>
    void ClaimItem(WorkbenchInstance workbench, int index, Vector2 slotPos, Action<bool>? answer = null);

    /// <param name="craftTime">Seconds of work to skip; 0 for those of a single craft.</param>
    int GetInstaCraftCost(string craftName, float craftTime);

    bool IsInstaCraftAvailable(string craftName, float craftTime);

    /// <summary>Finishes a batch at once, for gems.</summary>
    /// <param name="index">Index in the queue; below 0 for a new batch, which needs its components.</param>
    void CraftInstantly(WorkbenchInstance workbench, int index, string craftName, int amount, float craftTime, Action<bool>? answer = null);

    /// <summary>Whether the building is a workbench or a cooking place.</summary>
    bool IsWorkbench(string buildingType);

    void SendWorkbenchEvent(OnWorkbenchEventParameters p);

    WorkbenchInstance? GetWorkbenchInstance(string guid);
}
