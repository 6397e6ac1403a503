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

/// <summary>Told on every client when a workbench or its queue changes.</summary>
public abstract class OnWorkbenchEvent : BaseEvent;

/// <param name="SlotIdx">The entry that was finished, else 0.</param>
/// <param name="Workbench">Only for one that was created.</param>
public readonly record struct OnWorkbenchEventParameters(string Guid, int SlotIdx, WorkbenchAction Action,
    WorkbenchController? Workbench = null);
