using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Building;

/// <summary>Building in the running game: its screens, and houses on the land, put up piece by piece as players do it.</summary>
internal static class BuilderTour
{
    private static readonly Vector3 post = new(4, 0, 9);

    public static void House(HouseDrawing drawing)
    {
        Settle();
        Raise(drawing, new(3, 0, 15), 15);
        Look(new(3, 0, 15));
    }

    /// <summary>Builds a house with each piece coloured by how firmly it stands, from red to green.</summary>
    public static void Stability(HouseDrawing drawing)
    {
        House(drawing);
        foreach (var building in Bean<IBuildingManager>().GetBuildingStates())
            if (building.gameObject?.Get<AnchoredBuilding>() is { } piece)
                foreach (var shown in piece.SceneObject.AllBelow<MeshRenderer>())
                    shown.Tint = new(3 * (1 - piece.NormalizedStability), 2.4f * piece.NormalizedStability, 0.3f);
    }

    /// <summary>
    /// Founds a village near the start and unlocks all plans. The player is moved there first, as earlier stops may have led him
    /// elsewhere.
    /// </summary>
    public static void Settle()
    {
        Bean<IPlayerManager>().TeleportPlayer(Ground(default));
        var (buildings, bag) = (Bean<IBuildingManager>(), Bean<IInventoryManager>());
        buildings.UnlockAllScheme();
        foreach (var (item, count)
            in new[] { (ResourceType.Grass, 30), (ResourceType.Stick, 20), (ResourceType.Log, 3), (ResourceType.Plank, 10) })
            bag.AddToInventory(item, count, default);
        buildings.SetFreeBuild(true);
        buildings.BuildOnWorldPoint(BuildingType.BoundaryPost, Ground(post), Maths.Yaw(200), grounded: true, moved: false, null);
        buildings.SetFreeBuild(false);
    }

    public static void Raise(HouseDrawing drawing, Vector3 place, float yaw, int count = int.MaxValue)
    {
        var buildings = Bean<IBuildingManager>();
        buildings.SetFreeBuild(true);
        drawing.Raise(buildings, Ground(place), yaw, count);
        buildings.SetFreeBuild(false);
    }

    private static void Look(Vector3 place) =>
        Bean<ICameraManager>().SetTargetRotation(Ground(place) + Vector3.UnitY * 1.4f, 0.1f, lockCamera: false);

    private static Vector3 Ground(Vector3 place) => Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : place;

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
