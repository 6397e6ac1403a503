using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Works out what has happened at a workbench by comparing its states before and after.</summary>
internal static class WorkbenchChanges
{
    public static List<(int Slot, WorkbenchAction Action)> Between(WorkbenchInstance before, WorkbenchInstance after)
    {
        var (old, now) = (before.craftQueue, after.craftQueue);
        if (now.Count < old.Count)
            return [(0, after.craftCancelled ? WorkbenchAction.CraftCancelled : WorkbenchAction.CraftCompleted)];
        var changes = new List<(int, WorkbenchAction)>();
        for (var i = 0; i < now.Count; i++)
        {
            var was = i < old.Count ? old[i] : null;
            if (now[i].completed && was?.completed != true)
                changes.Add((i, WorkbenchAction.CraftCompleted));
            if (now[i].IsCombusted() && was?.IsCombusted() != true)
                changes.Add((i, WorkbenchAction.CraftCombusted));
        }
        if (now.Count > old.Count || changes.Count == 0)
            changes.Insert(0, (0, WorkbenchAction.CraftStarted));
        return changes;
    }

    /// <summary>The items that batches are worth, by item tag.</summary>
    public static Dictionary<string, int> Content(IEnumerable<WorkbenchCraftItem> items, ICraftManager craftManager)
    {
        var content = new Dictionary<string, int>();
        foreach (var batch in items)
            if (craftManager.GetCraftSchemeByName(batch.schemeName) is { } scheme)
                foreach (var (item, count) in Content(batch, scheme))
                    content[item.GetName()] = content.GetValueOrDefault(item.GetName()) + count;
        return content;
    }

    /// <summary>The items that a batch is worth: its result if it is finished, otherwise its components.</summary>
    public static IEnumerable<(IItemInfo Item, int Count)> Content(WorkbenchCraftItem item, ICraftScheme scheme) => item switch
    {
        { completed: false } => scheme.GetNeededParts().Select(part => ((IItemInfo)part.Item, part.NeededAmount * item.amount)),
        _ when item.IsCombusted() && scheme is CulinaryRecipe { CombustedItem: { } burnt } => [(burnt, item.amount)],
        _ => [(scheme.GetCraftResult().Item, scheme.GetCraftResult().OutAmount * item.amount)],
    };
}
