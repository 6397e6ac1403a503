using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Somebody who gathers, crafts and builds.</summary>
internal class Settler(EngineOptions? options = null) : Stranger(options)
{
    /// <summary>Is at once where he wants to be: woods and ponds lie in the way of who runs straight on.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Runs to one of these things after the other, until so much of the item is in the bag.</summary>
    public void Gather(string item, int count, params string[] kinds)
    {
        while (Count(item) < count)
        {
            var (had, thing) = (Count(item), Nearest(kinds));
            if (IsHurried)
                Shorten(thing.WorldPosition - new Vector3(0, 0, 0.8f));
            else
                RunTo(thing.WorldPosition);
            // Something else may lie there too and be offered first.
            for (var tries = 0; Count(item) == had; tries++)
            {
                Assert.True(tries < 8, $"There is no {item} in {thing.TreeTypeId}.");
                Tap(Key.E);
                Step(25);
                Until(() => !Avatar!.IsCollecting, "The end of the work");
                Step(50);
            }
        }
    }

    /// <summary>Founds a village in which he knows every plan and pays for nothing.</summary>
    /// <param name="post">Metres from him to its post.</param>
    /// <param name="floor">Where the top of the house's first floor lies.</param>
    /// <param name="yaw">Degrees by which the house is turned.</param>
    public IBuildingManager Settle(Vector3 post, Vector3 floor, HouseDrawing house, float yaw = 0)
    {
        var buildings = Game.Bean<IBuildingManager>();
        Game.In(() =>
        {
            buildings.UnlockAllScheme();
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(BuildingType.BoundaryPost, Position + post, Quaternion.Identity, grounded: true, moved: false, null);
            house.Raise(buildings, floor - Vector3.UnitY * FloorPlan.Step, yaw);
        });
        Step(5);
        return buildings;
    }

    /// <summary>A long way in no time.</summary>
    public void Shorten(Vector3 place)
    {
        Game.In(() => Game.Bean<IPlayerManager>().TeleportPlayer(place));
        Until(() => !Avatar!.GetRigidbody().IsKinematic, "Ground there");
    }

    private TreeInstanceInfo Nearest(string[] kinds)
    {
        var things = new List<TreeInstanceInfo>();
        Until(() =>
        {
            Game.Bean<ITerrainTreesManager>().GetTreesOfType<TrashInfo>(things);
            Game.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(things);
            things.RemoveAll(thing => !thing.Enabled || !thing.IsFull || !kinds.Contains(thing.TreeTypeId));
            return things.Count > 0;
        }, $"A {kinds[0]}");
        return things.MinBy(thing => Vector3.Distance(thing.WorldPosition, Position));
    }
}
