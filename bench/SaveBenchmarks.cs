using System.Diagnostics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Bench;

/// <summary>Measures what saving costs the running game, and how long the saves of a long game take to read at the start.</summary>
internal static class SaveBenchmarks
{
    public sealed class Building
    {
        public int Guid;
        public string Type = "Buildings/WoodenPillar";
        public System.Numerics.Vector3 Position;
        public System.Numerics.Quaternion Rotation = System.Numerics.Quaternion.Identity;
        public float Health = 99.5f;
        public bool IsStable = true;
    }

    [Benchmark]
    public static IEnumerable<Figure> Records()
    {
        var json = new JSONSerializer();
        var village = Village(100);
        var text = json.Serialize(village);
        yield return new("A record as text", text.Length / 1000.0, "KB");
        yield return new("Writing it, main thread", Measure.Milliseconds(() => json.Serialize(village)), "ms", 1);
        yield return new("Reading it", Measure.Milliseconds(() => json.Deserialize(text)), "ms");
    }

    [Benchmark]
    public static IEnumerable<Figure> OneOfManyRecords()
    {
        var village = new SavedTable<Building>(_ => false);
        foreach (var building in Village(1000))
            village.Put($"{building.Guid}", building);
        village.Capture();
        var next = 0;
        yield return new("One building of 5,000 changed, main thread", Measure.Milliseconds(() =>
        {
            village.Put($"{next++}", new() { Guid = next });
            village.Capture();
        }), "ms", 1);
    }

    [Benchmark]
    public static IEnumerable<Figure> Start()
    {
        var folder = Directory.CreateTempSubdirectory("kesh-bench-").FullName;
        try
        {
            using (var engine = Open(folder, out _))
            using (engine.Enter())
                for (var i = 0; i < Measure.Many(50); i++)
                    SceneContext.Instance.GetBean<IPreferenceManager>().SaveValue($"village {i}", Village(100));
            yield return new("Saves on disk", new DirectoryInfo(folder).GetFiles().Sum(file => file.Length) / 1e6, "MB");
            var times = new double[Measure.Many(25)];
            for (var i = 0; i < times.Length; i++)
                Open(folder, out times[i]).Dispose();
            yield return new("Start with them", times.Order().ElementAt(times.Length / 2), "ms", 100);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static List<Building> Village(int kilobytes) => [.. Enumerable.Range(0, kilobytes * 5)
        .Select(i =>
            new Building { Guid = i, Position = new(i * 1.37f, i * 0.011f, -i * 7.7f), Rotation = new(0, 0.38268f, 0, 0.92388f) })];

    private static GameEngine Open(string folder, out double milliseconds)
    {
        var engine = new GameEngine(new() { SaveFolder = folder });
        engine.Scenes.Register("Saves", s => s
            .Object("Beans", o => o.With<PreferenceManager>().With<SerializationKeyBuilder>().With<JSONSerializer>()
                .With<CryptographyManager>())
            .Object("Context", o => o.With<SceneContext>(context =>
            {
                (context.IsTestContext, context.SingletonBeanPresetObjects) = (true, [s.Scene.Find("Beans")!]);
                Mocks.Add<IMainThreadExecutor>(new MainThreadExecutor());
            })));
        engine.Scenes.Load("Saves");
        var clock = Stopwatch.StartNew();
        engine.Step(0);
        milliseconds = clock.Elapsed.TotalMilliseconds;
        return engine;
    }
}
