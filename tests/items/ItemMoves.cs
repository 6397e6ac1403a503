using System.Numerics;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Random actions of players with their things, and the sum of all things.</summary>
internal static class ItemMoves
{
    /// <summary>What things are worth in the items that they are made of: a dish is made of two apples, and may burn.</summary>
    private static readonly Dictionary<string, (string Item, int Count)[]> made = new()
    {
        [Dish] = [(Apple, 2)],
        [Charcoal] = [(Apple, 2)],
    };

    /// <summary>Moves of one player wait for each other, as on his screen.</summary>
    private static readonly ConditionalWeakTable<TestGame, BoxExchange> exchanges = [];

    /// <summary>Gives things to every player, and places a fire, the oven and the box of a cook, and a chest for all of them.</summary>
    public static void Begin(TestGame[] games, Action<int> step)
    {
        games[0].In(() =>
        {
            games[0].Bean<IWorkbenchCraftManager>().NewWorkbench(Fire, default, Quaternion.Identity);
            games[0].Bean<IWorkbenchCraftManager>().NewWorkbench(CookOven, default, Quaternion.Identity);
            games[0].Bean<IBoxManager>().NewBox(BuildingType.Chest, default, Quaternion.Identity, default);
            games[0].Bean<IBoxManager>().NewBox(BuildingType.BoxCook, default, Quaternion.Identity, default);
        });
        foreach (var game in games)
            Give(game, (Wood, 50), (Arrow, 13), (Apple, 25), (Hat, 3), (Cap, 1), (Amulet, 5), (Sword, 1), (Spear, 2), (Shield, 1),
                (Maul, 1), (Axe, 1));
        step(10);
    }

    private static void Give(TestGame game, params (string Item, int Count)[] items) => game.In(() =>
    {
        foreach (var (item, count) in items)
            game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(item), count);
    });

    public static void Move(TestGame game, Random random)
    {
        var inventory = game.Bean<IInventoryManager>();
        var ground = game.Bean<IWorldInventoryManager>();
        var benches = game.Bean<IWorkbenchCraftManager>();
        var buildings = game.Bean<IBuildingManager>();
        // Players may have taken down all fires.
        var fire = benches.GetWorkbenchInstances().Skip(random.Next(2)).FirstOrDefault() ?? new();
        var boxes = (BoxManager)game.Bean<IBoxManager>();
        var chest = boxes.All.First(box => box.type == BoxType.Chest);
        var crate = boxes.All.First(box => box.type == BoxType.NPCBoxCook);
        int Slot() => random.Next(inventory.GetInventorySize());
        switch (random.Next(30))
        {
            case 0: inventory.MoveItem(Slot(), Slot()); break;
            case 1: inventory.SplitStack(Slot(), random.Next(8)); break;
            case 2: inventory.DropInventoryItem(Slot()); break;
            case 3: case 4: inventory.EquipFromSlot(Slot()); break;
            case 5: inventory.UnequipToInventory((EquipmentSlot)random.Next(11)); break;
            case 6: inventory.SwitchWeaponTab(); break;
            case 7: case 8: case 9:
                foreach (var stack in ground.GetNearLoots().Take(4))
                    ground.Pickup(stack);
                break;
            case 10: ground.ReDropItems(new(default, new(2))); break;
            case 11: benches.AddCraftToQueue(fire, CookDish, 1 + random.Next(3)); break;
            case 12: benches.RemoveCraftFromQueue(fire, random.Next(3)); break;
            case 13: benches.ClaimItem(fire, random.Next(3), default); break;
            case 14: benches.ChangeCraftAmount(fire, random.Next(3), random.Next(5)); break;
            case 15: benches.CraftInstantly(fire, random.Next(-1, 2), CookDish, 1, 0); break;
            case 16: case 17: case 18: case 19:
                var kind = (BoxMoveKind)random.Next(6);
                // Nobody can put anything into a tomb.
                BoxInstance[] open = kind is BoxMoveKind.TakeOut or BoxMoveKind.WithinBox or BoxMoveKind.TakeOutAll
                    ? [chest, chest, crate, .. boxes.GetMyTombsWithPrices().Keys] : [chest, chest, crate];
                exchanges.GetValue(game, _ => SceneContext.Instance.InjectDependenciesTo(new BoxExchange()))
                    .Move(open[random.Next(open.Length)], new(kind, random.Next(10), random.Next(-1, 10)));
                break;
            case 20: inventory.DropTomb(); break;
            case 21: case 22:
                // Opens each tomb twice, like an impatient player.
                foreach (var tomb in boxes.GetMyTombsWithPrices().Keys.SelectMany(tomb => new[] { tomb, tomb }).ToArray())
                    boxes.Open(tomb);
                break;
            case 23 when random.Next(4) == 0:
                boxes.RemoveBox(chest.id, new() { wanted = Worth(BuildingType.Chest) });
                break;
            case 24 when inventory.GetItemInventoryCount(Wood) >= 4:
                inventory.RemoveInventoryItem(Wood, 4);
                boxes.NewBox(BuildingType.Chest, default, Quaternion.Identity, default, new() { given = Worth(BuildingType.Chest) });
                break;
            case 25: case 26:
                buildings.BuildOnWorldPoint(
                    random.Next(8) switch { 0 => Fire, 1 => CookOven, _ => Wall }, new(random.Next(3), 0, 0), Quaternion.Identity,
                    grounded: true, moved: false, null);
                break;
            case 27: case 28:
                foreach (var shown in buildings.GetBuildingStates().Select(building => building.gameObject).ToArray())
                    if (shown.IsAlive() && random.Next(2) == 0)
                        buildings.RemoveBuilding(shown, removedByMe: true, saveToRemote: true, moved: false);
                break;
            case 29 when fire.gameObject.IsAlive() && random.Next(4) == 0:
                buildings.RemoveBuilding(fire.gameObject, removedByMe: true, saveToRemote: true, moved: false);
                break;
        }
        // A bonus for larger stacks comes and goes.
        if (random.Next(40) == 0)
            game.Bean<IPlayerStatsManager>().GetStatValue("InventoryStackMultiplier").Returns(random.Next(2) == 0 ? 1 : 1.5f);
    }

    private static Dictionary<string, int> Worth(string building) => Buildings.First(info => info.GetName() == building)
        .GetNeededResources().ToDictionary(part => part.Item.GetName(), part => part.NeededAmount);

    public static SortedDictionary<string, int> Count(TestGame[] games)
    {
        var total = new SortedDictionary<string, int>();
        void Add(string item, int count)
        {
            foreach (var (part, parts) in made.GetValueOrDefault(item) ?? [(item, 1)])
                total[part] = total.GetValueOrDefault(part) + count * parts;
        }
        foreach (var game in games)
        {
            var state = game.In(() => game.Bean<IPreferenceManager>()
                .LoadValue(InventoryManager.InventoryStatePreferenceKey, new InventoryState()));
            foreach (var stack in state.items!.Values)
                Add(stack.itemId, stack.stackSize);
            foreach (var (slot, item) in state.equippedItems!)
                if (slot != (int)EquipmentSlot.LeftHand || item != Maul)
                    Add(item, 1);
            for (var tab = 0; tab < state.savedWeapons!.Count; tab++)
                if (tab != state.currentWeapon && state.savedWeapons[tab] is { } weapon)
                    Add(weapon, 1);
        }
        var boxes = (BoxManager)games[0].Bean<IBoxManager>();
        foreach (var stack in games[0].In(() => boxes.All.SelectMany(box => boxes.GetBoxItems(box.id)).ToArray()))
            Add(stack.itemId, stack.stackSize);
        foreach (var stack in games[0].In(() => games[0].Bean<IWorldInventoryManager>().GetNearLoots()))
            Add(stack.itemName, stack.count);
        var fires = games[0].In(() => games[0].Bean<IWorkbenchCraftManager>().GetWorkbenchInstances());
        foreach (var batch in fires.SelectMany(fire => fire.craftQueue))
            Add(Dish, batch.amount);
        var standing = games[0].In(() =>
            games[0].Bean<IBuildingManager>().GetBuildingStates().Select(building => building.state.buildingName).ToArray());
        foreach (var building in standing
            .Concat(fires.Select(fire => fire.buildingName))
            .Concat(Enumerable.Repeat(BuildingType.Chest, boxes.GetCurrBoxesCount())))
            foreach (var (item, count) in Worth(building))
                Add(item, count);
        return total;
    }
}
