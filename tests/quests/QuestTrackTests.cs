using Drelan.Kesh.Mission.Quest;
using static Drelan.Kesh.Tests.Quests.QuestPlayer;

namespace Drelan.Kesh.Tests.Quests;

public sealed class QuestTrackTests
{
    private static readonly QuestInfo[] quests =
        [.. new[] { 5, 1, 3, 3, 9 }.Select((priority, i) =>
            Quest($"Q{i + 1}", new TaskUnit(i == 0 ? Apple : Wood, 1)) with { Priority = priority })];

    [Fact]
    public void Quests_with_an_unclaimed_reward_are_followed_first()
    {
        using var game = new TestGame();
        var player = new QuestPlayer(game, quests);
        Assert.Equal(quests[1].Name, player.Followed);
        player.Carry(Apple, 1);
        Assert.Equal(quests[1].Name, player.Followed);
        game.In(() => player.Tracker.ToggleTrack(null));
        Assert.Equal(quests[0].Name, player.Followed);
        player.Claim(quests[0]);
        Assert.Equal(quests[1].Name, player.Followed);
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, 0)]
    [InlineData(-2, 4)]
    [InlineData(9, 0)]
    public void The_quest_strip_continues_with_the_first_quest_after_the_last(int shift, int followed)
    {
        using var game = new TestGame();
        var player = new QuestPlayer(game, quests);
        game.In(() => player.Tracker.ShiftTrack(shift));
        Assert.Equal(quests[followed].Name, player.Followed);
    }

    [Fact]
    public void A_guest_follows_the_first_quest_as_soon_as_it_arrives()
    {
        using var room = TestRoom.Start(players: 2);
        var guest = new QuestPlayer(room[1], quests);
        room.Settle();
        Assert.Null(guest.Followed);
        _ = new QuestPlayer(room[0], quests);
        room.Settle();
        Assert.Equal(quests[1].Name, guest.Followed);
    }

    [Fact]
    public void A_guest_follows_another_quest_when_one_whose_reward_he_has_had_is_completed()
    {
        using var room = TestRoom.Apart(players: 2);
        var (host, guest) = VisitAfter(room, quests[0]);
        guest.Game.In(() => guest.Tracker.ToggleTrack(quests[0].Name));
        Assert.Equal(quests[0].Name, guest.Followed);
        host.Carry(Apple, 1);
        room.Settle();
        Assert.Equal(quests[1].Name, guest.Followed);
    }

    [Fact]
    public void A_guest_who_has_had_all_rewards_follows_the_quests_by_priority()
    {
        using var room = TestRoom.Apart(players: 2);
        Assert.Equal(quests[1].Name, VisitAfter(room, quests).Guest.Followed);
    }

    /// <summary>Lets the second player complete quests at home, then visit the first one.</summary>
    private static (QuestPlayer Host, QuestPlayer Guest) VisitAfter(TestRoom room, params QuestInfo[] done)
    {
        var atHome = new QuestPlayer(room[1], quests);
        atHome.Game.In(() => Array.ForEach(done, quest => atHome.Quests.CompleteQuest(quest.Name)));
        Array.ForEach(done, atHome.Claim);
        room[1].In(() => room[1].Engine.Rooms.OfflineMode = false);
        room.Enter(room[0]);
        room.Enter(room[1]);
        var (host, guest) = (new QuestPlayer(room[0], quests), new QuestPlayer(room[1], quests));
        room.Settle();
        return (host, guest);
    }
}
