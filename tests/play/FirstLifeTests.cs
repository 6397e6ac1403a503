using System.Numerics;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.SpiritManager;
using Drelan.Kesh.Tests.Player;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A whole first life in the forest, played with only the screen, the keys and the mouse.</summary>
public sealed class FirstLifeTests : IDisposable
{
    private readonly string saves = Directory.CreateTempSubdirectory("kesh").FullName;
    private readonly BuilderPlayer player;

    public FirstLifeTests() => player = new BuilderPlayer(new() { SaveFolder = saves });

    public void Dispose()
    {
        player.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void A_new_player_gathers_crafts_eats_dies_and_finds_his_items_again()
    {
        player.PlayAlone();
        player.Gather(ResourceType.Stick, 3, TerrainTreeType.Branch);
        player.Gather(ResourceType.Stone, 3, TerrainTreeType.PebbleSmall, TerrainTreeType.PebbleMiddle, TerrainTreeType.PebbleBig);
        player.Gather(ResourceType.Grass, 5, TerrainTreeType.HighGrass);

        player.Tap(Key.C);
        player.Craft("Rope");
        player.Craft("Stone axe");
        Assert.Equal(1, player.Count(WeaponType.StoneAxe));

        // Two clicks use what is in the bag.
        player.Tap(Key.I);
        player.Game.In(() => player.Bag.AddToInventory(ConsumableType.Apple, 1, default));
        Use("Stone axe");
        Use("Apple");
        player.Tap(Key.I);
        Assert.Equal(ToolType.Axe, player.Game.In(() => player.Bag.GetEquippedTool()?.ToolType));
        Assert.Equal(0, player.Count(ConsumableType.Apple));
        player.Gather(ResourceType.Log, 1, TerrainTreeType.TreeMiddle);

        var man = player.Game.In(() => StrawMan.PutBefore(player.Avatar!, 1));
        player.Hand.Press(MouseButton.Left);
        player.Game.Until(() => man.Hits.Count > 0, 5, "The axe hits the straw man");
        player.Hand.Release(MouseButton.Left);
        player.Game.Until(() => !player.Game.Bean<IPlayerManager>().IsInAttack(), what: "The attack ends");

        FallAndComeBack();
        player.Gather(ResourceType.Stick, 1, TerrainTreeType.Branch);

        var (place, carried) = (player.Position, Carried());
        player.Leave();
        player.PlayAlone();
        Assert.True(Vector3.Distance(place, player.Position) < 0.5f, $"The player was at {place} and is now at {player.Position}.");
        Assert.Equal(carried, Carried());

        string[] Carried() => player.Game.In(() => Enumerable.Range(0, player.Bag.GetInventorySize())
            .Select(slot => player.Bag.GetItem(slot) is { } stack ? $"{stack.itemId} {stack.stackSize}" : "")
            .ToArray());
    }

    [Fact]
    public void A_player_can_resurrect_whatever_screen_was_open_when_he_died()
    {
        player.PlayAlone();
        foreach (var key in new[] { Key.I, Key.C, Key.B, Key.M })
            FallIn(() => player.Tap(key));
        FallIn(() => player.Game.In(() =>
            player.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(BuildingType.Bonfire, moveBoundaryPost: false)));
        FallIn(() => player.Game.In(player.Game.Bean<ILootUIController>().OpenCloseInventory));
        FallIn(() => player.Game.In(() =>
        {
            player.Bag.AddToInventory(ResourceType.Log, 9, default);
            var bag = player.Game.Bean<IInventoryUIController>();
            bag.OpenCloseInventory();
            bag.SelectItem(0);
            bag.OpenItemInfo();
            player.Game.Bean<StackSplitPopup>().Open(bag);
        }));

        void FallIn(Action openScreen)
        {
            openScreen();
            player.Step(3);
            FallAndComeBack();
        }
    }

    /// <summary>The light of the living world would flash up between the dark screen and the dim spirit world.</summary>
    [Fact]
    public void The_screen_of_death_opens_only_when_the_light_of_the_spirit_world_is_there()
    {
        player.PlayAlone();
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        var dark = player.Game.Bean<IBlackoutPanelView>();
        player.Game.Until(dark.IsActive, what: "The screen gets dark");
        player.Game.Until(() => !dark.IsActive(), what: "The screen opens");
        var spirits = player.Game.Engine.Scenes.Active.Roots.Select(root => root.Get<SpiritManager>()).First(found => found is not null)!;
        Assert.True(Assert.Single(spirits.SpiritVolumes).Volume is { IsActive: true, Weight: 1 });
    }

    [Fact]
    public void A_dead_player_who_hammers_the_key_comes_back_to_life()
    {
        const int framesPerSecond = 144;
        player.PlayAlone();
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        for (var frame = 0; frame < 4 * framesPerSecond; frame++)
        {
            if (frame % 2 == 0)
                player.Hand.Press(Key.Enter);
            else
                player.Hand.Release(Key.Enter);
            player.Game.Step(seconds: 1.0 / framesPerSecond);
        }
        Assert.False(player.Avatar!.IsDead() || player.Avatar.IsSpirit());
    }

    /// <summary>The places: the black water in one of the eyes of Vizuv's pond, and a fallen tree.</summary>
    [Theory]
    [InlineData("269.1 1 387.2")]
    [InlineData("-114.5 12 140.5")]
    public void A_tomb_lies_on_top_of_what_would_hide_it(string place)
    {
        player.PlayAlone();
        player.Shorten(BuilderPlayer.At(place));
        player.Step(20);
        var tomb = player.Game.In(() => player.Game.Bean<IBoxManager>().GetBox(player.Bag.DropTomb()!)!);
        Assert.Equal(player.Position.Y, tomb.position.Y, 0.1f);
    }

    private void FallAndComeBack()
    {
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        player.HoldAlt(true);
        player.Click("Come back to life");
        player.HoldAlt(false);
        player.Game.Until(() => !player.Avatar!.IsSpirit(), what: "The spirit comes back to life");
    }

    private void Use(string title) => player.Click(player.Find("ItemCell(Clone)", title));
}
