using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>A village as large as any, put up in the running game as players would do it, to see what it costs.</summary>
/// <param name="middle">Of its main street, which leads along z.</param>
public sealed class LargeVillage(Vector3 middle)
{
    /// <summary>Metres.</summary>
    private const float HalfLength = 30, Street = 3.2f, Gap = 1.6f;

    private static readonly (string Building, float Z, float Yaw)[] workshops =
        [(BuildingType.WoodmanChair, -24, -90), (BuildingType.CookStoneOven, -17, 90), (BuildingType.HunterWorkbench, -10, -90)];

    private static readonly string[] residents = [.. Neighbours.All.Select(neighbour => neighbour.Tag), NPCName.ImpGreen];

    private static readonly string[] wild =
    [
        MobType.Wolf, MobType.Wolf, MobType.Fox, MobType.Boar, MobType.Deer, MobType.Deer, MobType.Hare, MobType.Hare, MobType.Hare, MobType.Imp, MobType.Owl,
    ];

    private readonly IBuildingManager buildings = Bean<IBuildingManager>();
    private readonly INPCManager people = Bean<INPCManager>();
    private readonly IMobManager creatures = Bean<IMobManager>();

    /// <summary>Where one stands to see all of it.</summary>
    public Vector3 Gate => Ground(0, -HalfLength - 6);

    public int Pieces => buildings.GetBuildingStates().Count;

    /// <summary>Houses in rows, all facing the street.</summary>
    public void Raise(int pieces)
    {
        buildings.SetFreeBuild(true);
        Put(BuildingType.BoundaryPost, 0, 0);
        Put(BuildingType.Bonfire, 0, -20);
        foreach (var (building, z, yaw) in workshops)
            Put(building, MathF.Sign(yaw) * (Street - 0.8f), z, yaw);
        for (var z = -HalfLength; z < HalfLength; z += 12)
            Put(BuildingType.Torch, Street - 0.5f, z);
        HouseDrawing[] drawings = [HouseDrawings.Inn, HouseDrawings.TwoStoreys, HouseDrawings.Cottage, HouseDrawings.Inn, HouseDrawings.ThatchedCottage, HouseDrawings.Cabin];
        var next = 0;
        for (var row = 0; Pieces < pieces; row++)
            foreach (var side in new[] { -1, 1 })
                for (var z = -HalfLength; z < HalfLength && Pieces < pieces;)
                {
                    var drawing = drawings[next++ % drawings.Length];
                    var floors = drawing.Parts.Where(part => part.Piece.Kind == PartType.Floor && part.Place.Y == 0).ToArray();
                    var (left, right, front) = (floors.Min(part => part.Place.X), floors.Max(part => part.Place.X), floors.Min(part => part.Place.Z));
                    // Seen from the street, a house on the right begins where one on the left ends.
                    var first = z + Lattice.HalfCell + (side < 0 ? -left : right);
                    drawing.Raise(buildings, Ground(side * (Street + row * 11 + Lattice.HalfCell - front), first), side * 90, pieces - Pieces);
                    z += right - left + Lattice.Cell + Gap;
                }
        buildings.SetFreeBuild(false);
    }

    /// <summary>Whoever can work there, traders, and creatures from the forest: twenty in all.</summary>
    public void Populate()
    {
        Settle();
        foreach (var (i, kind) in wild.Index())
            creatures.SpawnMobManually(kind, Ground(i % 4 * 3 - 4.5f, i - HalfLength), Maths.Yaw(i * 50));
    }

    /// <summary>People only.</summary>
    public void Settle()
    {
        foreach (var (i, who) in residents.Index())
            people.SpawnNPC(who, Ground(0, i * 5 - 26), Quaternion.Identity, 1000 + i, NPCWorldLayer.Everywhere, i < Neighbours.All.Count ? 2 : 0,
                Bean<INPCSkillManager>().GetSpecialBuildingPosition(who).Guid, saveState: false, forced: true);
        for (var i = 0; i < 5; i++)
            GameEngine.Current.Templates["Characters/Trader"].Instantiate(position: Ground(i % 2 * 4 - 2, i * 4 - 24), rotation: Maths.Yaw(i * 70));
    }

    /// <summary>Sends those who work away from their work, so that they have a way before them again.</summary>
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
