using System.Net;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.RequestManager;
using NSubstitute;

namespace Drelan.Kesh.Tests.World.Clock;

public sealed class TimeManagerTests : IDisposable
{
    private static readonly DateTime ServerTime = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private readonly TestGame game;
    private readonly ITimeManager time;
    private readonly List<Action<GetTimeResponse>> requests = [];
    private TimeSpan deviceShift;

    public TimeManagerTests()
    {
        var start = new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
        game = TestGame.WithBeans(
            o => o.With<TimeManager>(manager => manager.UseLocalTime = false),
            options: new() { UtcNow = () => start.AddSeconds(game?.Engine.Clock.RealTime ?? 0) + deviceShift });
        time = game.Bean<ITimeManager>();
        game.Bean<IRequestManager>().GetServerTimeRequest(Arg.Do<Action<GetTimeResponse>>(requests.Add), EventContextType.Global);
        requests.Clear();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_players_of_a_room_use_the_hosts_clock()
    {
        using var room = TestRoom.Start(players: 1);
        room.Step(5000);
        // The guest's clock is 100 s behind.
        room.Join();
        room[0].Engine.Rooms.SetRoom([TimeManager.RoomCalendar(room[0].Engine)]);
        room.Settle();
        var times = Enumerable.Range(0, 2).Select(i =>
        {
            room[i].Open(scene => scene.Object("Clock", o => o.With<TimeManager>())
                .Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true)));
            room[i].Bean<ITimeManager>().GetServerTime(out var milliseconds);
            return milliseconds;
        }).ToArray();
        Assert.InRange(times[1] - times[0], -100, 100);
    }

    [Fact]
    public void The_server_time_is_requested_again_after_a_while()
    {
        Pass(2.9);
        Assert.Empty(requests);
        Pass(0.2);
        Answer(HttpStatusCode.RequestTimeout);
        Pass(1.9);
        Assert.Single(requests);
        Pass(0.2);
        Assert.False(time.IsServerTimeAvailable());
        Answer(HttpStatusCode.OK);
        Assert.True(time.IsServerTimeAvailable());

        Pass(1799);
        Assert.Equal(2, requests.Count);
        Pass(2);
        Answer(HttpStatusCode.RequestTimeout);
        Pass(898);
        Assert.True(time.IsServerTimeAvailable());
        Pass(2);
        Assert.False(time.IsServerTimeAvailable());
    }

    [Theory]
    [InlineData(60, 60)]
    [InlineData(-3600, 0)]
    [InlineData(1_000_000, 2700)]
    public void Changing_the_devices_clock_hardly_changes_the_server_time(int moved, int expected)
    {
        Pass(4);
        Answer(HttpStatusCode.OK);
        deviceShift = TimeSpan.FromSeconds(moved);

        Assert.True(time.GetServerDate(out var date));
        Assert.Equal(ServerTime.AddSeconds(expected), date);
    }

    [Fact]
    public void The_devices_time_is_used_without_a_server()
    {
        Assert.False(time.GetServerTime(out var milliseconds));
        Assert.Equal((long)time.GetCurrentUTCUnixMilliseconds(), milliseconds);
    }

    [Theory]
    [InlineData(-5, "-5s")]
    [InlineData(59, "59s")]
    [InlineData(59.2f, "1m")]
    [InlineData(3599, "59m")]
    [InlineData(3600, "1h")]
    [InlineData(86399, "23h")]
    [InlineData(2 * 86400 - 1, "1d")]
    public void Durations_are_shown_in_their_largest_unit(float seconds, string expected) =>
        Assert.Equal(expected, time.GetTimeString(seconds));

    [Fact]
    public void Long_durations_are_shown_in_days_hours_and_minutes() => Assert.Equal("01d:01h:01m", time.GetDDHHMMString(90061));

    private void Pass(double seconds) => game.Step(1, seconds);

    private void Answer(HttpStatusCode code) =>
        requests[^1](new() { HttpCode = code, message = (long)(ServerTime - DateTime.UnixEpoch).TotalMilliseconds });
}
