using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>Builds a village of the largest size in the running game, as players would do it, to measure its cost.</summary>
/// <param name="middle">Middle of the main street, which leads along z.</param>
public sealed class LargeVillage(Vector3 middle)
{
    /// <summary>Half the length of the street, half its width, and the gap between houses, in metres.</summary>
    private const float HalfLength = 30, Street = 3.2f, Gap = 1.6f;

    private static readonly (string Building, float Z, float Yaw)[] workshops =
        [(BuildingType.WoodmanChair, -24, -90), (BuildingType.CookStoneOven, -17, 90), (BuildingType.HunterWorkbench, -10, -90)];

    private static readonly string[] residents = [.. Neighbours.All.Select(neighbour => neighbour.Tag), NPCName.ImpGreen];

    private static readonly string[] wild =
    [
        MobType.Wolf, MobType.Wolf, MobType.Fox, MobType.Boar, MobType.Deer, MobType.Deer, MobType.Hare, MobType.Hare, MobType.Hare,
        MobType.Imp, MobType.Owl,
    ];

    private readonly IBuildingManager buildings = Bean<IBuildingManager>();
    private readonly INPCManager people = Bean<INPCManager>();
    private readonly IMobManager creatures = Bean<IMobManager>();

    /// <summary>A place from which the whole village is visible.</summary>
    public Vector3 Gate => Ground(0, -HalfLength - 6);

    public int Pieces => buildings.GetBuildingStates().Count;

    /// <summary>Builds rows of houses that all face the street, until the village has this number of pieces.</summary>
    public void Raise(int pieces)
    {
        buildings.SetFreeBuild(true);
        Put(BuildingType.BoundaryPost, 0, 0);
        Put(BuildingType.Bonfire, 0, -20);
        foreach (var (building, z, yaw) in workshops)
            Put(building, MathF.Sign(yaw) * (Street - 0.8f), z, yaw);
        for (var z = -HalfLength; z < HalfLength; z += 12)
            Put(BuildingType.Torch, Street - 0.5f, z);
        HouseDrawing[] drawings = [HouseDrawings.Inn, HouseDrawings.TwoStoreys, HouseDrawings.Cottage, HouseDrawings.Inn,
            HouseDrawings.ThatchedCottage, HouseDrawings.Cabin];
        var next = 0;
        for (var row = 0; Pieces < pieces; row++)
            foreach (var side in new[] { -1, 1 })
                for (var z = -HalfLength; z < HalfLength && Pieces < pieces;)
                {
                    var drawing = drawings[next++ % drawings.Length];
                    var floors = drawing.Parts.Where(part => part.Piece.Kind == PartType.Floor && part.Place.Y == 0).ToArray();
                    var (left, right, front) =
                        (floors.Min(part => part.Place.X), floors.Max(part => part.Place.X), floors.Min(part => part.Place.Z));
                    // Houses on opposite sides are turned around: seen from the street, one on the right begins where one on the left ends.
                    var first = z + BuildingGrid.HalfCell + (side < 0 ? -left : right);
                    drawing.Raise(
                        buildings, Ground(side * (Street + row * 11 + BuildingGrid.HalfCell - front), first), side * 90, pieces - Pieces);
                    z += right - left + BuildingGrid.Cell + Gap;
                }
        buildings.SetFreeBuild(false);
    }

    /// <summary>Adds all villagers, traders, and creatures from the forest: twenty in all.</summary>
    public void Populate()
    {
        Settle();
        foreach (var (i, kind) in wild.Index())
            creatures.SpawnMobManually(kind, Ground(i % 4 * 3 - 4.5f, i - HalfLength), Maths.Yaw(i * 50));
    }

    /// <summary>Adds villagers and traders only.</summary>
    public void Settle()
    {
        foreach (var (i, who) in residents.Index())
            people.SpawnNPC(
                who, Ground(0, i * 5 - 26), Quaternion.Identity, 1000 + i, NPCWorldLayer.Everywhere, i < Neighbours.All.Count ? 2 : 0,
                Bean<INPCSkillManager>().GetSpecialBuildingPosition(who).Guid, saveState: false, forced: true);
        for (var i = 0; i < 5; i++)
            GameEngine.Current.Templates["Characters/Trader"].Instantiate(
                position: Ground(i % 2 * 4 - 2, i * 4 - 24), rotation: Maths.Yaw(i * 70));
    }

    /// <summary>Moves the workers away from their workplaces, so that they have to walk back.</summary>
    public void Stir()
    {
        foreach (var neighbour in Neighbours.All)
            foreach (var worker in people.GetNPCsByType(neighbour.Tag))
                worker.Transform.Position = Ground(0, worker.Transform.Position.Z > middle.Z - 12 ? -28 : -2);
    }

    private void Put(string building, float x, float z, float yaw = 0) =>
        buildings.BuildOnWorldPoint(building, Ground(x, z), Maths.Yaw(yaw), grounded: true, moved: false, null);

    private Vector3 Ground(float x, float z)
    {
        var place = middle + new Vector3(x, 0, z);
        return Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : place;
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
