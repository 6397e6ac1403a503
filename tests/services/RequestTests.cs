using System.Net;
using System.Net.Sockets;
using System.Text;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.RequestManager;

namespace Drelan.Kesh.Tests.Services;

public sealed class RequestTests
{
    private const string Good = "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 26\r\n\r\n{\"message\":1780315200000 }";
    private const string Bad = "HTTP/1.1 500 Oops\r\nConnection: close\r\nContent-Length: 0\r\n\r\n";

    [Fact]
    public void A_request_is_answered_at_once_if_there_is_no_service()
    {
        using var game = TestGame.WithBeans(beans => beans.With<RequestManager>());
        GetTimeResponse? answer = null;
        game.In(() => game.Bean<IRequestManager>().GetServerTimeRequest(response => answer = response, EventContextType.Global));
        Assert.Equal((false, "No access token", false), (answer!.IsOk, answer.ErrorMessage, game.Bean<IRequestManager>().IsInitialized()));
    }

    [Theory]
    [InlineData(new[] { Bad, Good }, true)]
    [InlineData(new[] { Bad, Bad, Bad }, false)]
    [InlineData(new[] { "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 4\r\n\r\n{\"me" }, false)]
    [InlineData(new[] { "HTTP/1.1 302 Found\r\nLocation: http://127.0.0.1:1/\r\nConnection: close\r\nContent-Length: 0\r\n\r\n", Good },
        true)]
    public void A_request_is_repeated_until_it_succeeds(string[] answers, bool isOk)
    {
        using var service = new TcpListener(IPAddress.Loopback, 0);
        service.Start();
        var requests = new List<string>();
        var server = new Thread(() => requests.AddRange(answers.Select(answer => Serve(service, answer)))) { IsBackground = true };
        server.Start();
        using var game = TestGame.WithBeans(beans => beans.With<MainThreadExecutor>().With<ExternalThreadExecuter>().With<JSONSerializer>()
            .With<RequestManager>(manager =>
            {
                manager.Service = new($"http://127.0.0.1:{((IPEndPoint)service.LocalEndpoint).Port}/");
                manager.AccessToken = "token";
            }));
        GetTimeResponse? answer = null;
        game.In(() => game.Bean<IRequestManager>().GetServerTimeRequest(response => answer = response, EventContextType.Global));
        game.Until(() => answer is not null);
        Assert.Equal(isOk, answer!.IsOk);
        if (isOk)
            Assert.Equal(new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc), answer.DateTimeUTC);
        Assert.True(server.Join(TimeSpan.FromSeconds(10)));
        Assert.Equal(answers.Length, requests.Count);
        Assert.All(requests, request =>
        {
            Assert.StartsWith("GET /getTime_1_0 ", request);
            Assert.Contains("Auth-Token: token", request);
        });
    }

    [Fact]
    public void At_most_ten_requests_a_minute_are_sent()
    {
        var clock = new HandClock();
        var checker = new RequestSpamChecker(clock);
        Assert.Equal(10, Enumerable.Range(0, 12).Count(_ => checker.TrySend()));
        clock.Now += TimeSpan.FromSeconds(60).Ticks;
        Assert.False(checker.TrySend());
        clock.Now++;
        Assert.True(checker.TrySend());
    }

    private static string Serve(TcpListener service, string answer)
    {
        var buffer = new byte[4096];
        while (true)
        {
            using var connection = service.AcceptTcpClient();
            // A connection that was opened in advance and never used sends nothing.
            if (connection.GetStream().Read(buffer) is not (> 0 and var length))
                continue;
            connection.GetStream().Write(Encoding.ASCII.GetBytes(answer));
            return Encoding.ASCII.GetString(buffer, 0, length);
        }
    }

    private sealed class HandClock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Now;
    }
}
