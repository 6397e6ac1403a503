using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using Drelan.Rooms.Udp;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>Games that are connected through real sockets of this machine.</summary>
public sealed class UdpTests : IDisposable
{
    private readonly List<TestGame> games = [];
    private readonly List<UdpNetwork> networks = [];

    public void Dispose()
    {
        games.ForEach(game => game.Dispose());
        networks.ForEach(network => network.Dispose());
    }

    [Fact]
    public void A_large_world_reaches_a_new_player_and_a_lost_server_is_noticed()
    {
        using var server = UdpServer.Start(0, everywhere: false)!;
        var (host, guest) = (Connect(server.Port), Connect(server.Port));
        Until(() => host.ConnectedAndReady && guest.ConnectedAndReady);
        host.Create("den", new());
        Until(() => host.InRoom);
        var noise = new byte[1_000_000];
        new Random(1).NextBytes(noise);
        host.SetRoom([new("noise", noise), new("word", "hello")]);
        Until(() => !host.IsOwnWritePending("noise"));
        guest.Join("den");
        Until(() => guest.InRoom);
        Assert.Equal(noise, guest.CurrentRoom!.Properties["noise"]);
        // On a busy machine, the first measurements are inexact. Better ones follow.
        Until(() => Math.Abs(guest.ServerNow - host.ServerNow) < 0.2);
        server.Dispose();
        Until(() => !host.Connected && !guest.Connected);
    }

    [Fact]
    public void A_player_is_told_if_a_room_is_too_large_to_join()
    {
        using var server = UdpServer.Start(0, everywhere: false)!;
        var (host, guest) = (Connect(server.Port), Connect(server.Port));
        Until(() => host.ConnectedAndReady && guest.ConnectedAndReady);
        host.Create("den", new());
        Until(() => host.InRoom);
        for (var i = 0; i < 4; i++)
        {
            var noise = new byte[1_700_000];
            new Random(i).NextBytes(noise);
            host.SetRoom([new($"noise {i}", noise)]);
            Until(() => !host.IsOwnWritePending($"noise {i}"));
        }
        guest.Join("den");
        Until(() => !guest.Connected);
        Assert.Contains(games[1].Log, entry => entry.Text.Contains("The room is too large."));
    }

    [Fact]
    public void A_host_starts_a_server_if_there_is_none()
    {
        var free = FreePort();
        var guest = Connect(free);
        Until(() => games[0].Log.Count > 0);
        var host = Connect(free, hosting: true);
        guest.Connect();
        Until(() => host.ConnectedAndReady && guest.ConnectedAndReady);
    }

    [Fact]
    public void A_guest_who_tries_again_later_waits_as_long_for_a_distant_server_as_at_first()
    {
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        silent.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var guest = Connect(((IPEndPoint)silent.LocalEndPoint!).Port);
        var first = CountRequests();
        var pause = Stopwatch.StartNew();
        Until(() => pause.Elapsed.TotalSeconds > 1);
        guest.Connect();
        Assert.Equal(first, CountRequests());

        int CountRequests()
        {
            var told = games[0].Log.Count;
            Until(() => games[0].Log.Count > told);
            var count = 0;
            for (; silent.Available > 0; count++)
                silent.Receive(new byte[1000]);
            return count;
        }
    }

    [Fact]
    public void A_host_stays_in_his_room_after_his_machine_has_slept()
    {
        if (!OperatingSystem.IsLinux() || !TestProcess.IsOwn())
            return;
        var host = Connect(FreePort(), hosting: true);
        Until(() => host.ConnectedAndReady);
        host.Create("den", new());
        Until(() => host.InRoom);
        using (var sleep = Process.Start("sh", ["-c", $"kill -STOP {Environment.ProcessId}; sleep 7; kill -CONT {Environment.ProcessId}"]))
            sleep.WaitForExit();
        // A connection that was silent for too long is closed a moment later.
        var awake = Stopwatch.StartNew();
        Until(() => awake.Elapsed.TotalSeconds > 1);
        host.SetRoom([new("word", "awake")]);
        Until(() => !host.IsOwnWritePending("word"));
        Assert.Empty(games[0].Log);
    }

    [Theory]
    [InlineData(" ", "127.0.0.1:27655")]
    [InlineData("my_server", "my_server:27655")]
    [InlineData("192.168.0.5:80", "192.168.0.5:80")]
    [InlineData("2001:db8::5", "[2001:db8::5]:27655")]
    [InlineData("[2001:db8::5]:80", "[2001:db8::5]:80")]
    [InlineData("my server", null)]
    [InlineData("http://192.168.0.5", null)]
    [InlineData("192.168.0.5:99999", null)]
    public void A_server_is_given_by_host_and_port(string text, string? address) =>
        Assert.Equal(address, RoomsAddress.Parse(text)?.ToString());

    private static int FreePort()
    {
        using var probe = UdpServer.Start(0, everywhere: false)!;
        return probe.Port;
    }

    private IRoomsClient Connect(int port, bool hosting = false)
    {
        var network = new UdpNetwork(new("127.0.0.1", port));
        networks.Add(network);
        var game = new TestGame(new() { RoomsNetwork = network });
        games.Add(game);
        game.Engine.Rooms.AddTarget(new Reporter(game.Engine.Log));
        game.Engine.Rooms.Connect(new(Hosting: hosting));
        return game.Engine.Rooms;
    }

    private void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var clock = Stopwatch.StartNew();
        for (var before = clock.Elapsed; !condition();)
        {
            Assert.True(clock.Elapsed.TotalSeconds < 60, $"This has not happened within 60 s: {what}");
            var now = clock.Elapsed;
            games.ForEach(game => game.Step(seconds: (now - before).TotalSeconds));
            before = now;
            Thread.Yield();
        }
    }

    private sealed class Reporter(Log log) : IConnectionTarget
    {
        public void OnDisconnected(DisconnectCause cause) => log.Info($"disconnected {cause}");
    }
}
