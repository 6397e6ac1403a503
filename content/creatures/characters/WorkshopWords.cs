using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>What makes a building a workshop of a neighbour.</summary>
public static class WorkshopWords
{
    private static readonly Dictionary<string, (Neighbour Owner, int Skill, bool IsMain)> all = Neighbours.All
        .SelectMany(owner => owner.Workshop.Select((piece, i) => (piece.Building, Value: (owner, piece.Skill, IsMain: i == 0))))
        .ToDictionary(piece => piece.Building, piece => piece.Value);

    /// <summary>The needs of all neighbours.</summary>
    public static IReadOnlyList<NPCLevelInfo> Levels { get; } =
        [.. Neighbours.All.Select(one => new NPCLevelInfo(one.Tag, one.SkillPerLevel, one.ComfortPerLevel, [.. one.Workshop.Select(piece => piece.Building)]))];

    /// <summary>Gives a building what its tag asks for; nothing to one that is no workshop.</summary>
    /// <param name="place">Where its owner works, for the first of his workshops.</param>
    public static ObjectBuilder Workshop(this ObjectBuilder made, string building, SceneObject? place = null)
    {
        if (!all.TryGetValue(building, out var piece))
            return made;
        made.With<NPCSpecialBuilding>(workshop =>
        {
            (workshop.NpcType, workshop.SkillBonus, workshop.MainBuilding) = (piece.Owner.Tag, piece.Skill, piece.IsMain);
            (workshop.LocalRadius, workshop.GlobalRadius, workshop.NpcPlace) = (Neighbours.LocalRadius, Neighbours.GlobalRadius, place);
        });
        return !building.Contains("/Box", StringComparison.Ordinal) ? made : made.With<NPCBox>(box =>
        {
            (box.FillIntervalMin, box.FillIntervalMax) = (Neighbours.BoxFillsEvery, Neighbours.BoxFillsEvery);
            box.LevelsRewards = [.. piece.Owner.Box.Select(row => row.Select(gift => new NPCBoxRewardInfo(gift.Item, gift.From, gift.To)).ToArray())];
        });
    }
}
