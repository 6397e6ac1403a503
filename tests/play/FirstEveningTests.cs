using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>From what lies on the ground to an axe, a knife, and a warm meal.</summary>
public sealed class FirstEveningTests
{
    [Fact]
    public void A_new_player_makes_an_axe_and_a_knife_and_cooks_a_fish()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var (inventory, craft, benches) = (game.Bean<IInventoryManager>(), game.Bean<ICraftManager>(), game.Bean<IWorkbenchCraftManager>());
        game.In(() =>
        {
            foreach (var (item, count)
                in new[] { (ResourceType.Grass, 10), (ResourceType.Stick, 4), (ResourceType.Stone, 5), (ConsumableType.Fish, 1) })
                inventory.AddToInventory(item, count, default);
            foreach (var recipe in new[] { CraftType.Rope, CraftType.Rope, CraftType.Axe, CraftType.StoneKnife })
                Assert.True(craft.IsSchemeUnlocked(recipe) && craft.CraftItem(recipe, 1, default, withdrawComponents: true), recipe);
            inventory.EquipFromSlot(SlotOf(WeaponType.StoneAxe));
        });
        Assert.Equal(ToolType.Axe, game.In(() => inventory.GetEquippedTool()?.ToolType));
        Assert.Equal(1, game.In(() => inventory.GetItemInventoryCount(WeaponType.StoneKnife)));

        game.In(() =>
        {
            inventory.AddToInventory(ResourceType.Stick, 6, default);
            inventory.AddToInventory(ResourceType.Stone, 4, default);
            game.Bean<IBuildingManager>().BuildOnWorldPoint(BuildingType.Bonfire, player.Position + new System.Numerics.Vector3(3, 0, 3),
                System.Numerics.Quaternion.Identity, grounded: true, moved: false, null);
        });
        Assert.Equal(0, player.Count(ResourceType.Stick));
        game.Until(() => benches.GetWorkbenchInstances().Count == 1, what: "The fire exists");
        var fire = game.In(() => benches.GetWorkbenchInstances().First(bench => bench.isCookingPlace));
        game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(fire.position + new System.Numerics.Vector3(1.4f, 0, 0)));
        InteractOptionData? cook = null;
        game.Until(() =>
            (cook = game.Bean<ICommonGameView>().GetInteractMenuController().GetElementListByInteractionType(InteractionType.Workbench)
                .Select(pair => pair.Key).FirstOrDefault()) is not null, what: "The fire offers to cook");
        // A player who stands between the fire and the cook's oven can tell their options apart.
        Assert.Same(game.In(() => game.Bean<IBuildingManager>().GetBuildingIcon(BuildingType.Bonfire)), cook!.CustomIcon);
        game.In(() => cook!.Callback!(null));
        Assert.True(game.In(() => game.Bean<ICraftUIController>().IsWorkbenchOpen()));

        game.In(() => benches.AddCraftToQueue(fire, CraftType.FriedFish, 1));
        game.Until(() => benches.GetWorkbenchInstance(fire.guid)!.IsSlotCompleted(0), what: "The fish is done");
        game.In(() => benches.ClaimItem(benches.GetWorkbenchInstance(fire.guid)!, 0, default));
        game.In(() => inventory.UseConsumableItem(SlotOf(ConsumableType.FriedFish)));
        Assert.True(game.In(() => game.Bean<IEffectsManager>().IsEffectActive("Effects/Items/Consumables/FriedFish")));

        int SlotOf(string item) =>
            Enumerable.Range(0, inventory.GetInventorySize()).First(slot => inventory.GetSlotItem(slot)?.itemId == item);
    }
}
