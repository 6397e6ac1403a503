using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Tests.Play;

/// <summary>From the first fire to the end of Vizuv, through the real screens.</summary>
public sealed class PlaythroughTests
{
    [Fact]
    public void A_single_player_completes_the_whole_game()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var playthrough = new Playthrough(player);
        playthrough.SpendTheFirstNight();
        playthrough.BuildAHut();
        playthrough.HuntAndGather();
        playthrough.FoundAVillage();
        playthrough.MakeItFamous();
        playthrough.HearTheTale();
        playthrough.BeatVizuv();
        Assert.All(QuestLine.All, quest =>
            Assert.True(player.Game.In(() => player.Game.Bean<IQuestManager>().IsRewardClaimed(quest.Tag)), quest.Tag));
    }

    [Fact]
    public void A_friend_who_joins_later_takes_part_in_the_rest_of_the_story()
    {
        using var room = Companion.NewRoom();
        var host = new Companion(room);
        var code = host.Host();
        var first = new Playthrough(host);
        first.SpendTheFirstNight();
        first.BuildAHut();
        first.HuntAndGather();

        var guest = new Companion(room);
        guest.Visit(code);
        var second = new Playthrough(guest, first);
        second.CatchUp(14);
        second.FoundAVillage();
        first.CatchUp(20);
        first.MakeItFamous();
        second.CatchUp(26);
        second.HearTheTale();
        first.BeatVizuv();
        second.CatchUp(27);
    }
}
