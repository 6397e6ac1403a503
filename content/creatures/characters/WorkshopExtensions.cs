using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>Turns a building into a part of a villager's workshop.</summary>
public static class WorkshopExtensions
{
    private static readonly Dictionary<string, (Neighbour Owner, int Skill)> all = Neighbours.All
        .SelectMany(owner => owner.Workshop.Select(piece => (piece.Building, Value: (owner, piece.Skill))))
        .ToDictionary(piece => piece.Building, piece => piece.Value);

    /// <summary>
    /// Where the villager works, relative to the building, and his yaw in degrees: he faces the building, or sits on it. The mesh is what he
    /// makes, which lies there from his first day at work on.
    /// </summary>
    private static readonly Dictionary<string, (Vector3 Place, float Yaw, Mesh Work)> places = new()
    {
        [BuildingType.CookStoneOven] = (new(0, 0, 1.3f), 180, CookThings.Soup),
        [BuildingType.WoodmanChair] = (default, 0, WoodmanThings.Billets),
        [BuildingType.HunterWorkbench] = (new(0, 0, 0.7f), 180, HunterThings.NewArrows),
    };

    /// <summary>What each villager needs to reach the next level.</summary>
    public static IReadOnlyList<NPCLevelInfo> Levels { get; } =
        [.. Neighbours.All.Select(one =>
            new NPCLevelInfo(one.Tag, one.SkillPerLevel, one.ComfortPerLevel, [.. one.Workshop.Select(piece => piece.Building)]))];

    /// <summary>
    /// Adds the parts of a workshop that belong to a building's tag. Does nothing for a building that belongs to no workshop.
    /// </summary>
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
            made.Child("Place", place => place.At(stand.Place).Turned(stand.Yaw).Kept(built => workshop.NpcPlace = built))
                .Child("Work", work => work.Piece(stand.Work).Inactive().Kept(built => workshop.ActiveStateParts = [built]));
        if (!building.Contains("/Box", StringComparison.Ordinal))
            return made;
        // Previews get no collider for opening the box: each collider of a preview counts as room that the building needs.
        if (made.Built.Get<AnchoredBuilding>() is not { IsPreview: true })
            made.With<BoxCollider>(reach => (reach.Size, reach.Offset, reach.IsTrigger) = (new(3.2f, 2, 3.2f), Vector3.UnitY, true));
        made.With<NPCBox>(box =>
        {
            (box.FillIntervalMin, box.FillIntervalMax) = (Neighbours.BoxFillsEvery, Neighbours.BoxFillsEvery);
            box.LevelsRewards =
                [.. piece.Owner.Box.Select(row => row.Select(gift => new NPCBoxRewardInfo(gift.Item, gift.From, gift.To)).ToArray())];
        });
        return made;
    }
}
