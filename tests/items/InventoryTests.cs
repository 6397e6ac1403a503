using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

public sealed class InventoryTests
{
    [Theory]
    [InlineData("0:Wood 15, 2:Wood 20", "Wood", 30, "0:Wood 20, 1:Wood 20, 2:Wood 20, 3:Wood 5", 30)]
    [InlineData("0:Wood 25", "Wood", 5, "0:Wood 25, 1:Wood 5", 5)]
    [InlineData("0:Arrow 5, 1:Arrow 5, 2:Arrow 5, 3:Wood 17", "Wood", 9, "0:Arrow 5, 1:Arrow 5, 2:Arrow 5, 3:Wood 20", 3)]
    public void Added_items_fill_existing_stacks_before_free_slots(string before, string item, int amount, string after, int added)
    {
        var slots = Slots(before, out var stacks);
        Assert.Equal(added, slots.Add(item, amount).Count);
        Assert.Equal(after, Show(stacks));
    }

    [Theory]
    [InlineData("0:Arrow 4, 1:Arrow 3", 0, 1, "0:Arrow 2, 1:Arrow 5")]
    [InlineData("0:Arrow 2, 1:Arrow 3", 0, 1, "1:Arrow 5")]
    [InlineData("0:Arrow 4, 1:Arrow 5", 0, 1, "0:Arrow 5, 1:Arrow 4")]
    [InlineData("0:Arrow 4, 1:Wood 5", 0, 1, "0:Wood 5, 1:Arrow 4")]
    [InlineData("0:Arrow 4", 0, 3, "3:Arrow 4")]
    [InlineData("0:Arrow 4", 0, 0, "0:Arrow 4")]
    [InlineData("0:Arrow 4", 0, 9, "0:Arrow 4")]
    public void Moving_an_item_merges_stacks_or_swaps_slots(string before, int from, int to, string after)
    {
        Slots(before, out var stacks).Move(from, to);
        Assert.Equal(after, Show(stacks));
    }

    private static ItemSlots Slots(string text, out Dictionary<int, InventoryItem> stacks)
    {
        stacks = text.Split(", ").Select(part => part.Split(':', ' '))
            .ToDictionary(part => int.Parse(part[0]), part => new InventoryItem { itemId = part[1], stackSize = int.Parse(part[2]) });
        return new(stacks, 4, item => Item(item).MaxStackSize);
    }

    private static string Show(Dictionary<int, InventoryItem> stacks) =>
        string.Join(", ", stacks.OrderBy(pair => pair.Key).Select(pair => $"{pair.Key}:{pair.Value.itemId} {pair.Value.stackSize}"));

    /// <summary>
    /// The steps: "+" puts something on, "*" puts it on from the bag, "-" takes it off, and ">" goes to the next tab. Then follow
    /// what is worn, the tabs, and what is carried.
    /// </summary>
    [Theory]
    [InlineData("+Sword +Shield +Maul", "5:Maul 6:Maul", "Maul . .", "Shield Sword")]
    [InlineData("+Maul +Shield", "5:Shield", ". . .", "Maul")]
    [InlineData("+Maul -5", "", ". . .", "Maul")]
    [InlineData("+Sword > +Maul > > +Shield >", "5:Maul 6:Maul", "Sword Maul .", "Shield")]
    [InlineData("+Spear > +Spear > > >", "6:Spear", "Spear Spear .", "")]
    [InlineData("+Sword > > +Axe > > ", "", "Sword . Axe", "")]
    [InlineData("*Sword *Axe *Shield *Maul *Spear", "6:Spear", "Sword Axe Spear", "Maul Shield")]
    [InlineData("+Amulet +Amulet +Amulet +Amulet", "7:Amulet 8:Amulet 9:Amulet", ". . .", "Amulet")]
    [InlineData("+Sword > +Maul > > +Shield *Axe", "5:Shield 6:Axe", "Sword Maul Axe", "")]
    [InlineData("+Hat +Cap", "0:Cap", ". . .", "Hat")]
    public void Items_that_make_way_for_new_equipment_go_into_the_bag(string steps, string worn, string tabs, string carried)
    {
        using var game = new TestGame().OpenItems();
        var inventory = game.Bean<IInventoryManager>();
        game.In(() =>
        {
            inventory.UnequipItem(EquipmentSlot.Boots);
            inventory.UnequipItem(EquipmentSlot.Chest);
            foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (step == ">")
                    inventory.SwitchWeaponTab();
                else if (step[0] == '-')
                    inventory.UnequipToInventory((EquipmentSlot)int.Parse(step[1..]));
                else if (step[0] == '*')
                    inventory.EquipFromSlot(inventory.AddToInventory(Item(step[1..]), 1, default)!.slot);
                else
                    inventory.EquipItem(Item(step[1..]));
            var state = game.Bean<Drelan.Kesh.Global.Preferences.IPreferenceManager>()
                .LoadValue(InventoryManager.InventoryStatePreferenceKey, new InventoryState());
            Assert.Equal(worn, string.Join(' ', state.equippedItems!.OrderBy(pair => pair.Key).Select(pair => $"{pair.Key}:{pair.Value}")));
            Assert.Equal(tabs, string.Join(' ', state.savedWeapons!.Select(weapon => weapon ?? ".")));
            Assert.Equal(carried, string.Join(' ', state.items!.Values.Select(stack => stack.itemId).Order()));
        });
    }

    [Fact]
    public void A_player_is_told_that_his_shield_falls_because_the_bag_is_full()
    {
        using var game = new TestGame().OpenItems();
        var inventory = game.Bean<IInventoryManager>();
        var announcements = game.Bean<IAnnouncementsManager>();
        game.In(() =>
        {
            inventory.EquipItem(Item(Maul));
            inventory.SwitchWeaponTab();
            inventory.EquipItem(Item(Shield));
            inventory.AddToInventory(Wood, inventory.HowMuchCanAddToInventory(Wood), default);
            inventory.SwitchWeaponTab();
            announcements.DidNotReceiveWithAnyArgs().ShowAnnouncement("", default(Color));
            inventory.SwitchWeaponTab();
            announcements.ReceivedWithAnyArgs(1).ShowAnnouncement("", default(Color));
        });
    }
}
