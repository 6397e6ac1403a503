using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// The workbenches and cooking places of the room and their queues, which all players share. The host decides on every change of
/// a queue; answers come when it has. Components and gems are taken when something is asked for, and come back with a no.
/// </summary>
public interface IWorkbenchCraftManager : IPostResolved, IEventController<OnWorkbenchEvent, OnWorkbenchEventParameters>
{
    List<WorkbenchInstance> GetWorkbenchInstances();

    /// <summary>A workbench was built.</summary>
    /// <param name="price">What the player has paid for it.</param>
    void NewWorkbench(string buildingName, Vector3 position, Quaternion rotation, HandOver? price = null);

    /// <summary>What its queue holds is left on the ground.</summary>
    /// <param name="parts">What the player gets for the workbench itself.</param>
    void RemoveWorkbench(string id, HandOver? parts = null);

    /// <summary>It stands somewhere else now.</summary>
    void MoveWorkbench(WorkbenchInstance workbench, Vector3 position);

    /// <summary>Opens its panel, or closes it.</summary>
    void UseWorkbench(WorkbenchInstance workbench);

    /// <summary>The local player has closed its panel.</summary>
    void AbandonWorkbench(WorkbenchInstance workbench);

    /// <summary>Refused without the components.</summary>
    void AddCraftToQueue(WorkbenchInstance workbench, string schemeName, int amount, Action<bool>? answer = null);

    /// <summary>Takes a batch back that is not finished, and gives its components back.</summary>
    void RemoveCraftFromQueue(WorkbenchInstance workbench, int index, Action<bool>? answer = null);

    void ChangeCraftAmount(WorkbenchInstance workbench, int index, int newAmount, Action<bool>? answer = null);

    /// <summary>The inventory could take the whole result.</summary>
    bool CanBeClaimed(WorkbenchInstance workbench, int index);

    /// <summary>Takes what is finished.</summary>
    /// <param name="slotPos">Where on the screen its icon starts to fly.</param>
    void ClaimItem(WorkbenchInstance workbench, int index, Vector2 slotPos, Action<bool>? answer = null);

    /// <param name="craftTime">Seconds of work to be saved; 0 takes those of one craft.</param>
    int GetInstaCraftCost(string craftName, float craftTime);

    bool IsInstaCraftAvailable(string craftName, float craftTime);

    /// <summary>Has a batch finished at once, for gems.</summary>
    /// <param name="index">Below 0 for a new batch, which needs its components.</param>
    void CraftInstantly(WorkbenchInstance workbench, int index, string craftName, int amount, float craftTime, Action<bool>? answer = null);

    /// <summary>The building is a workbench or a cooking place.</summary>
    bool IsWorkbench(string buildingType);

    void SendWorkbenchEvent(OnWorkbenchEventParameters p);

    WorkbenchInstance? GetWorkbenchInstance(string guid);
}
