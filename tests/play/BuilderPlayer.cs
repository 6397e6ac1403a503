using System.Globalization;
using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A player who gathers, crafts and builds.</summary>
internal class BuilderPlayer(EngineOptions? options = null) : SoloPlayer(options)
{
    /// <summary>Whether the player gets to places at once. Woods and ponds can stop a player who runs straight on.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Reads a place from a row of test data, as in "1.2 0 -4".</summary>
    public static Vector3 At(string place) =>
        new([.. place.Split(' ').Select(part => float.Parse(part, CultureInfo.InvariantCulture))]);

    /// <summary>Goes to one thing after the other until the bag has enough of an item.</summary>
    public void Gather(string item, int count, params string[] kinds)
    {
        while (Count(item) < count)
        {
            var (had, thing) = (Count(item), Nearest(kinds));
            if (IsHurried)
                Shorten(thing.WorldPosition - new Vector3(0, 0, 0.8f));
            else
                RunTo(thing.WorldPosition);
            // The place may offer something else first.
            for (var tries = 0; Count(item) == had; tries++)
            {
                Assert.True(tries < 8, $"There is no {item} in {thing.TreeTypeId}.");
                Tap(Key.E);
                Step(25);
                Until(() => !Avatar!.IsCollecting, "The player has finished gathering");
                Step(50);
            }
        }
    }

    /// <summary>Founds a village in which the player knows every plan and pays for nothing.</summary>
    /// <param name="post">Position of the boundary post relative to the player, in metres.</param>
    /// <param name="floor">Position of the top of the house's first floor.</param>
    /// <param name="yaw">Yaw of the house in degrees.</param>
    public IBuildingManager Settle(Vector3 post, Vector3 floor, HouseDrawing house, float yaw = 0)
    {
        var buildings = Game.Bean<IBuildingManager>();
        Game.In(() =>
        {
            buildings.UnlockAllScheme();
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(
                BuildingType.BoundaryPost, Position + post, Quaternion.Identity, grounded: true, moved: false, null);
            house.Raise(buildings, floor - Vector3.UnitY * FloorPlan.Step, yaw);
        });
        Step(5);
        return buildings;
    }

    /// <summary>Moves the player a long way at once.</summary>
    public void Shorten(Vector3 place)
    {
        Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(place));
        Until(() => !Avatar!.GetRigidbody().IsKinematic, "The land at the new place is loaded");
    }

    /// <summary>Returns the point of the ground above or below a place; the origin if no land is loaded there.</summary>
    public Vector3 GroundAt(Vector3 place) => Game.In(() =>
        Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : default);

    private TreeInstanceInfo Nearest(string[] kinds)
    {
        var things = new List<TreeInstanceInfo>();
        Until(() =>
        {
            Game.Bean<ITerrainTreesManager>().GetTreesOfType<TrashInfo>(things);
            Game.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(things);
            things.RemoveAll(thing => !thing.Enabled || !thing.IsFull || !kinds.Contains(thing.TreeTypeId));
            return things.Count > 0;
        }, $"The player finds one of {string.Join(", ", kinds)}");
        return things.MinBy(thing => Vector3.Distance(thing.WorldPosition, Position));
    }
}
