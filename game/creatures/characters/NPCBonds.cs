using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// What ties a villager to the stage of his life. Whose workplace is gone waits in the village for another, and without a village he
/// is as free as before. For the host.
/// </summary>
internal sealed class NPCBonds(string npcType, IReadOnlyList<NPCState> stages) : ISubBean
{
    /// <summary>Seconds in which a saved world may bring the buildings among which he lives.</summary>
    private const int LongestStart = 60;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;

    /// <summary>Seconds since his village and his workplace were seen last.</summary>
    private int missedFor;

    /// <summary>They have been there since he came.</summary>
    private bool hasHome;

    /// <summary>Once a second.</summary>
    /// <returns>The stage to which he falls back; the same when he misses nothing.</returns>
    public int Check(int stage, string? workplace)
    {
        var next = Find(NPCActions.MoveToVillage) >= 0 && buildingManager.GetBoundaryPosts().Count == 0 ? 0
            : stages[stage].IsAtWork && skillManager.GetSpecialBuildingPosition(npcType).Guid != workplace ? Find(NPCActions.MoveToWorkplace)
            : stage;
        if (next < 0 || next == stage)
            (missedFor, hasHome) = (0, true);
        // After a start, buildings come later than he does.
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
