using System.Numerics;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class FirstQuestsTests
{
    /// <summary>From the first fire to the first proper dinner, with only what lies on the ground.</summary>
    [Fact]
    public void A_new_player_completes_the_first_four_quests()
    {
        using var player = new BuilderPlayer { IsHurried = true };
        player.PlayAlone();
        Assert.Equal(QuestName.HelpQuest1, Followed(player));
        Assert.Contains("A spark against the dark", player.Words());
        player.Gather(ResourceType.Stick, 14, TerrainTreeType.Branch);
        player.Gather(ResourceType.Stone, 9, TerrainTreeType.PebbleSmall, TerrainTreeType.PebbleMiddle, TerrainTreeType.PebbleBig);
        player.Gather(ResourceType.Grass, 20, TerrainTreeType.HighGrass);
        player.Gather(ConsumableType.Champignon, 4, TerrainTreeType.Champignons);

        player.Shorten(default);
        Build(player, "Camp", "Campfire");
        Claim(player, QuestName.HelpQuest1);
        Assert.True(player.Game.In(() => player.Game.Bean<IBuildingManager>().IsSchemeUnlocked(BuildingType.Torch)));
        Assert.Equal(QuestName.HelpQuest2, Followed(player));
        Build(player, "Camp", "Camp bed");
        Claim(player, QuestName.HelpQuest2);

        player.Tap(Key.C);
        foreach (var thing in new[] { "Rope", "Rope", "Stone axe", "Stone knife" })
            player.Craft(thing);
        player.Tap(Key.C);
        Claim(player, QuestName.HelpQuest3);

        Cook(player);
        player.Game.In(() => player.Bag.AddToInventory(
            ResourceType.Stone, player.Bag.HowMuchCanAddToInventory(ResourceType.Stone), default));
        Assert.Contains("Your bag is full. The rest lies at your feet.", Claim(player, QuestName.HelpQuest4));
        Assert.Equal(QuestName.HelpQuest5, Followed(player));
        Assert.Equal(25 + 2 + 2 + 2 + 3, player.Game.In(() => player.Game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems)));
    }

    [Fact]
    public void The_card_of_a_claimed_quest_disappears_even_if_another_quest_is_followed()
    {
        const string Card = "A spark against the dark";
        using var player = new BuilderPlayer { IsHurried = true };
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IQuestManager>().CompleteQuest(QuestName.HelpQuest1));
        player.Game.Until(() => player.Game.Bean<IQuestManager>().IsActive(QuestName.HelpQuest2), what: "The next quest begins");
        player.Game.In(() => player.Game.Bean<IQuestTrackManager>().ToggleTrack(QuestName.HelpQuest2));
        player.Game.Until(() => player.Words().Contains(Card), what: "The card of the other quest is visible");
        player.Game.In(() => player.Game.Bean<IQuestManager>().ClaimReward(QuestName.HelpQuest1));
        player.Click("Thank you");
        Assert.DoesNotContain(Card, player.Words());
        Assert.Equal(QuestName.HelpQuest2, Followed(player));
    }

    [Fact]
    public void An_open_journal_offers_the_reward_of_a_quest_that_is_completed_meanwhile()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.J);
        var offer = ((QuestView)player.Game.Bean<IQuestView>()).Parts.GetRewardButton;
        Assert.False(offer.IsActive);
        player.Game.In(() => player.Game.Bean<IQuestManager>().CompleteQuest(QuestName.HelpQuest1));
        player.Step(2);
        Assert.True(offer.IsActive);
    }

    /// <summary>Quests count only what players carry.</summary>
    [Fact]
    public void The_journal_says_if_a_chest_holds_what_a_quest_asks_for()
    {
        const string Hint = "Some of it lies in a chest. Carry it, and it counts.";
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Game.In(() =>
        {
            var boxes = player.Game.Bean<IBoxManager>();
            var chest = boxes.NewBox(BoxType.Chest, BuildingType.Chest, player.Position, Quaternion.Identity, default);
            boxes.UpdateItem(new() { itemId = WeaponType.StoneAxe, boxId = chest });
            player.Game.Bean<IQuestManager>().CompleteQuest(QuestName.HelpQuest1);
        });
        player.Tap(Key.J);
        player.Click("A bed of sorts");
        Assert.DoesNotContain(Hint, player.Words());
        player.Click("Something with an edge");
        Assert.Contains(Hint, player.Words());
    }

    /// <summary>A guest may have to take the rewards of many quests. Tab tracks another one without the journal.</summary>
    [Fact]
    public void The_journal_scrolls_to_the_tracked_quest()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var quests = player.Game.Bean<IQuestManager>();
        for (var number = 1; number <= 16; number++)
            player.Game.In(() => quests.CompleteQuest($"Quest/Help/HelpQuest{number}"));
        player.Game.In(() => player.Game.Bean<IQuestTrackManager>().ToggleTrack(QuestName.HelpQuest17));
        player.Tap(Key.J);
        player.Click("The man who talks to trees");
    }

    private static string? Followed(BuilderPlayer player) =>
        player.Game.In(() => player.Game.Bean<IQuestTrackManager>().GetTracked()?.questInfoId);

    /// <summary>Builds something where there is room for it, as no two forests are alike.</summary>
    private static void Build(BuilderPlayer player, string kind, string plan)
    {
        var (here, sticks) = (player.Position, player.Count(ResourceType.Stick));
        player.Choose(kind, plan);
        for (var turn = 30; player.Count(ResourceType.Stick) == sticks; turn += 40)
        {
            Assert.True(turn < 400, $"There is no place for a {plan}.");
            player.LookAt(here + Vector3.Transform(new(0, 0, 5), Maths.Yaw(turn)));
            player.PutUp();
        }
        player.Tap(Key.Escape);
    }

    /// <summary>Follows the quest's card to the journal, and takes the reward there.</summary>
    /// <returns>What can be read on the screen then.</returns>
    private static string[] Claim(BuilderPlayer player, string quest)
    {
        player.Game.Until(() => player.Game.Bean<IQuestManager>().IsCompleted(quest), what: quest);
        player.Game.Until(() => player.Words().Contains("Take the reward"), what: $"The card of {quest} shows the reward");
        player.Tap(Key.J);
        player.Find("QuestSlot(Clone)", "Take the reward");
        player.Click("Take the reward");
        string[] said = [.. player.Words()];
        player.Click("Thank you");
        player.Tap(Key.Escape);
        Assert.True(player.Game.In(() => player.Game.Bean<IQuestManager>().IsRewardClaimed(quest)));
        return said;
    }

    private static void Cook(BuilderPlayer player)
    {
        var fire = player.Game.In(() => player.Game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances().Single());
        player.Game.In(() => player.Game.Bean<Mission.PlayerManager.IPlayerManager>()
            .TeleportPlayer(fire.position + new Vector3(1.4f, 0, 0)));
        player.Game.Until(() => player.Words().Contains("Cook"), what: "The fire offers to cook");
        player.Tap(Key.E);
        player.Find("RecipeCell(Clone)", "Fried field mushrooms");
        for (var dish = 0; dish < 2; dish++)
        {
            player.Click("Craft x1");
            player.Click("Take");
        }
        player.Tap(Key.Escape);
    }
}
