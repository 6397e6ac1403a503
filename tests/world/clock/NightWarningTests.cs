using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.SpiritManager;
using NSubstitute;

namespace Drelan.Kesh.Tests.World.Clock;

public sealed class NightWarningTests
{
    /// <param name="from">The hour at which the player enters the world.</param>
    /// <param name="busyUntil">The hour until which lessons or a dream keep the player from doing anything.</param>
    [Theory]
    [InlineData(13, 13, 24, 1)]
    [InlineData(13, 13, 72, 3)]
    [InlineData(19.5f, 0, 12, 1)]
    [InlineData(21, 0, 12, 0)]
    [InlineData(13, 19.8f, 24, 1)]
    [InlineData(13, 23, 11, 0)]
    public void The_player_is_warned_of_the_night_once_each_evening(float from, float busyUntil, int hours, int warnings)
    {
        using var game = TestGame.WithBeans(o => o.With<NightWarning>());
        var day = Renderer.Of(game.Engine).Day;
        var hour = from;
        game.Bean<ITutorialManager>().IsTutorialActive().Returns(_ => hour < busyUntil);
        game.Bean<ISpiritManager>().GetActive().Returns(_ => hour < busyUntil - 1 ? WorldType.Spirit : WorldType.Real);
        var told = new List<float>();
        game.Bean<IAnnouncementsManager>().WhenForAnyArgs(messages => messages.TellInTurn("", default, null!)).Do(_ => told.Add(day.Hour));
        for (; hour < from + hours; hour += 0.05f)
        {
            day.Hour = Maths.Repeat(hour, 24);
            game.Step();
        }
        Assert.Equal(warnings, told.Count);
        // It is dark from 21:00 on.
        Assert.All(told, when => Assert.InRange(when, 18.5f, 20.5f));
    }
}
