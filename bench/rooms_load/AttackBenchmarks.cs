using System.Diagnostics;
using Drelan.Rooms;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>
/// Two friends share a room while others attack the same server in one way after the other. Before each attack, the friends
/// are measured without it: on a busy machine all times grow, so only the difference counts.
/// </summary>
internal static class AttackBenchmarks
{
    /// <summary>
    /// The word that makes a <see cref="ServerProcess"/> attack another one. The attackers must share nothing with the friends,
    /// not even a process.
    /// </summary>
    public const string Command = "attack";

    private const int Attackers = 8;
    private const int TurnsASecond = 50;
    private const double Seconds = 2;

    /// <summary>A message of 82 bytes that swells to 7 MB when it is unpacked.</summary>
    private static readonly byte[] swelling = Packing.Pack(new byte[7_000_000]).ToArray();

    private static readonly byte[] noise = MakeNoise(1_000_000);

    /// <summary>The ways to attack: what an attacker does each time that it is his turn.</summary>
    private static readonly (string Name, Action<Attacker, int, int> Turn)[] attacks =
    [
        ("floods before the hello", (attacker, _, turn) =>
            Repeat(50, () => attacker.Send(turn % 2 == 0 ? noise.AsSpan(0, 900) : [255, 0, 0, 0, 255, 1]))),
        ("messages that swell", (attacker, _, _) => Greeted(attacker, () => Repeat(10, () => attacker.Send(swelling)))),
        ("joins without end", (attacker, number, turn) => Greeted(attacker, () =>
        {
            if (number == 0)
                Fill(attacker, turn);
            else if (attacker.IsInRoom)
                Repeat(20, () =>
                {
                    attacker.Say(ToServer.Leave, _ => { });
                    attacker.Join("full");
                });
            else
                attacker.Join("full");
        })),
        ("readers who confirm nothing", (attacker, number, _) => Greeted(attacker, () => Meet(attacker, () => Shout(attacker, 100)))),
        ("fragments without end", (attacker, _, _) => Greeted(attacker, () => Repeat(20, () => attacker.Send(noise.AsSpan(0, 1600))))),
        ("silent lines", (_, _, _) => { }),
        ("events at full speed", (attacker, _, _) => Greeted(attacker, () => Meet(attacker, () => Shout(attacker, 20)))),
        ("rooms without end", (attacker, number, turn) => Greeted(attacker, () => Repeat(20, () =>
        {
            attacker.Create($"{number} {turn} {Guid.NewGuid()}");
            attacker.Say(ToServer.Leave, _ => { });
        }))),
    ];

    [Benchmark]
    public static IEnumerable<Figure> OthersDoTheirWorst()
    {
        using var server = new ServerProcess("rooms");
        var delays = new List<double>();
        using var host = new Player(server.Port, 0, inRooms: true, delays);
        using var guest = new Player(server.Port, 0, inRooms: true, delays);
        Play(() => host.IsReady && guest.IsReady ? 0 : 1);
        if (!host.IsReady || !guest.IsReady)
            throw new TimeoutException("The friends don't meet.");
        Measure();
        for (var i = 0; i < attacks.Length; i++)
        {
            var name = attacks[i].Name;
            var peace = Measure();
            using var attack = new ServerProcess($"{Command} {server.Port} {i}");
            Play(For(0.5));
            var processor = server.ProcessorSeconds;
            var war = Measure();
            processor = server.ProcessorSeconds - processor;
            var megabytes = server.Megabytes;
            yield return new($"Under way, median, others: {name}", war.Median, "ms", peace.Median * 2 + 1);
            yield return new($"Under way, 99 of 100, others: {name}", war.Late, "ms", peace.Late * 2 + 10);
            yield return new($"Lost to others: {name}", war.Lost, "%", 1);
            yield return new($"Processor time of the server, others: {name}", processor / Seconds * 100, "%");
            yield return new($"Memory of the server, others: {name}", megabytes, "MB", 500);
        }

        (double Median, double Late, double Lost) Measure()
        {
            delays.Clear();
            var sent = 0;
            Play(For(Seconds), () =>
            {
                foreach (var friend in new[] { host, guest })
                {
                    friend.SendState();
                    friend.SendWrite();
                    sent += 2;
                }
            });
            Play(For(0.2));
            double[] all = [.. delays.Order()];
            // If no state arrives at all, the delay counts as very long.
            return all.Length == 0 ? (1e6, 1e6, 100) : (all[all.Length / 2], all[all.Length * 99 / 100], 100 - 100.0 * all.Length / sent);
        }

        void Play(Func<double> left, Action? turn = null)
        {
            var clock = Stopwatch.StartNew();
            var (before, turns) = (0.0, 0);
            while (left() > 0 && clock.Elapsed.TotalSeconds < 20)
            {
                var now = clock.Elapsed.TotalMilliseconds;
                for (; turns < now * TurnsASecond / 1000; turns++)
                    turn?.Invoke();
                host.Advance((float)(now - before));
                guest.Advance((float)(now - before));
                before = now;
            }
        }
    }

    private static Func<double> For(double seconds)
    {
        var clock = Stopwatch.StartNew();
        return () => Measure.Seconds(seconds) - clock.Elapsed.TotalSeconds;
    }

    /// <summary>Runs the attack with a number until the task has ended.</summary>
    public static void Attack(int port, int attack, Task end)
    {
        var (name, turn) = attacks[attack];
        var attackers = Enumerable.Range(0, name.StartsWith("silent", StringComparison.Ordinal) ? 200 : Attackers)
            .Select(_ => new Attacker(port, breaksFragments: name.StartsWith("fragments", StringComparison.Ordinal))).ToArray();
        for (var turns = 0; !end.IsCompleted; turns++)
        {
            for (var i = 0; i < attackers.Length; i++)
            {
                if (attackers[i].Line is not null)
                    turn(attackers[i], i, turns);
                // Of the "readers who confirm nothing", every second one also stops serving his connection once he is in the room.
                if (!name.StartsWith("readers", StringComparison.Ordinal) || i % 2 == 0 || !attackers[i].IsInRoom)
                    attackers[i].Advance();
            }
            Thread.Sleep(5);
        }
        foreach (var attacker in attackers)
            attacker.Dispose();
    }

    private static void Greeted(Attacker attacker, Action then)
    {
        if (attacker.IsGreeted)
            then();
        else
            attacker.Greet();
    }

    private static void Meet(Attacker attacker, Action then)
    {
        if (attacker.IsInRoom)
        {
            then();
            return;
        }
        attacker.Create("den");
        attacker.Join("den");
    }

    /// <summary>Fills a room with as much data as it accepts. The data can't be compressed.</summary>
    private static void Fill(Attacker host, int turn)
    {
        if (!host.IsInRoom)
            host.Create("full");
        else if (turn % 40 == 0)
            host.Say(ToServer.SetProperties, wire =>
            {
                wire.Int(0);
                wire.Int(turn);
                wire.Bool(false);
                wire.Count(1);
                wire.Text($"{turn}");
                wire.BlockOrNone(noise);
            });
    }

    private static void Shout(Attacker attacker, int times) => Repeat(times, () => attacker.Say(ToServer.Event, wire =>
    {
        wire.Byte(1);
        wire.Byte((byte)Audience.Others);
        wire.Byte((byte)Cache.None);
        wire.Raw(noise.AsSpan(0, 200));
    }));

    private static void Repeat(int times, Action action)
    {
        for (var i = 0; i < times; i++)
            action();
    }

    private static byte[] MakeNoise(int length)
    {
        var bytes = new byte[length];
        new Random(1).NextBytes(bytes);
        return bytes;
    }
}
