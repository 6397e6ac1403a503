using System.Diagnostics;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>Measures a server with 250 full rooms: every player sends ten states a second to the three others.</summary>
internal static class LoadBenchmarks
{
    private const int Rooms = 250;
    private const int PlayersEach = 4;
    private const int StatesASecond = 10;
    private const double Seconds = 5;

    [Benchmark]
    public static IEnumerable<Figure> FullServer()
    {
        var bare = Run("forwarder");
        var own = Run("rooms");
        yield return new("States that arrive of those sent", own.Arrived, "%");
        yield return new("Processor time of a bare forwarder", bare.Processor, "%");
        yield return new("Processor time of the rooms server", own.Processor, "%", bare.Processor * 1.3);
        // On a busy machine all times grow, but the two servers can still be compared.
        yield return new("Under way through the forwarder, median", bare.Delays[bare.Delays.Length / 2], "ms");
        yield return new("Under way, median", own.Delays[own.Delays.Length / 2], "ms", 2);
        yield return new("Under way, 99 of 100", own.Delays[own.Delays.Length * 99 / 100], "ms", 10);
        yield return new("Memory of the rooms server", own.Megabytes, "MB", 100);
    }

    private static Result Run(string kind)
    {
        using var server = new ServerProcess(kind);
        var threads = Environment.ProcessorCount > 4 ? 3 : 1;
        var delays = Enumerable.Range(0, threads).Select(_ => new List<double>()).ToArray();
        var players = Enumerable.Range(0, Measure.Many(Rooms) * PlayersEach)
            .Select(i => new Player(server.Port, i / PlayersEach, kind == "rooms", delays[i % threads])).ToArray();
        var shares = Enumerable.Range(0, threads).Select(thread => players.Where((_, i) => i % threads == thread).ToArray()).ToArray();
        var sent = 0;
        var measuring = false;
        var over = false;
        var work = Array.ConvertAll(shares, share => Task.Factory.StartNew(() => Play(share), TaskCreationOptions.LongRunning));

        if (!SpinWait.SpinUntil(() => players.All(player => player.IsReady), TimeSpan.FromSeconds(20)))
            throw new TimeoutException("Not all players come into their rooms.");
        Wait(1);
        measuring = true;
        var (processor, clock) = (server.ProcessorSeconds, Stopwatch.StartNew());
        Wait(Seconds);
        processor = (server.ProcessorSeconds - processor) / clock.Elapsed.TotalSeconds;
        var megabytes = server.Megabytes;
        measuring = false;
        Wait(0.2);
        over = true;
        Task.WaitAll(work);
        foreach (var player in players)
            player.Dispose();
        double[] all = [.. delays.SelectMany(list => list).DefaultIfEmpty(double.PositiveInfinity).Order()];
        return new(100.0 * all.Length / (sent * (PlayersEach - 1)), processor * 100, megabytes, all);

        static void Wait(double seconds) => Thread.Sleep(TimeSpan.FromSeconds(Measure.Seconds(seconds)));

        void Play(Player[] share)
        {
            var clock = Stopwatch.StartNew();
            var (before, round) = (0.0, 0L);
            while (!over)
            {
                var now = clock.Elapsed.TotalMilliseconds;
                // The states are spread over a tenth of a second, like those of real players.
                for (; measuring && round < (long)(now * StatesASecond * share.Length / 1000); round++)
                {
                    share[round % share.Length].SendState();
                    Interlocked.Increment(ref sent);
                }
                if (!measuring)
                    round = (long)(now * StatesASecond * share.Length / 1000);
                foreach (var player in share)
                    player.Advance((float)(now - before));
                before = now;
            }
        }
    }

    private sealed record Result(double Arrived, double Processor, double Megabytes, double[] Delays);
}
