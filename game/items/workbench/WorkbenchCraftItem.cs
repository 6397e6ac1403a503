using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>A batch in the queue of a workbench.</summary>
[NetworkType(234, ListCode = 233)]
public sealed class WorkbenchCraftItem
{
    public string schemeName = "";

    /// <summary>How many times the recipe is made.</summary>
    public int amount;

    /// <summary>Seconds of work for the whole batch.</summary>
    public float craftTime;

    /// <summary>Whether the batch is finished and waits to be taken.</summary>
    public bool completed;

    /// <summary>Seconds that a finished dish has waited. It burns after <see cref="fullCombustionTime"/>.</summary>
    public float currCombustionTime;

    public float fullCombustionTime;
    public bool isCulinaryRecipe;

    /// <summary>Whether the batch was finished for gems, in which case it never burns.</summary>
    public bool isBoosted;

    public long completionTime;

    public bool IsCompleted() => completed;

    public void SetCompleted(bool value) => completed = value;

    public bool IsCombusted() => isCulinaryRecipe && completed && !isBoosted && currCombustionTime >= fullCombustionTime;

    public WorkbenchCraftItem Clone() => (WorkbenchCraftItem)MemberwiseClone();
}
