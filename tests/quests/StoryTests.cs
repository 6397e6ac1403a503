using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.SelectiveStrings.MainQuestStateName;

namespace Drelan.Kesh.Tests.Quests;

public sealed class StoryTests
{
    [Fact]
    public void All_players_of_a_room_share_the_state_of_the_story()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, guest) = (new StoryPlayer(room[0]), new StoryPlayer(room[1]));
        Are(SpeakToVelesTable);
        // Neither a step that is not reached yet nor an unknown one changes anything.
        guest.Complete(WaitForInformation);
        guest.Go("Nowhere");
        guest.Go(WaitForInformation);
        guest.Go("");
        Are(SpeakToVelesTable);
        guest.Complete(SpeakToVelesTable);
        Are(FindTemple);
        guest.Go(FightImps);
        Are(FightImps);

        var late = new StoryPlayer(room.Join());
        room.Settle();
        Assert.Equal(FightImps, late.Line);
        host.EndFight(EventResult.Success);
        Are(WaitForInformation);
        host.Characters.Received(1).SpawnNPC(
            NPCName.ImpGreen, Arg.Any<Vector3>(), Arg.Any<Quaternion>(), 0, NPCWorldLayer.YavOnly, 0, null, true, false);
        // This is the last step: completing it leads to no other.
        guest.Complete(WaitForInformation);
        Are(WaitForInformation);

        void Are(string state)
        {
            room.Settle();
            Assert.Equal((state, state), (host.Line, guest.Line));
        }
    }

    [Fact]
    public void A_boss_fight_is_lost_some_time_after_all_players_have_left()
    {
        using var game = new TestGame();
        var player = new StoryPlayer(game);
        player.Go(FightImps);
        player.StandAtTemple(false);
        game.Step(520);
        player.Hud.Received().SetReturnToBattlefieldTimer(10);
        player.StandAtTemple(true);
        game.Step(800);
        Assert.Equal(FightImps, player.Line);
        player.StandAtTemple(false);
        game.Step(1010);
        Assert.Equal(FindTemple, player.Line);
        player.Hud.Received().HideReturnToBattlefieldTimer();
        player.Fights.Received().StopEvent(77, EventResult.Cancel);
    }

    [Fact]
    public void A_player_who_died_in_the_fight_and_resurrects_at_home_is_not_called_back()
    {
        using var game = new TestGame();
        var player = new StoryPlayer(game);
        player.Go(FightImps);
        player.StandAway(270);
        game.Step(1010);
        player.Hud.DidNotReceive().SetReturnToBattlefieldTimer(Arg.Any<int>());
        Assert.Equal(FindTemple, player.Line);
    }

    /// <summary>Imps also go home when all players are far away, or have died and woken up at home.</summary>
    [Theory]
    [InlineData(EventResult.Success, false, WaitForInformation)]
    [InlineData(EventResult.Cancel, true, WaitForInformation)]
    [InlineData(EventResult.Cancel, false, FindTemple)]
    public void The_fight_against_the_imps_is_won_only_by_players_near_the_temple(EventResult result, bool isThere, string next)
    {
        using var game = new TestGame();
        var player = new StoryPlayer(game);
        player.Go(FightImps);
        player.StandAtTemple(isThere);
        player.EndFight(result);
        Assert.Equal(next, player.Line);
    }

    /// <summary>The fight itself is not continued: the player has to find the temple again.</summary>
    [Theory]
    [InlineData(new[] { FindTemple }, FindTemple)]
    [InlineData(new[] { FindTemple, FightImps }, FindTemple)]
    [InlineData(new[] { WaitForInformation }, WaitForInformation)]
    public void The_story_continues_after_a_restart(string[] states, string next)
    {
        using var game = new TestGame();
        var player = new StoryPlayer(game);
        foreach (var state in states)
            player.Go(state);
        Assert.Equal(next, new StoryPlayer(game).Line);
        game.In(() => game.Bean<IPreferenceManager>().SaveValue(MainQuestManager.CurrentStateKey, "Gone"));
        Assert.Equal(SpeakToVelesTable, new StoryPlayer(game).Line);
    }

    [Theory]
    [InlineData(WaitForInformation, FindTemple, WaitForInformation)]
    [InlineData(SpeakToVelesTable, FindTemple, FindTemple)]
    public void A_visit_never_sets_back_the_guests_own_story(string own, string friends, string next)
    {
        using var room = TestRoom.Start(players: 2);
        var guest = new StoryPlayer(room[1]);
        guest.Game.In(() => guest.Game.Bean<IPreferenceManager>().SaveValue(MainQuestManager.CurrentStateKey, own));
        new StoryPlayer(room[0]).Go(friends);
        room.Settle();
        Assert.Equal(friends, guest.Line);
        guest.Game.In(() => guest.Game.Engine.Rooms.Disconnect());
        room.Settle();
        Assert.Equal(next, new StoryPlayer(guest.Game).Line);
    }

    [Fact]
    public void The_arrow_to_Veles_ends_above_his_head()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.T);
        player.Shorten(player.Game.In(player.Game.Bean<IMainQuestManager>().GetVelesPosition) + new Vector3(0, 1, -9));
        player.SeesArrowAbove(NPCName.VelesTable);
    }

    /// <summary>He may have beaten Vizuv in a friend's world, before he has met Veles in his own.</summary>
    [Fact]
    public void A_player_who_has_beaten_Vizuv_first_hears_the_whole_tale_of_a_clear_pond()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var story = player.Game.Bean<IMainQuestManager>();
        player.Game.In(story.OnVizuvBeaten);
        Assert.Contains("the ducks are back", Told());
        var heard = new Playthrough(player).HearTheTale();
        Assert.Contains("since the pond turned clear", heard);
        Assert.Contains("Who poisoned the pond?", heard);
        Assert.DoesNotContain("black.", heard);
        Assert.Equal((0, null), (player.Game.In(() => story.GetProgress(WaitForInformation)), Told()));

        string? Told() => player.Game.In(() => story.GetCurrentPanelData().FullDescription);
    }

    [Fact]
    public void A_player_can_challenge_Vizuv_before_the_story_leads_to_him()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var heard = new VillageActions(player).Talk(StoryPlaces.InArena(new(0, 0.5f, 21)), "Speak with Vizuv");
        Assert.Contains("I'll see you in the arena.", heard);
        Assert.Equal(0, player.Game.In(() => player.Game.Bean<IMainQuestManager>().GetProgress(SpeakToVelesTable)));
    }

    /// <summary>This happens in the world of a friend who has not heard the tale yet.</summary>
    [Fact]
    public void Veles_repeats_his_tale_if_the_story_is_at_that_step()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (story, self) = (player.Game.Bean<IMainQuestManager>(), new VillageActions(player));
        for (var times = 0; times < 2; times++)
        {
            player.Game.In(() => story.SetState(SpeakToVelesTable));
            self.Talk(player.Game.In(story.GetVelesPosition) - new Vector3(0, 0, 1.5f), "Speak with Veles");
            Assert.Equal(0, player.Game.In(() => story.GetProgress(FindTemple)));
        }
        // To a spirit, he gives an infusion, but no second one so soon.
        player.Game.In(player.Avatar!.GoToNav);
        var place = player.Game.In(story.GetVelesPosition) - new Vector3(0, 0, 1.5f);
        self.Talk(place, "Speak with Veles");
        self.GoTo(place, "Speak with Veles");
        for (var turn = 0; turn < 20; turn++)
            player.Tap(turn % 2 == 0 ? Key.Space : Key.Digit1);
        Assert.Equal(1, player.Count(ConsumableType.HealingInfusion));
    }
}
