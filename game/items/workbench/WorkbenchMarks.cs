using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Map;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Marks workbenches and cooking places on the shared map, if their kind has a map icon. Only the host does so.</summary>
[Singleton]
[PostResolveDependency(typeof(IWorkbenchCraftManager), typeof(IMapManager), typeof(IDatabaseManager))]
public sealed class WorkbenchMarks : Component, IPostResolved
{
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private readonly Dictionary<string, MapMark> marks = [];

    public void PostResolved()
    {
        if (!Engine.Rooms.IsMaster)
            return;
        workbenchCraftManager.AddListener<OnWorkbenchEvent>(Hear, EventContextType.Scene);
        foreach (var workbench in workbenchCraftManager.GetWorkbenchInstances())
            Add(workbench);
    }

    private void Hear(OnWorkbenchEventParameters told)
    {
        if (told.Workbench?.WorkbenchInstance is { } workbench)
            Add(workbench);
        else if (told.Action == WorkbenchAction.Removed && marks.Remove(told.Guid, out var mark))
            mapManager.RemoveSyncMark(mark);
    }

    private void Add(WorkbenchInstance workbench)
    {
        if (!workbenchCraftManager.IsWorkbench(workbench.buildingName)
            || databaseManager.GetInfo<IBuildingInfo>(workbench.buildingName)?.GetMapIcon() is null)
            return;
        var mark = new MapMark(workbench.position, MarkType.Building) { buildingName = workbench.buildingName };
        if (marks.TryAdd(workbench.guid, mark))
            mapManager.AddSyncMark(mark);
    }
}
