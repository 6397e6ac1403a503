using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Moves a villager back in the stages of his life when he loses his home. Without his workplace, he waits in the village for another one.
/// Without the village, he is free again. Only the host uses it.
/// </summary>
internal sealed class NPCStageFallback(string npcType, IReadOnlyList<NPCState> stages) : ISubBean
{
    /// <summary>Seconds after the start within which the buildings of a saved world may appear.</summary>
    private const int LongestStart = 60;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>Seconds for which the villager's village or workplace has been missing.</summary>
    private int missedFor;

    /// <summary>Whether the village and the workplace have been there since the villager appeared.</summary>
    private bool hasHome;

    /// <summary>Has to be called once a second.</summary>
    /// <returns>The stage to which the villager falls back, or his current one if nothing is missing.</returns>
    public int Check(int stage, string? workplace)
    {
        var next = Find(NPCActions.MoveToVillage) >= 0 && buildingManager.GetBoundaryPosts().Count == 0 ? 0
            : stages[stage].IsAtWork && skillManager.GetSpecialBuildingPosition(npcType).Guid != workplace
                ? Find(NPCActions.MoveToWorkplace)
            : stage;
        if (next < 0 || next == stage)
            (missedFor, hasHome) = (0, true);
        // After the start, buildings appear later than villagers.
        else if (++missedFor > (hasHome ? 1 : LongestStart))
            return next;
        return stage;
    }

    private int Find(NPCActions action)
    {
        for (var i = 0; i < stages.Count; i++)
            if (stages[i].DialogAction == action)
                return i;
        return -1;
    }
}
