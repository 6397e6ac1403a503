using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Scenery;

namespace Drelan.Kesh.Bench;

/// <summary>Measures what drawing costs the game's own thread. The graphics library does nothing.</summary>
internal static class DrawingBenchmarks
{
    private const int Pieces = 2000;
    private const int Puppets = 40;

    [Benchmark]
    public static IEnumerable<Figure> VillageFrame()
    {
        using var engine = Game.Start(scene =>
        {
            Meadow.Build(scene);
            Build(scene);
        });
        using var visit = engine.Enter();
        var renderer = Renderer.Of(engine);
        for (var i = 0; i < 1000 && !renderer.IsComplete; i++)
        {
            engine.Step(0.02);
            Thread.Yield();
        }
        var before = Gl.EmptyDraws;
        renderer.Draw();
        // There is a draw call for each shape in each view: that of the camera, the sun and the water. Simpler shapes at a
        // distance add draw calls, but save time.
        yield return new($"Draw calls of a village frame, {Pieces + Puppets:N0} things", Gl.EmptyDraws - before, "", 300);
        yield return new("Drawing a village frame", Measure.Milliseconds(renderer.Draw), "ms", 3);
        yield return new("Drawing a village frame, allocated", Measure.Allocation(renderer.Draw), "bytes", 0);
    }

    private static void Build(SceneBuilder scene)
    {
        var village = new Vector3(Meadow.Village.X, 0, Meadow.Village.Y);
        Mesh[] kinds = [Fences.Wattle, Fences.Palisade, Stores.Woodpile, Stores.Haystack, Well.Mesh, Gate.Mesh, Campfire.Place, Idol.Mesh,
            LogHouse.Small.Mesh];
        var random = new SeededRandom(1);
        for (var i = 0; i < Pieces; i++)
            scene.Object("Piece", made => made.At(village + new Vector3(random.Spread(40), 0, random.Spread(40)))
                .Piece(kinds[i % kinds.Length]));
        for (var i = 0; i < Puppets; i++)
            scene.Object("Figure", made => made
                .At(village + new Vector3(random.Spread(15), 0, random.Spread(15)))
                .With<PuppetRenderer>(figure => figure.Mesh = new([default], [0, 0, 0])));
        scene.Object("Camera", made => made.At(village + new Vector3(-5.5f, 7.6f, -39)).Turned(0, 10).With<Camera>());
    }
}
