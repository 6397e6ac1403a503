using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>What happens to grass and other plants where something is built.</summary>
public sealed class CoveredPlantsTests
{
    /// <summary>Blades are up to half a metre long, and walls do not stop those of tufts right outside.</summary>
    [Fact]
    public void Grass_beside_a_house_does_not_reach_into_its_rooms()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var floor = player.GroundAt(player.Position + new Vector3(3, 0, 3)) + Vector3.UnitY * FloorPlan.Step;
        player.Settle(new(-5, 0, 0), floor, new HouseDrawing("Straw").Floors(0, 0, 0, 3, 3));
        player.Until(() => Blades().Any(), "The grass has grown");
        var middle = floor + new Vector3(3, 0, 3) * BuildingGrid.HalfCell;
        var inside = 4 * BuildingGrid.HalfCell - 0.15f;
        Assert.DoesNotContain(Blades(), point =>
            point.Y > floor.Y && MathF.Abs(point.X - middle.X) < inside && MathF.Abs(point.Z - middle.Z) < inside);

        IEnumerable<Vector3> Blades() =>
            from field in ((Component)player.Game.Bean<IGPUDrawer>()).SceneObject.AllBelow<InstanceField>()
            from cell in field.Cells
            from tuft in cell.Shown.ToArray()
            where Vector3.Distance(tuft.Position, floor) < 20
            from corner in field.Mesh.Data.Corners
            select tuft.Position + Vector3.Transform(corner.Position * tuft.Scale, Maths.Yaw(tuft.Yaw));
    }

    [Fact]
    public void Plants_do_not_grow_through_a_floor_and_no_item_is_lost_below_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, buildings, land) = (player.Game, player.Game.Bean<IBuildingManager>(), player.Game.Bean<ITerrainTreesManager>());
        var flower = Found<TrashInfo>().Where(thing => thing.Enabled)
            .MinBy(thing => Vector3.Distance(thing.WorldPosition, player.Position));
        player.Shorten(flower.WorldPosition + new Vector3(1, 0.5f, 0));
        player.Until(() => IsOffered(), "The flower can be picked");

        var floor = game.In(() =>
        {
            buildings.SetFreeBuild(true);
            // As on a slope, the flower stands higher than the floor until the ground is dug away.
            return buildings.BuildOnWorldPoint(
                BuildingType.WoodenFloor, flower.WorldPosition + new Vector3(0.5f, FloorPlan.Step - 0.5f, 0.5f), Quaternion.Identity,
                grounded: true, moved: false, null)!;
        });
        player.Until(() => !IsOffered(), "The floor covers the flower");
        // The flower stays covered even if it is picked elsewhere and grows again.
        game.In(() => land.SetTree(flower with { Enabled = false }, null));
        game.Step(5);
        game.In(() => land.ResetTree(flower.GetTreeSaveData().Hash));
        game.Step(40);
        Assert.Equal((true, true, false), (Now().Enabled, Now().IsCovered, IsOffered()));

        player.Leave();
        player.PlayAlone();
        (buildings, land) = (game.Bean<IBuildingManager>(), game.Bean<ITerrainTreesManager>());
        player.Until(() => Found<TrashInfo>().Count > 0 && Now().IsCovered, "The floor still covers the flower");
        game.In(() => buildings.RemoveBuilding(
            buildings.GetBuildingById(floor)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        player.Until(() => !Now().IsCovered && IsOffered(), "The flower can be picked again");

        // Tall grass would come up through a terrace that stands so high above a slope. The flower is too short, and can still be picked.
        var grass = Found<RefreshableSourceInfo>().Where(thing => thing is { TreeTypeId: TerrainTreeType.HighGrass, Enabled: true })
            .MinBy(thing => Vector3.Distance(thing.WorldPosition, player.Position));
        foreach (var plant in new[] { grass, flower })
            game.In(() => buildings.BuildOnWorldPoint(
                BuildingType.WoodenFloor, plant.WorldPosition + new Vector3(0.5f, 1.6f, 0.5f), Quaternion.Identity, grounded: false,
                moved: true, null));
        player.Until(
            () => Found<RefreshableSourceInfo>().Find(thing => thing.Hash == grass.Hash).IsCovered, "The terrace covers the grass");
        Assert.True(!Now().IsCovered && IsOffered());
        game.In(buildings.RemoveAllBuilding);

        // Campfires and tombs are not among the buildings: other services keep them.
        foreach (var (tag, find) in new (string, Func<SceneObject?>)[]
        {
            (BuildingType.Bonfire, () => game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0].gameObject),
            (BuildingType.Tomb, () => game.Bean<IBoxManager>().GetBuiltBoxes().First().gameObject),
        })
        {
            game.In(() => buildings.BuildOnWorldPoint(tag, flower.WorldPosition, Quaternion.Identity, grounded: true, moved: true, null));
            player.Until(() => Now().IsCovered, $"The {tag} covers the flower");
            game.In(() => buildings.RemoveBuilding(find()!, removedByMe: true, saveToRemote: true, moved: false));
            player.Until(() => !Now().IsCovered, "The flower is uncovered");
        }

        List<TreeInstanceInfo> Found<T>() where T : TerrainTreeInfo
        {
            var things = new List<TreeInstanceInfo>();
            player.Until(() =>
            {
                land.GetTreesOfType<T>(things);
                return things.Count > 0;
            }, "The land has things to gather");
            return things;
        }

        TreeInstanceInfo Now() => Found<TrashInfo>().Find(thing => thing.Hash == flower.Hash);

        bool IsOffered() =>
            game.In(() => game.Bean<ICommonGameView>().GetInteractMenuController().GetElementListByInteractionType(InteractionType.Pick)
                .Any(offer => offer.Key.CallbackData?[0] is TrashData thing && thing.GetId() == flower.Hash));
    }
}
