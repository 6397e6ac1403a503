using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Indicators;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>The first things that a player does in the world: he gathers, fells trees and breaks stones.</summary>
public sealed class HarvestTests
{
    [Fact]
    public void A_player_with_the_right_tool_in_his_bag_is_told_how_to_equip_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var trees = new List<TreeInstanceInfo>();
        player.Until(() =>
        {
            player.Game.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(trees);
            return trees.Exists(one => one.TreeTypeId == TerrainTreeType.TreeMiddle);
        }, "A tree can be felled");
        player.Shorten(trees.First(one => one.TreeTypeId == TerrainTreeType.TreeMiddle).WorldPosition + new Vector3(0, 0, -1.1f));
        Reads("(needs: Stone axe)");
        player.Game.In(() => player.Bag.AddToInventory(WeaponType.StoneAxe, 1, default));
        Reads("(I: take it in hand)");
        player.Game.In(() => player.Bag.EquipFromSlot(
            Enumerable.Range(0, player.Bag.GetInventorySize()).First(slot => player.Bag.GetSlotItem(slot)?.itemId == WeaponType.StoneAxe)));
        player.Until(() => player.Words().Contains("Harvest"), "The player has everything that felling the tree needs");
        player.Tap(Key.Q);
        Reads("(Q: take it in hand)");

        void Reads(string words) => player.Until(() => player.Words().Any(read => read.Contains(words, StringComparison.Ordinal)), words);
    }

    [Fact]
    public void A_player_picks_up_a_branch_and_fells_a_tree()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var inventory = game.Bean<IInventoryManager>();

        Gather(Nearest<TrashInfo>(TerrainTreeType.Branch), InteractionType.Pick);
        game.Until(() => Count(ResourceType.Stick) > 0, what: "There are sticks in the bag");

        game.In(() =>
        {
            var axe = game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.StoneAxe)!;
            inventory.AddToInventory(axe, 1, default);
            inventory.EquipItem(axe);
        });
        game.Step(5);
        var tree = Nearest<RefreshableSourceInfo>(TerrainTreeType.TreeMiddle);
        Gather(tree, InteractionType.Harvest);
        game.Until(() => Count(ResourceType.Log) > 0, 60, "There are logs in the bag");
        Assert.False(Nearest<RefreshableSourceInfo>(TerrainTreeType.TreeMiddle, tree.Hash).IsFull);

        int Count(string item) => inventory.GetItemInventoryCount(item);

        TreeInstanceInfo Nearest<T>(string kind, int id = 0) where T : TerrainTreeInfo
        {
            var trees = new List<TreeInstanceInfo>();
            game.Until(() =>
            {
                game.Bean<ITerrainTreesManager>().GetTreesOfType<T>(trees);
                return trees.Count > 0;
            }, what: "The land has things to gather");
            return trees.Where(thing => thing.TreeTypeId == kind && (id == 0 || thing.Hash == id)).MinBy(thing =>
                Vector3.Distance(thing.WorldPosition, player.Position));
        }

        void Gather(TreeInstanceInfo thing, InteractionType type)
        {
            game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(thing.WorldPosition + new Vector3(0, 0, -1.1f)));
            InteractOptionData? option = null;
            game.Until(() => (option = game.Bean<ICommonGameView>().GetInteractMenuController().GetElementListByInteractionType(type)
                .Select(pair => pair.Key)
                .FirstOrDefault(offered => offered.IsAvailable && offered.CallbackData?[0].GetHashCode() == thing.Hash)) is not null,
                    what: thing.TreeTypeId);
            game.In(() => option!.Callback!(option.CallbackData));
        }
    }

    [Fact]
    public void A_player_who_gathers_with_a_full_bag_reads_why_he_gets_nothing_and_hears_no_pick_up()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var things = new List<TreeInstanceInfo>();
        player.Until(() =>
        {
            player.Game.Bean<ITerrainTreesManager>().GetTreesOfType<TrashInfo>(things);
            return things.Count > 0;
        }, "The land has things to gather");
        var heard = 0;
        player.Game.In(() =>
        {
            while (!player.Bag.IsInventoryFull())
                player.Bag.AddToInventory(WeaponType.StoneAxe, 1, default);
            player.Game.Bean<AnnouncementsManager>().PickedUp = () => heard++;
        });
        player.Shorten(things.First(one => one.TreeTypeId == TerrainTreeType.Branch).WorldPosition - new Vector3(0, 0, 0.8f));
        player.Until(() => player.Game.In(() => player.Game.Bean<ICommonGameView>().GetInteractMenuController()
            .GetElementListByInteractionType(InteractionType.Pick).Count > 0), "The player can pick up a branch");
        player.Tap(Key.E);
        player.Until(() => player.Words().Contains("Your bag is full."), "The player reads that his bag is full", seconds: 3);
        Assert.Equal(0, heard);
    }

    [Fact]
    public void A_player_can_break_a_stone_that_has_sunk_with_the_ground_beside_a_deep_floor()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var game = player.Game;
        player.Until(game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
        player.Step(5);
        var stone = game.In(() => game.Bean<ITerrainManager>().GetGeneratorRoot().Tiles
            .SelectMany(tile => tile.Objects!.AllBelow<NotRefreshableSource>())
            .MinBy(found => Vector3.Distance(found.Transform.Position, player.Position))!.Transform);
        var before = stone.Position;
        player.Settle(new(5, 0, 0), before + new Vector3(2.2f, -2.6f, 0), new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        Assert.True(stone.Position.Y < before.Y - 2);
        player.Shorten(stone.Position + new Vector3(0, 0.2f, -0.8f));
        player.Until(() => player.Words().Any(read => read.StartsWith("Break", StringComparison.Ordinal)), "The stone can be broken", seconds: 3);
    }

    [Fact]
    public void A_player_breaks_a_stone_block_by_block()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.Until(game.Bean<ITerrainManager>().IsFullLoaded, what: "All land is loaded");
        game.Step(5);
        var stone = game.In(() => game.Bean<ITerrainManager>().GetGeneratorRoot().Tiles
            .SelectMany(tile => tile.Objects!.AllBelow<NotRefreshableSource>())
            .MinBy(found => Vector3.Distance(found.Transform.Position, player.Position))!);
        var (home, blocks) = (stone.SceneObject.Parent!, 0);
        game.In(() =>
        {
            var pick = game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.Pick)!;
            game.Bean<IInventoryManager>().AddToInventory(pick, 1, default);
            game.Bean<IInventoryManager>().EquipItem(pick);
            game.Bean<INotRefreshableSourcesManager>().AddListener<OnNotRefreshableSourcesEvent>(_ => blocks++, EventContextType.Scene);
            game.Bean<IPlayerManager>().TeleportPlayer(stone.Transform.Position + new Vector3(0, 0, -1.4f));
        });
        for (var block = 1; block <= 4; block++)
        {
            InteractOptionData? option = null;
            game.Until(() =>
                (option = game.Bean<ICommonGameView>().GetInteractMenuController().GetElementListByInteractionType(InteractionType.Pick)
                    .Select(pair => pair.Key)
                    .FirstOrDefault(offered => offered.OptionName == InteractOptionName.Pick && offered.IsAvailable)) is not null,
                        what: $"Block {block} of the stone can be mined");
            game.In(() => option!.Callback!(null));
            game.Until(() => blocks == block, 30, $"Block {block} of the stone breaks");
            Assert.False(game.Engine.Scenes.Active.Roots
                .Select(root => root.GetBelow<GatheringBar>())
                .OfType<GatheringBar>()
                .Single().Row.ActiveSelf);
        }
        Assert.Equal(4, game.In(() => game.Bean<IRoomPropertiesManager>().GetProperties().Keys.Count(key =>
            key.StartsWith(RoomPropPrefix.WorldInventory, StringComparison.Ordinal))));
        Assert.False(stone.SceneObject.ActiveSelf);
        Assert.Contains(home.Children, look => look.Template?.Name == "StoneRubble" && look.ActiveSelf);

        player.Leave();
        player.PlayAlone();
        game.Until(() => game.Engine.Scenes.Active.Roots.Any(root => root.AllBelow<NotRefreshableSource>(inactiveToo: true)
            .Any(look => look.SceneObject.Template?.Name == "StoneRubble" && look.SceneObject.ActiveSelf)),
                what: "The stone is still broken");
    }
}
