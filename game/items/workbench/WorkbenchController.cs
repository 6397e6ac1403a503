namespace Drelan.Kesh.Mission.Craft;

/// <summary>On the object of a workbench: lets the player use it.</summary>
public class WorkbenchController : Component
{
    /// <summary>The record it shows.</summary>
    public WorkbenchInstance? WorkbenchInstance { get; private set; }

    public void SetInstance(WorkbenchInstance instance) => WorkbenchInstance = instance;
}

/// <summary>The same for a fire.</summary>
public sealed class CookingPlaceController : WorkbenchController
{
    /// <summary>It is the oven of the village's cook.</summary>
    public bool IsCookOven { get; set; }
}
