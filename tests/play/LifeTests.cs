using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Tests.Play;

/// <summary>From the first fire to the fall of the lord of the pond, through the real screens.</summary>
public sealed class LifeTests
{
    [Fact]
    public void One_player_lives_through_it_all()
    {
        using var player = new Stranger();
        player.PlayAlone();
        var life = new Life(player);
        life.SpendTheFirstNight();
        life.BuildAHut();
        life.HuntAndGather();
        life.FoundAVillage();
        life.MakeItFamous();
        life.HearTheTale();
        life.BeatVizuv();
        Assert.All(QuestLine.All, quest => Assert.True(player.Game.In(() => player.Game.Bean<IQuestManager>().IsRewardClaimed(quest.Tag)), quest.Tag));
    }
}
