using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The buildings of one specialist, and the level that he reaches with them.</summary>
internal sealed class Workshop(NPCLevelInfo level)
{
    private readonly List<NPCSpecialBuilding> buildings = [];

    public NPCLevelInfo Needs { get; } = level;

    /// <summary>The specialist's buildings, in the order in which they were added.</summary>
    public IReadOnlyList<NPCSpecialBuilding> Buildings => buildings;

    /// <summary>The specialist's workplace, or null.</summary>
    public NPCSpecialBuilding? Main { get; private set; }

    public int Skill { get; private set; }

    /// <summary>The level that the specialist could reach.</summary>
    public int PotentialLevel { get; set; } = 1;

    /// <summary>The level that the specialist has.</summary>
    public int Level { get; set; } = 1;

    public NPCBoxState? Box { get; set; }

    /// <summary>
    /// The first building that the specialist asks for and that doesn't stand near his workplace. Without a workplace, it is the first of
    /// all.
    /// </summary>
    public string? NextNeeded => Needs.NpcBuildingsOrder.FirstOrDefault(name => Main is not { } main
        || !buildings.Exists(building =>
            NameOf(building) == name && Distance(building, main) <= building.GlobalRadius + main.GlobalRadius));

    public int SkillLevel => LevelOf(Skill, Needs.NeededSkillPerLevel);

    public static string NameOf(NPCSpecialBuilding building) => building.SceneObject.GetAbove<AnchoredBuilding>()?.BuildingName ?? "";

    public void Add(NPCSpecialBuilding building)
    {
        if (!buildings.Contains(building))
            buildings.Add(building);
    }

    public void Remove(NPCSpecialBuilding building)
    {
        buildings.Remove(building);
        if (Box?.Box.SceneObject == building.SceneObject)
            Box = null;
    }

    /// <summary>
    /// Calculates the skill. Each type of building near the workplace counts once, and further workplaces add nothing. Without a workplace,
    /// the skill stays as it was.
    /// </summary>
    public void Recount()
    {
        if (Main is null || !buildings.Contains(Main))
            Main = buildings.Find(building => building.MainBuilding);
        if (Main is { } main)
            Skill = main.SkillBonus + buildings
                .Where(building => !building.MainBuilding && Distance(building, main) < building.GlobalRadius + main.GlobalRadius)
                .DistinctBy(NameOf).Sum(building => building.SkillBonus);
    }

    public int ComfortLevel(int comfort) => LevelOf(comfort, Needs.NeededComfortPerLevel);

    private static int LevelOf(int points, int perLevel) => perLevel > 0 ? Math.Max(1, points / perLevel) : 1;

    private static float Distance(NPCSpecialBuilding one, NPCSpecialBuilding other) =>
        System.Numerics.Vector3.Distance(one.Transform.Position, other.Transform.Position);
}
