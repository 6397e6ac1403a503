using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Bench;

internal static class InterfaceBenchmarks
{
    private const int Slots = 30;

    /// <summary>Measures the bag over the running game, with a different item in each slot.</summary>
    [Benchmark]
    public static IEnumerable<Figure> Inventory()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        Game.PlayAlone(engine);
        var bag = SceneContext.Instance.GetBean<IInventoryManager>();
        bag.SetInventorySize(Slots);
        foreach (var item in SceneContext.Instance.GetBean<IDatabaseManager>().GetAllInfoByType<IItemInfo>().Take(Slots))
            bag.AddToInventory(item.GetName(), 1, default);
        SceneContext.Instance.GetBean<IInventoryUIController>().OpenCloseInventory();
        // Runs until the bag stands still.
        for (var i = 0; i < 60; i++)
            engine.Step(1 / 60.0);

        var drawing = engine.Module<UserInterface>().Drawing;
        // The first painting only warms up the code. What counts is a screen that is new to a running game.
        drawing.Paint();
        var first = Measure.Milliseconds(() =>
        {
            drawing.Forget();
            drawing.Paint();
        }, 10);
        yield return new("A full bag shown for the first time", first, "ms", 60);
        yield return new("A full bag painted anew", Measure.Milliseconds(drawing.Paint, 400), "ms", 1);
        yield return new("A full bag painted anew, allocated", Measure.Allocation(drawing.Paint), "bytes", 0);
        yield return new("Draw calls of a full bag", drawing.Batch.Parts.Count, "", 5);
    }
}
