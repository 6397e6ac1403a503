using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Fills the box of a specialist from time to time.</summary>
internal sealed class NPCBoxState
{
    private readonly Func<int> level;
    private readonly Func<bool> isFilled;
    private readonly SlowUpdateProc rewardProc;

    /// <param name="level">Returns the specialist's current level.</param>
    /// <param name="isFilled">Returns whether the specialist is at work. The box is only filled then.</param>
    public NPCBoxState(NPCBox box, Func<int> level, Func<bool> isFilled)
    {
        (Box, this.level, this.isFilled) = (box, level, isFilled);
        rewardProc = new(NextReward, box.FillInterval);
        rewardProc.Reset();
    }

    public NPCBox Box { get; }

    public void ProccessUpdate(float seconds) => rewardProc.ProceedOnFixedUpdate(seconds);

    /// <summary>Adds one gift for each level that the specialist has. An item that is chosen twice is only added once.</summary>
    private void NextReward()
    {
        var rows = Box.LevelsRewards;
        if (rows.Count == 0 || !isFilled())
            return;
        var random = Box.Engine.Random;
        var gifts = new Dictionary<string, int>();
        for (var i = 0; i < level(); i++)
        {
            var row = rows[Math.Min(i, rows.Count - 1)];
            var gift = row[random.Next(row.Count)];
            gifts.TryAdd(gift.ItemType, random.Next(gift.ItemAmountMin, gift.ItemAmountMax + 1));
        }
        Box.AddItems(gifts);
    }
}
