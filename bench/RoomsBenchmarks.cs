using System.Numerics;
using Drelan.Kesh.Global.Network;
using Drelan.Rooms;

namespace Drelan.Kesh.Bench;

internal static class RoomsBenchmarks
{
    private const int Records = 5000;

    /// <summary>A record similar to that of a building.</summary>
    public sealed class House
    {
        public string id = "";
        public string building = "Buildings/Walls/LogWall";
        public Guid guid;
        public int level;
        public float health;
        public Vector3 position;
        public Quaternion rotation = Quaternion.Identity;
        public List<string> links = [];
        public bool isOpen;
    }

    [Benchmark]
    public static IEnumerable<Figure> Codec()
    {
        var house = Make(1);
        var bytes = BinarySerializer.Serialize<House>(house);
        yield return new("A building as bytes", bytes.Length, "bytes");
        yield return new("Write 1,000 buildings", Measure.Milliseconds(() => Repeat(() => BinarySerializer.Serialize<House>(house))), "ms");
        yield return new(
            "Read 1,000 buildings", Measure.Milliseconds(() => Repeat(() => BinarySerializer.Deserialize<House>(bytes))), "ms");
    }

    [Benchmark]
    public static IEnumerable<Figure> JoinAWorld()
    {
        var network = new LocalNetwork(() => 0, RoomsLimits.None with { PackAbove = 2048 });
        using var host = new GameEngine(new() { RoomsNetwork = network });
        using var guest = new GameEngine(new() { RoomsNetwork = network });
        host.Rooms.Values.Register(typeof(House), 200, BinarySerializer.Serialize<House>, BinarySerializer.Deserialize<House>);
        guest.Rooms.Values.Register(typeof(House), 200, BinarySerializer.Serialize<House>, BinarySerializer.Deserialize<House>);
        host.Rooms.Connect();
        guest.Rooms.Connect();
        host.Step(0);
        guest.Step(0);
        host.Rooms.Create("world", new());
        host.Step(0);
        host.Rooms.SetRoom(Enumerable.Range(0, Records).Select(i => new KeyValuePair<string, object?>($"bu{i}", Make(i))));
        yield return new($"Join a world of {Records:N0} buildings", Measure.Milliseconds(Join, runs: 10), "ms", 1000);

        void Join()
        {
            guest.Rooms.Join("world");
            guest.Step(0);
            var read = guest.Rooms.CurrentRoom!.Properties.Count(pair => pair.Value is House);
            if (read != Records)
                throw new InvalidOperationException($"Only {read} buildings have arrived.");
            guest.Rooms.Leave();
            guest.Step(0);
        }
    }

    private static House Make(int number) => new()
    {
        id = $"{number}", guid = new(number, 1, 2, new byte[8]), level = number % 3, health = number, position = new(number, 1, 2),
        links = ["a", "b"],
    };

    private static void Repeat(Action action)
    {
        for (var i = 0; i < 1000; i++)
            action();
    }
}
