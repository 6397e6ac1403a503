using System.Numerics;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>What makes a building a workshop of a neighbour.</summary>
public static class WorkshopWords
{
    private static readonly Dictionary<string, (Neighbour Owner, int Skill)> all = Neighbours.All
        .SelectMany(owner => owner.Workshop.Select(piece => (piece.Building, Value: (owner, piece.Skill))))
        .ToDictionary(piece => piece.Building, piece => piece.Value);

    /// <summary>Where somebody works, as seen from the building, and the degrees by which he is turned: towards it, or sitting on it.</summary>
    private static readonly Dictionary<string, (Vector3 Place, float Yaw)> places = new()
    {
        [BuildingType.CookStoneOven] = (new(0, 0, 1.3f), 180),
        [BuildingType.WoodmanChair] = (default, 0),
        [BuildingType.HunterWorkbench] = (new(0, 0, 0.7f), 180),
    };

    /// <summary>The needs of all neighbours.</summary>
    public static IReadOnlyList<NPCLevelInfo> Levels { get; } =
        [.. Neighbours.All.Select(one => new NPCLevelInfo(one.Tag, one.SkillPerLevel, one.ComfortPerLevel, [.. one.Workshop.Select(piece => piece.Building)]))];

    /// <summary>Gives a building what its tag asks for; nothing to one that is no workshop.</summary>
    public static T Workshop<T>(this T made, string building) where T : ObjectBuilder
    {
        if (!all.TryGetValue(building, out var piece))
            return made;
        made.With<NPCSpecialBuilding>(out var workshop, set =>
        {
            (set.NpcType, set.SkillBonus, set.MainBuilding) = (piece.Owner.Tag, piece.Skill, places.ContainsKey(building));
            (set.LocalRadius, set.GlobalRadius) = (Neighbours.LocalRadius, Neighbours.GlobalRadius);
        });
        if (places.TryGetValue(building, out var stand))
            made.Child("Place", place => place.At(stand.Place).Turned(stand.Yaw).Kept(built => workshop.NpcPlace = built));
        if (!building.Contains("/Box", StringComparison.Ordinal))
            return made;
        // All that a preview has takes room: nobody opens a box before it stands.
        if (made.Built.Get<AnchoredBuilding>() is not { IsPreview: true })
            made.With<BoxCollider>(reach => (reach.Size, reach.Offset, reach.IsTrigger) = (new(3.2f, 2, 3.2f), Vector3.UnitY, true));
        made.With<NPCBox>(box =>
        {
            (box.FillIntervalMin, box.FillIntervalMax) = (Neighbours.BoxFillsEvery, Neighbours.BoxFillsEvery);
            box.LevelsRewards = [.. piece.Owner.Box.Select(row => row.Select(gift => new NPCBoxRewardInfo(gift.Item, gift.From, gift.To)).ToArray())];
        });
        return made;
    }
}
