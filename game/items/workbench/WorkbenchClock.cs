using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>
/// Lets the seconds of the queues pass. Every client counts for what its panels show; only the host finishes a batch or lets a
/// dish burn, and serves what the cook has made.
/// </summary>
internal sealed class WorkbenchClock : ISubBean
{
    private const string Cook = "NPC/Cook";

    /// <summary>What is left until the host has its say.</summary>
    private const float Nearly = 0.001f;

    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    public bool IsCookAtWork => skillManager.IsSpecialistActive(Cook);

    /// <summary>The next state when a batch has got ready or a dish has burnt, else null.</summary>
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
            Finish(next, first);
        return next;
    }

    /// <summary>A workbench stands still when nobody is at it. Who has left the game is not.</summary>
    private bool IsAnybodyAt(WorkbenchInstance workbench)
    {
        foreach (var player in workbench.interactingPlayers)
            if (playersIdManager.GetPlayerInstance(player) is not null)
                return true;
        return false;
    }

    /// <summary>Lets finished dishes wait, and returns one that has waited for too long.</summary>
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

    private void Finish(WorkbenchInstance workbench, int index)
    {
        var item = workbench.craftQueue[index];
        workbench.CompleteItem(index, boosted: false);
        if (!item.isCulinaryRecipe || !workbench.isCookOven || !IsCookAtWork
            || craftManager.GetCraftSchemeByName(item.schemeName)?.GetCraftResult() is not { Item: not null } result)
            return;
        // Beside a full crate the dish waits, and she sees that it doesn't burn.
        if (skillManager.AddItemToNPCBox(Cook, result.Item.GetName(), item.amount * result.OutAmount))
            workbench.RemoveAt(index, cancelled: false);
    }
}
