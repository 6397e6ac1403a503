using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;

namespace Drelan.Kesh.Tests.World.Clock;

public sealed class WeatherManagerTests
{
    [Fact]
    public void Everybody_in_a_room_has_the_same_hour()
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

    private static void OpenWorld(TestGame game) => game.Open(s => s
        .Object("Weather", o => o.With<WeatherManager>())
        .Object("Context", o => o.With<SceneContext>()));

    private static float Hour(TestGame game) => game.Engine.Module<Renderer>().Day.Hour;
}
