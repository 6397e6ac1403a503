using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.SpiritManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.Kesh.Tests.Player;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.World;

/// <summary>A player on the real land takes what it offers.</summary>
public sealed class GatheringTests : IDisposable
{
    private readonly PlayerGame game;
    private readonly IInventoryManager inventory = Substitute.For<IInventoryManager>();
    private readonly IWorkbenchCraftManager workbenches = Substitute.For<IWorkbenchCraftManager>();
    private InteractMenuController menu = null!;

    public GatheringTests()
    {
        var view = Substitute.For<ICommonGameView>();
        view.GetInteractMenuController().Returns(_ => menu);
        workbenches.GetWorkbenchInstances().Returns([]);
        workbenches.IsWorkbench(BuildingType.Bonfire).Returns(true);
        game = new PlayerGame(
            _ =>
            {
                Mocks.Add<ICommonGameView>(view);
                Mocks.Add<IInventoryManager>(inventory);
                Mocks.Add<IWorkbenchCraftManager>(workbenches);
            },
            beans: services => services
                .With<MainThreadExecutor>().With<ExternalThreadExecuter>().Gathering()
                .Child("Menu", o => o.With(out menu, made =>
                    (made.OptionsHolder, made.InteractElement) = (o.Built, o.Built.ModelOf<InteractElementView>(HudTemplates.Deed)))))
                        .Land();
        game.Game.Until(() => Trees<TrashInfo>().Count > 0, what: "The land has things to gather");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Picked_up_forage_is_gone_until_it_is_restored()
    {
        var picked = new List<string>();
        game.Game.In(() => game.Game.Bean<ITrashManager>().AddListener<OnTrashEvent>(
            picking => picked.Add(picking.TrashData!.trashInfo.TerrainTreeType), EventContextType.Scene));
        var branch = Trees<TrashInfo>().First(tree => tree.TreeTypeId == TerrainTreeType.Branch);
        GoTo(branch.WorldPosition);

        Choose(InteractionType.Pick, branch.Hash);
        game.Game.Step(30);

        Assert.Equal([TerrainTreeType.Branch], picked);
        inventory.Received(1).TryAddToInventory(Arg.Any<Dictionary<IItemInfo, int>>(), branch.WorldPosition);
        // What the bag has no room for lies on the ground.
        game.Game.Bean<IWorldInventoryManager>().ReceivedWithAnyArgs(1).AddAll(default!, default, default);
        Assert.False(Now<TrashInfo>(branch).Enabled);
        Assert.Null(Offer(InteractionType.Pick, branch.Hash));

        game.Game.In(() => game.Game.Bean<ITerrainTreesManager>().ResetTree(branch.GetTreeSaveData().Hash));
        game.Game.Step(30);
        Assert.NotNull(Offer(InteractionType.Pick, branch.Hash));
    }

    /// <summary>All stones on the ground are of one type, and share one saved queue.</summary>
    [Fact]
    public void Small_stones_stay_gone_when_the_first_big_one_comes_back()
    {
        var tooMany = Forage.All.First(kind => kind.TerrainTreeType == TerrainTreeType.PebbleBig).MaxPicketUpCount + 1;
        var (small, big) = (Stones(TerrainTreeType.PebbleSmall), Stones(TerrainTreeType.PebbleBig));
        game.Game.In(() => small.Concat(big).ToList().ForEach(
            stone => game.Game.Bean<ITerrainTreesManager>().SetTree(stone with { Enabled = false }, callback: null)));
        game.Game.Until(() => Now<TrashInfo>(big[0]).Enabled && !Now<TrashInfo>(big[^1]).Enabled, what: "The first big stone is back");
        game.Game.Step(5);

        Assert.Equal([big[0]], small.Concat(big).Select(Now<TrashInfo>).Where(stone => stone.Enabled));
        var saved = game.Game.Bean<ICloudPreferenceManager>()
            .LoadValue(TrashManager.PicketUpTrashKey, new Dictionary<TrashType, Queue<TreeSaveData>>());
        Assert.Equal(
            small.Concat(big.Skip(1)).Select(stone => stone.GetTreeSaveData().Hash), saved[TrashType.Stone].Select(stone => stone.Hash));

        TreeInstanceInfo[] Stones(string kind) => [.. Trees<TrashInfo>().Where(stone => stone.TreeTypeId == kind).Take(tooMany)];
    }

    [Fact]
    public void A_tree_is_felled_with_an_axe_and_leaves_a_stump()
    {
        var steps = new List<float>();
        game.Game.In(() => game.Game.Bean<IRefreshableSourcesManager>().AddListener<OnRefreshableSourcesCollectionEvent>(
            step => steps.Add(step.DurabilityPercent), EventContextType.Scene));
        var tree = Trees<RefreshableSourceInfo>().First(tree => tree.TreeTypeId == TerrainTreeType.TreeSmall);
        GoTo(tree.WorldPosition + new Vector3(1.2f, 0, 0));
        Assert.False(Offer(InteractionType.Harvest, tree.Hash)!.IsAvailable);

        foreach (var tool in new[] { ToolType.Knife, ToolType.Axe })
        {
            inventory.GetEquippedTool().Returns(new ToolItemInfo(WeaponType.StoneAxe)
            {
                ToolType = tool, HarvestDamage = 2, CollectAction = new(ToolClips.Axe, 0.1f),
            });
            game.Game.In(() => inventory.ReceivedCalls()
                .SelectMany(call => call.GetArguments())
                .OfType<Action<OnInventoryItemEventParameters>>()
                .ToList()
                .ForEach(listener => listener(default)));
            game.Game.Step(2);
            Assert.Equal(tool == ToolType.Axe, Offer(InteractionType.Harvest, tree.Hash)!.IsAvailable);
        }

        Choose(InteractionType.Harvest, tree.Hash);
        game.Game.Until(() => Look(tree).EndsWith("Empty", StringComparison.Ordinal), 5, "A stump replaces the tree");
        Assert.Equal((1, 0), (steps[0], steps[^1]));
    }

    [Fact]
    public void A_player_stops_working_on_a_tree_that_a_friend_has_felled()
    {
        var tree = Trees<RefreshableSourceInfo>().First(tree => tree.TreeTypeId == TerrainTreeType.TreeSmall);
        inventory.GetEquippedTool().Returns(new ToolItemInfo(WeaponType.StoneAxe)
        {
            ToolType = ToolType.Axe, HarvestDamage = 1, CollectAction = new(ToolClips.Axe, 1),
        });
        GoTo(tree.WorldPosition + new Vector3(1.2f, 0, 0));
        Choose(InteractionType.Harvest, tree.Hash);
        game.Game.Step(20);
        Assert.True(game.Player.IsCollecting);

        game.Game.In(() => game.Game.Bean<ITerrainTreesManager>().SetTree(tree with { IsFull = false }, callback: null));
        game.Game.Step(5);
        Assert.False(game.Player.IsCollecting);
    }

    [Fact]
    public void A_bush_is_harvested_by_hand_and_looks_empty_until_it_has_regrown()
    {
        var bush = Trees<RefreshableSourceInfo>().First(tree =>
            tree.TreeTypeId is TerrainTreeType.HighGrass or TerrainTreeType.Strawberry or TerrainTreeType.Wolfberry);
        GoTo(bush.WorldPosition);
        foreach (var world in new[] { WorldType.Spirit, WorldType.Real })
        {
            game.Game.Bean<ISpiritManager>().GetActive().Returns(world);
            game.Game.Step(2);
            Assert.Equal(world == WorldType.Real, Offer(InteractionType.Harvest, bush.Hash) is not null);
        }
        Choose(InteractionType.Harvest, bush.Hash);
        game.Game.Step(3);
        Assert.False(Now<RefreshableSourceInfo>(bush).IsFull);
        Assert.EndsWith("Empty", Look(bush), StringComparison.Ordinal);
        // It is in the queue of those that grow again.
        var queues = game.Game.Bean<ICloudPreferenceManager>().LoadValue(
            RefreshableSourcesManager.PicketUpRefreshableSourceKey, new Dictionary<string, Queue<TreeSaveData>>());
        Assert.Equal([bush.GetTreeSaveData().Hash], queues[bush.TreeTypeId].Select(gone => gone.Hash));

        game.Game.In(() => game.Game.Bean<ITerrainTreesManager>().ResetTree(bush.GetTreeSaveData().Hash));
        game.Game.Step(3);
        Assert.DoesNotContain("Empty", Look(bush), StringComparison.Ordinal);
    }

    [Fact]
    public void A_caught_crayfish_cannot_be_caught_again()
    {
        var crayfish = game.Game.In(() => game.Game.Bean<ITerrainManager>().GetTile(game.Position)!.Objects!.Children
            .First(thing => thing.Template?.Name == "Crayfish"));
        var place = game.Game.In(() => crayfish.Transform.Position);
        GoTo(place);
        var offer = Offers(InteractionType.Pick).First(option => option.CallbackData?[0] is TrashObjectData);
        game.Game.In(() => offer.Callback!(offer.CallbackData));
        game.Game.Step(30);
        inventory.Received(1).TryAddToInventory(Arg.Any<Dictionary<IItemInfo, int>>(), place);
        Assert.False(crayfish.Active);
        Assert.DoesNotContain(Offers(InteractionType.Pick), option => option.CallbackData?[0].Equals(offer.CallbackData![0]) == true);
    }

    [Fact]
    public void Grass_grows_around_the_player_but_not_under_buildings()
    {
        // On a slope, floors are higher or lower than the grass below them.
        var (home, hut) = (game.Position + new Vector3(0, 1.5f, 0), game.Position + new Vector3(30, -2.5f, 0));
        game.Game.In(() => game.Game.Bean<IGPUDrawer>().AddRemover(new(home, 3)));
        game.Game.Until(() => Grass().Count() > 30_000, what: "The grass has grown");
        game.Game.In(() => game.Game.Bean<IGPUDrawer>().AddRemover(new(hut, 4)));
        Assert.DoesNotContain(Grass(), place => Maths.Flat(place - home).Length() < 3);
        Assert.DoesNotContain(Grass(), place => Maths.Flat(place - hut).Length() < 4);
        Assert.Contains(Grass(), place => Vector3.Distance(place, home) < 6);

        var fire = new WorkbenchController();
        fire.SetInstance(new() { buildingName = BuildingType.Bonfire, position = Grass().MinBy(place => Vector3.Distance(place, home)) });
        game.Game.In(() =>
        {
            foreach (var tell in workbenches.ReceivedCalls()
                .SelectMany(call => call.GetArguments())
                .OfType<Action<OnWorkbenchEventParameters>>())
                tell(new("", 0, WorkbenchAction.Created, fire));
        });
        Assert.DoesNotContain(Grass(), place => Vector3.Distance(place, fire.WorkbenchInstance!.position) < 0.4f);

        IEnumerable<Vector3> Grass() =>
            from field in ((Component)game.Game.Bean<IGPUDrawer>()).SceneObject.AllBelow<InstanceField>()
            where field.MayThinOut
            from cell in field.Cells
            from tuft in cell.Shown.ToArray()
            select tuft.Position;
    }

    [Fact]
    public void Things_beyond_the_border_of_a_tile_are_within_reach()
    {
        var size = game.Game.Bean<ITerrainManager>().GetTileSize().X;
        Check(Trees<TrashInfo>(), InteractionType.Pick);
        Check(Trees<RefreshableSourceInfo>(), InteractionType.Harvest);

        void Check(List<TreeInstanceInfo> things, InteractionType type)
        {
            var thing = things.First(thing => LandRect.OfTile(thing.TerrainCoord, size).EndX - thing.WorldPosition.X < 0.6f);
            GoTo(thing.WorldPosition + new Vector3(1.2f, 0, 0));
            Assert.False(LandRect.OfTile(thing.TerrainCoord, size).Contains(game.Position.X, game.Position.Z));
            Assert.NotNull(Offer(type, thing.Hash));
        }
    }

    private void GoTo(Vector3 place)
    {
        game.Game.In(() => game.Manager.TeleportPlayer(place));
        game.Game.Until(() => Vector3.Distance(game.Player.Transform.Position, place) < 1.9f, what: "The player arrives");
        game.Game.Step(40);
    }

    private void Choose(InteractionType type, int id) => game.Game.In(() =>
    {
        var option = Offer(type, id) ?? throw new InvalidOperationException("It is not offered.");
        option.Callback!(option.CallbackData);
    });

    private InteractOptionData? Offer(InteractionType type, int id) =>
        Offers(type).Find(option => option.CallbackData?[0].GetHashCode() == id);

    private List<InteractOptionData> Offers(InteractionType type) =>
        game.Game.In(() => menu.GetElementListByInteractionType(type).Select(pair => pair.Key).ToList());

    private List<TreeInstanceInfo> Trees<T>() where T : TerrainTreeInfo => game.Game.In(() =>
    {
        var trees = new List<TreeInstanceInfo>();
        game.Game.Bean<ITerrainTreesManager>().GetTreesOfType<T>(trees);
        return trees.OrderBy(tree => tree.WorldPosition.LengthSquared()).ToList();
    });

    private TreeInstanceInfo Now<T>(TreeInstanceInfo tree) where T : TerrainTreeInfo => Trees<T>().First(now => now.Hash == tree.Hash);

    /// <summary>Returns the name of the template that shows a plant or stone on the land.</summary>
    private string Look(TreeInstanceInfo tree) => game.Game.In(() =>
    {
        var ground = game.Game.Bean<ITerrainManager>().GetTerrainOnPoint(tree.WorldPosition)!;
        return ground.Prototypes[ground.Trees.First(shown =>
            Vector3.DistanceSquared(ground.ToWorld(shown), tree.WorldPosition) < 1e-6f).Prototype].Name;
    });
}
