using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Task.task;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Quests.QuestPlayer;

namespace Drelan.Kesh.Tests.Quests;

public sealed class QuestServiceTests
{
    private static readonly QuestInfo first = Quest("First", new TaskUnit(Wood, 3)) with
    {
        Priority = 1, Rewards = [new(Recipe), new(Apple, 2), new(SelectiveStringTagsContainer.Gems, 5)],
    };

    private static readonly QuestInfo second = Quest("Second", new TaskUnit(Apple, 4)) with { Priority = 2, QuestsForOpen = [first] };

    [Fact]
    public void All_players_of_a_room_get_a_reward_once_even_if_they_join_later()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, guest) = (new QuestPlayer(room[0], first, second), new QuestPlayer(room[1], first, second));
        room.Settle();
        host.Carry(Wood, 2);
        room.Settle();
        Assert.Equal((2, false), guest.Progress(first));
        Assert.Null(guest.Progress(second));

        host.Carry(Wood, 3);
        room.Settle();
        var late = new QuestPlayer(room.Join(), first, second);
        room.Settle();
        foreach (var player in new[] { host, guest, late })
        {
            player.Craft.Received(1).UnlockScheme(Recipe);
            player.Purse.DidNotReceive().AddCurrencyAmount(CurrencyType.Gems, Arg.Any<int>());
            Assert.Equal((first.Name, true), (player.Followed, player.Game.In(player.Quests.HaveUnclaimedRewards)));
            player.Claim(first);
            player.Claim(first);
            player.Purse.Received(1).AddCurrencyAmount(CurrencyType.Gems, 5);
            player.Bag.Received(1).AddOrDrop(Arg.Is<IItemInfo>(item => item.GetName() == Apple), 2, Arg.Any<System.Numerics.Vector3>());
            Assert.Equal((second.Name, false), (player.Followed, player.Game.In(player.Quests.HaveUnclaimedRewards)));
        }
    }

    /// <summary>A player who leaves before he has claimed a reward finds it at home, where nobody has done the quest.</summary>
    [Fact]
    public void Rewards_earned_in_a_friends_world_can_be_claimed_at_home()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, guest) = (new QuestPlayer(room[0], first, second), new QuestPlayer(room[1], first, second));
        room.Settle();
        host.Carry(Wood, 3);
        room.Settle();
        Assert.Equal((false, true), (IsDoneByFriends(host), IsDoneByFriends(guest)));
        guest.Game.In(() => guest.Game.Engine.Rooms.Disconnect());
        room.Settle();
        var home = new QuestPlayer(guest.Game, first, second);
        Assert.True(IsDoneByFriends(home));
        Assert.Equal((first.Name, true), (home.Followed, home.Progress(first)?.IsCompleted));
        home.Claim(first);
        home.Purse.Received(1).AddCurrencyAmount(CurrencyType.Gems, 5);
        home.Craft.DidNotReceive().UnlockScheme(Recipe);
        Assert.False(IsDoneByFriends(home));

        static bool IsDoneByFriends(QuestPlayer player) => player.Game.In(() => player.Quests.IsDoneByFriends(first.Name));
    }

    /// <summary>The host's own world never ran the quest, or still runs it. Either way, he may leave its reward unclaimed.</summary>
    /// <param name="hasNext">Whether the world runs a quest that follows.</param>
    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, false)]
    public void Guests_learn_what_their_host_has_learned_in_another_world(bool runsAtHome, bool hasNext)
    {
        using var room = TestRoom.Start(players: 2);
        QuestInfo[] quests = hasNext ? [first, second] : [first];
        var host = new QuestPlayer(room[0], runsAtHome ? quests : []).Game;
        host.In(() => host.Bean<IPreferenceManager>().SaveValue("rewarded-quest-done", new HashSet<string> { first.Name }));
        new QuestPlayer(host, quests);
        room.Settle();
        var guest = new QuestPlayer(room[1], quests);
        room.Settle();
        guest.Craft.Received(1).UnlockScheme(Recipe);
        guest.Claim(first);
        guest.Purse.Received(1).AddCurrencyAmount(CurrencyType.Gems, 5);
        if (hasNext)
            Assert.Equal(second.Name, guest.Followed);
    }

    /// <summary>A disk may damage the file with the recipes, but not the one with the quests.</summary>
    [Fact]
    public void Recipes_that_a_damaged_save_has_lost_are_taught_again()
    {
        using var game = new TestGame();
        new QuestPlayer(game, first).Carry(Wood, 3);
        new QuestPlayer(game, first).Craft.DidNotReceive().UnlockScheme(Recipe);
        ForgetRecipes(game);
        new QuestPlayer(game, first).Craft.Received(1).UnlockScheme(Recipe);
    }

    [Fact]
    public void Progress_of_a_quest_survives_other_quests_and_a_restart()
    {
        var (long1, long2) = (Quest("Long1", new TaskUnit(Apple, 9)), Quest("Long2", new TaskUnit(Wood, 9)));
        using var game = new TestGame();
        var player = new QuestPlayer(game, first, second, long1, long2);
        player.Carry(Apple, 2);
        player.Carry(Wood, 3);
        Assert.Equal(
            (true, (2, false), (3, false)), (player.Progress(first)!.Value.IsCompleted, player.Progress(long1), player.Progress(long2)));
        // The second quest is missing, as it may be in another version of the game.
        var next = new QuestPlayer(game, first, long1, long2);
        Assert.Equal(((2, false), (3, false)), (next.Progress(long1), next.Progress(long2)));
    }

    [Fact]
    public void All_players_read_the_new_number_if_a_saved_quest_asked_for_another_one()
    {
        using var room = TestRoom.Start(players: 2);
        var (before, after) = (Quest("Long", new TaskUnit(Wood, 6)), Quest("Long", new TaskUnit(Wood, 4)));
        new QuestPlayer(room[0], before).Carry(Wood, 2);
        room.Settle();
        var (host, guest) = (new QuestPlayer(room[0], after), new QuestPlayer(room[1], after));
        host.Carry(Wood, 2);
        room.Settle();
        var seen = guest.Game.In(() => guest.Quests.GetQuest(after.Name)!.progress[Wood]);
        Assert.Equal((2, 4), (seen.have, seen.need));
    }

    [Fact]
    public void Unknown_quests_in_a_save_are_ignored()
    {
        using var game = new TestGame();
        var own = new QuestInfo("Quest/Daily/Walk") { Tasks = [new(SelectiveStringTagsContainer.QuestDistanceTasks, 9)] };
        var before = new QuestPlayer(game, own);
        game.In(() => game.Bean<IPreferenceManager>().SaveValue(QuestManager.MyQuestProgressPrefKey,
            new Dictionary<string, Quest?> { ["Quest/Daily/Gone"] = new("Quest/Daily/Gone"), [own.Name] = null }));
        var after = new QuestPlayer(game, own);
        Assert.Equal(before.Progress(own), after.Progress(own));
        Assert.Equal([own.Name], game.In(() => after.Quests.GetQuestIds(active: true, includeNotClaimed: true)));
    }

    /// <summary>
    /// Buildings are counted when a player builds one. A building above the level that a quest asks for no longer counts.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 0 }, true)]
    [InlineData(2, new[] { 0 }, false)]
    [InlineData(2, new[] { 0, 1 }, true)]
    [InlineData(2, new[] { 2 }, false)]
    public void A_building_counts_with_its_level(int asked, int[] levels, bool isDone)
    {
        using var game = new TestGame();
        var quest = Quest("House", new TaskUnit(House, asked));
        var player = new QuestPlayer(game, quest);
        foreach (var level in levels)
            player.Build(House, level);
        Assert.Equal(isDone, player.Progress(quest)?.IsCompleted);
    }

    /// <summary>Friends may have enlarged all chests before the quest begins, and a chest never gets smaller again.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(3, 1)]
    public void A_chest_counts_if_it_was_ever_enlarged(int level, int have) => Assert.Equal(have, new BoxTaskUnit().Check(
        new(BuildingType.Chest, 1), default,
        new OnBoxEventParameters("", new("") { buildingName = BuildingType.Chest, level = level }, BoxAction.Changed)));

    [Fact]
    public void Existing_buildings_count_for_a_new_quest()
    {
        using var game = new TestGame();
        var house = Quest("House", new TaskUnit(House, 1)) with { QuestsForOpen = [first] };
        var tool = Quest("Tool", new TaskUnit(Apple, 1)) with { QuestsForOpen = [first] };
        var bench = Quest("Bench", new TaskUnit(BuildingType.StrawWorkbench, 1)) with { QuestsForOpen = [first] };
        var player = new QuestPlayer(game, first, house, tool, bench);
        player.Benches.Add(new() { buildingName = BuildingType.StrawWorkbench });
        player.Craft.CraftedBySchemes(Apple).Returns(new HashSet<string> { Recipe });
        player.Build(House);
        player.Carry(Apple, 1);
        player.Carry(Wood, 3);
        Assert.Equal(((1, true), (1, true), (1, true)), (player.Progress(house), player.Progress(tool), player.Progress(bench)));
    }

    /// <summary>Nothing would remind players to touch a chest that can't grow any more.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public void A_chest_that_was_enlarged_before_a_quest_begins_counts_at_once(int level, bool isDone)
    {
        using var game = new TestGame();
        var chest = Quest("Chest", new TaskUnit(BuildingType.Chest, 1)) with { QuestsForOpen = [first] };
        var player = new QuestPlayer(game, first, chest);
        game.Bean<IBoxManager>().GetBuiltBoxes().Returns([new("") { buildingName = BuildingType.Chest, level = level }]);
        player.Carry(Wood, 3);
        Assert.Equal(isDone, player.Progress(chest)?.IsCompleted);
    }

    [Fact]
    public void A_quest_is_complete_only_when_all_its_tasks_are()
    {
        using var game = new TestGame();
        var (both, odd) = (Quest("Both", new(House, 1), new(Hut, 1)), Quest("Odd", new(House, 1), new("Nothing", 1)));
        var next = Quest("Next", new TaskUnit(Apple, 1)) with { QuestsForOpen = [both, odd] };
        var player = new QuestPlayer(game, both, odd, next);
        player.Build(House);
        Assert.Equal((1, false), player.Progress(both));
        player.Build(Hut);
        Assert.Equal(((2, true), (1, false), null), (player.Progress(both), player.Progress(odd), player.Progress(next)));
    }
}
