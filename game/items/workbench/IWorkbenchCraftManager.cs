using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The workbenches and cooking places of the room and their queues, which all players share.</summary>
public interface IWorkbenchCraftManager : IPostResolved, IEventController<OnWorkbenchEvent, OnWorkbenchEventParameters>
{
    List<WorkbenchInstance> GetWorkbenchInstances();

    /// <summary>A workbench was built.</summary>
    void NewWorkbench(string buildingName, Vector3 position, Quaternion rotation);

    void RemoveWorkbench(string id);

    /// <summary>Opens its panel, or closes it.</summary>
    void UseWorkbench(WorkbenchInstance workbench);

    /// <summary>The local player has closed its panel.</summary>
    void AbandonWorkbench(WorkbenchInstance workbench);

    /// <param name="craftTime">Seconds of work to be saved; 0 takes those of one craft.</param>
    int GetInstaCraftCost(string craftName, float craftTime);

    bool IsInstaCraftAvailable(string craftName, float craftTime);

    /// <summary>The building is a workbench or a cooking place.</summary>
    bool IsWorkbench(string buildingType);

    void SendWorkbenchEvent(OnWorkbenchEventParameters p);

    WorkbenchInstance? GetWorkbenchInstance(string guid);
}
