using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Tour.Screens;

namespace Drelan.Kesh.Bench;

internal static class InterfaceBenchmarks
{
    [Benchmark]
    public static IEnumerable<Figure> Inventory()
    {
        using var engine =
            Game.Start(scene => scene.Object(InterfaceBuilding.Element("Canvas"), canvas => InventoryMock.Build(canvas.With<Canvas>())));
        using var visit = engine.Enter();
        Fonts.Install(engine);
        var drawing = engine.Module<UserInterface>().Drawing;
        // The first painting only warms up the code. What counts is a screen that is new to a running game.
        drawing.Paint();
        var first = Measure.Milliseconds(() =>
        {
            drawing.Forget();
            drawing.Paint();
        }, 10);
        yield return new("A full inventory shown for the first time", first, "ms", 60);
        yield return new("A full inventory painted anew", Measure.Milliseconds(drawing.Paint, 400), "ms", 1);
        yield return new("A full inventory painted anew, allocated", Measure.Allocation(drawing.Paint), "bytes", 0);
        yield return new("Draw calls of a full inventory", drawing.Batch.Parts.Count, "", 5);
        yield return new("A frame in which nothing changes, allocated", Measure.Allocation(() => engine.Step(1 / 60.0)), "bytes", 0);
    }
}
