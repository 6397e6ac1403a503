using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;

namespace Drelan.Kesh.Tests.World.Clock;

public sealed class WeatherManagerTests
{
    [Fact]
    public void All_players_of_a_room_have_the_same_hour_of_the_day()
    {
        using var room = TestRoom.Start(players: 2);
        room.Step(5000);
        OpenWorld(room[0]);
        room.Settle();
        OpenWorld(room[1]);
        room.Settle();
        Assert.Equal(9, Hour(room[0]), 0.1f);
        Assert.Equal(Hour(room[0]), Hour(room[1]), 0.01f);

        room[1].Bean<IWeatherManager>().SkipTimeTo(22);
        room.Settle();
        Assert.Equal(22, Hour(room[0]), 0.1f);
        Assert.Equal(Hour(room[0]), Hour(room[1]), 0.01f);
    }

    [Fact]
    public void A_world_continues_at_the_hour_at_which_it_was_left()
    {
        var kept = new Dictionary<string, object?>();
        using (var evening = TestRoom.Start(players: 1))
        {
            OpenWorld(evening[0], kept);
            evening[0].Bean<IWeatherManager>().SkipTimeTo(20.5f);
            evening.Settle();
        }
        using var later = TestRoom.Start(players: 1);
        later.Conditions.Delay = 0.2;
        OpenWorld(later[0], kept);
        // The game may be killed before the server has answered.
        later.Step(5);
        Assert.Equal(20.5f, Assert.IsType<float>(Assert.Single(kept).Value), 0.1f);
        later.Settle();
        Assert.Equal(20.5f, Hour(later[0]), 0.1f);
    }

    [Fact]
    public void The_day_of_a_player_alone_stands_still_while_his_game_does()
    {
        const double minimised = 600;

        using var game = new TestGame(prepare: engine =>
        {
            engine.Rooms.OfflineMode = true;
            engine.Rooms.Create("offline", new());
        });
        OpenWorld(game);
        game.Step(1, minimised);
        Assert.Equal(9, Hour(game), 0.1f);
    }

    [Fact]
    public void The_day_of_a_host_and_his_guests_stands_still_while_his_device_sleeps()
    {
        const double night = 7 * 3600;

        using var room = TestRoom.Start(players: 2);
        OpenWorld(room[0]);
        room.Settle();
        OpenWorld(room[1]);
        room.Step(1, night);
        room.Step(600);
        Assert.Equal(9, Hour(room[0]), 0.2f);
        Assert.Equal(Hour(room[0]), Hour(room[1]), 0.01f);
    }

    /// <summary>The host saves his hour again and again, also before the server has answered him.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_night_that_a_player_has_slept_through_does_not_come_back(int sleeper)
    {
        using var room = TestRoom.Start(players: 2);
        OpenWorld(room[0]);
        room.Settle();
        OpenWorld(room[1]);
        room.Conditions.Delay = 0.2;
        for (var hour = 0; hour < 24; hour++)
        {
            room[sleeper].In(() => room[sleeper].Bean<IWeatherManager>().SkipTimeTo(hour));
            room.Step(45);
            Assert.Equal((hour, hour), ((int)(Hour(room[0]) + 0.1f), (int)(Hour(room[1]) + 0.1f)));
        }
    }

    private static void OpenWorld(TestGame game, Dictionary<string, object?>? kept = null) => game.Open(scene =>
    {
        var beans = new SceneObject("Beans");
        new ObjectBuilder(beans).With<MemoryPreferences>(preferences => preferences.Values = kept ?? []).With<WeatherManager>();
        scene.Object(beans).Object("Context", o => o.With<SceneContext>(context =>
            (context.IsTestContext, context.SingletonBeanPresetObjects) = (true, [beans])));
    });

    private static float Hour(TestGame game) => game.Engine.Module<Renderer>().Day.Hour;
}
