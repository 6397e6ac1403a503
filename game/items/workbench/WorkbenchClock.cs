using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// Advances the timers of workbenches. Every client does so for its screens, but only the host finishes batches, lets dishes burn, and puts
/// the dishes of the cook into her box.
/// </summary>
internal sealed class WorkbenchClock : ISubBean
{
    private const string Cook = "NPC/Cook";

    /// <summary>Seconds that stay on a timer until the host has confirmed its end.</summary>
    private const float Nearly = 0.001f;

    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    public bool IsCookAtWork => skillManager.IsSpecialistActive(Cook);

    /// <summary>
    /// Advances the timers of a workbench. On the host, returns its next state if a batch was finished or a dish has burnt; otherwise null.
    /// </summary>
    public WorkbenchInstance? Advance(WorkbenchInstance workbench, float seconds, bool isHost)
    {
        var first = workbench.GetFirstCraftableItemIdx();
        var isReady = false;
        if (workbench.craftTimeLeft <= 0)
            workbench.ResetTimer();
        if (first >= 0 && (workbench.isCookingPlace || IsAnybodyAt(workbench)))
        {
            isReady = workbench.craftTimeLeft <= seconds;
            workbench.craftTimeLeft = Math.Max(Nearly, workbench.craftTimeLeft - seconds);
        }
        var burnt = Burn(workbench, seconds);
        if (!isHost || !isReady && burnt is null)
            return null;
        var next = workbench.Clone();
        if (burnt is not null)
            next.craftQueue[workbench.craftQueue.IndexOf(burnt)].currCombustionTime = burnt.fullCombustionTime;
        if (isReady)
        {
            next.CompleteItem(first, boosted: false);
            PutIntoCookBox(next, first);
        }
        return next;
    }

    /// <summary>
    /// Moves a finished dish from the cook's oven into her box. Only the host may call this. If her box is full or missing, the dish stays
    /// in the queue. The cook keeps it from burning.
    /// </summary>
    public void PutIntoCookBox(WorkbenchInstance workbench, int index)
    {
        var item = workbench.craftQueue[index];
        if (item.isCulinaryRecipe && workbench.isCookOven && IsCookAtWork
            && craftManager.GetCraftSchemeByName(item.schemeName)?.GetCraftResult() is { Item: not null } result
            && skillManager.AddItemToNPCBox(Cook, result.Item.GetName(), item.amount * result.OutAmount))
            workbench.RemoveAt(index, cancelled: false);
    }

    /// <summary>Whether a player is at the workbench, which stands still otherwise. Players who have left the game don't count.</summary>
    private bool IsAnybodyAt(WorkbenchInstance workbench)
    {
        foreach (var player in workbench.interactingPlayers)
            if (playersIdManager.GetPlayerInstance(player) is not null)
                return true;
        return false;
    }

    /// <summary>Advances the waiting time of finished dishes. Returns a dish that has waited too long, or null.</summary>
    private WorkbenchCraftItem? Burn(WorkbenchInstance workbench, float seconds)
    {
        WorkbenchCraftItem? burnt = null;
        foreach (var item in workbench.craftQueue)
        {
            if (!item.completed || !item.isCulinaryRecipe || item.isBoosted || item.IsCombusted() || workbench.isCookOven && IsCookAtWork)
                continue;
            if (item.currCombustionTime + seconds >= item.fullCombustionTime)
                burnt = item;
            item.currCombustionTime = Math.Min(item.currCombustionTime + seconds, item.fullCombustionTime - Nearly);
        }
        return burnt;
    }
}
