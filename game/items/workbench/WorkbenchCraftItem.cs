using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>A batch in the queue of a workbench.</summary>
[NetworkType(234, ListCode = 233)]
public sealed class WorkbenchCraftItem
{
    public string schemeName = "";

    /// <summary>Number of crafts.</summary>
    public int amount;

    /// <summary>Seconds that the batch needs.</summary>
    public float craftTime;

    /// <summary>Waits to be taken.</summary>
    public bool completed;

    /// <summary>Seconds that a finished dish has waited, and may wait.</summary>
    public float currCombustionTime;

    public float fullCombustionTime;
    public bool isCulinaryRecipe;

    /// <summary>Finished for gems: it never burns.</summary>
    public bool isBoosted;

    public long completionTime;

    public bool IsCompleted() => completed;

    public void SetCompleted(bool value) => completed = value;

    public bool IsCombusted() => isCulinaryRecipe && completed && !isBoosted && currCombustionTime >= fullCombustionTime;

    public WorkbenchCraftItem Clone() => (WorkbenchCraftItem)MemberwiseClone();
}
