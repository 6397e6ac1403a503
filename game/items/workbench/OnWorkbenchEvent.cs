using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

public enum WorkbenchAction
{
    Created = 0,
    Removed = 1,
    CraftCompleted = 2,
    CraftStarted = 3,
    CraftCancelled = 4,
    CraftCombusted = 5,
}

/// <summary>Raised on every client when a workbench or its queue changes.</summary>
public abstract class OnWorkbenchEvent : BaseEvent;

/// <param name="SlotIdx">Index of the batch that was finished or has burnt; otherwise 0.</param>
/// <param name="Workbench">The workbench, for <see cref="WorkbenchAction.Created"/> only.</param>
public readonly record struct OnWorkbenchEventParameters(string Guid, int SlotIdx, WorkbenchAction Action,
    WorkbenchController? Workbench = null);
