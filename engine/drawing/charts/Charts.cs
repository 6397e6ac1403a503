namespace Drelan.Engine;

/// <summary>Draws maps of the land. Each <see cref="ChartSheet"/> and <see cref="ChartView"/> registers here by itself.</summary>
public sealed class Charts(GameEngine engine) : EngineModule(engine)
{
    private readonly Screen screen = engine.Module<Screen>();
    private readonly List<ChartView> views = [];
    private ChartPainter? painter;

    internal List<ChartSheet> Sheets { get; } = [];

    /// <summary>Changes whenever a sheet is added or removed.</summary>
    internal int Version { get; private set; }

    public override void Draw()
    {
        if (!screen.HasWindow && !GraphicsCard.IsEmpty || views.Count == 0)
            return;
        painter ??= new(this);
        if (painter.Draw(views))
            DrawingState.End();
    }

    public override void Dispose()
    {
        painter?.Dispose();
        painter = null;
        base.Dispose();
    }

    internal void Add(ChartSheet sheet)
    {
        // Sorted from north to south, as signs hide what stands behind them, then from west to east, whichever sheet came first.
        var place = Sheets.FindIndex(other => (-other.Rect.Z, other.Rect.X).CompareTo((-sheet.Rect.Z, sheet.Rect.X)) > 0);
        Sheets.Insert(place < 0 ? Sheets.Count : place, sheet);
        Version++;
    }

    internal void Remove(ChartSheet sheet)
    {
        Sheets.Remove(sheet);
        Version++;
    }

    internal void Add(ChartView view) => views.Add(view);

    internal void Remove(ChartView view) => views.Remove(view);
}
