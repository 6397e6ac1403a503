namespace Drelan.Engine;

/// <summary>Paints all canvases when something on them has changed, and shows the result in every frame.</summary>
internal sealed class InterfaceDrawing : IDisposable
{
    private readonly UserInterface ui;
    private readonly Screen screen;
    private readonly QuadBatch batch = new();
    private readonly GameEngine engine;
    private InterfaceGpu? gpu;
    private InterfaceCanvas? canvas;
    private SpritePage? page;
    private Painter? painter;
    private int shown;
    private float paintedScale;
    private bool isPrepared;
    private bool hasChanged;

    public InterfaceDrawing(UserInterface ui, GameEngine engine)
    {
        (this.ui, this.engine, screen) = (ui, engine, engine.Module<Screen>());
        screen.Resized += ui.Redraw;
    }

    /// <summary>The quads of the interface, as last painted.</summary>
    public QuadBatch Batch => batch;

    /// <summary>
    /// Paints what has changed. Called before the world is drawn: software rendering finishes the interface on other cores in the meantime.
    /// </summary>
    public void Prepare()
    {
        if (isPrepared || !screen.HasWindow)
            return;
        isPrepared = true;
        (gpu ??= new()).Open();
        hasChanged = shown != ui.Version;
        if (hasChanged)
            Paint();
        shown = ui.Version;
        if (screen.IsDrawnBySoftware)
            (canvas ??= new()).Refresh(gpu, batch, screen, hasChanged);
    }

    /// <summary>Paints the current screen ahead of time, while its window still opens. May run on any thread.</summary>
    public void PaintAhead()
    {
        gpu ??= new();
        Paint();
    }

    public void Draw()
    {
        if (!screen.HasWindow)
            return;
        Prepare();
        isPrepared = false;
        if (screen.IsDrawnBySoftware)
            canvas!.Show(screen);
        else
            gpu!.Draw(batch, screen, hasChanged);
    }

    /// <summary>Creates all quads of the interface. Works without a window, too.</summary>
    public void Paint()
    {
        page ??= new(gpu);
        painter ??= new(batch, page);
        var scale = Math.Min(screen.Width / Canvas.Reference.X, screen.Height / Canvas.Reference.Y);
        if (scale != paintedScale)
            page.Reset();
        paintedScale = scale;
        PaintAll(painter, scale);
        // A full texture is emptied and filled with the current screen only. If that doesn't fit, it has to grow.
        if (page is { IsFull: true, IsWhole: true })
        {
            page.Reset();
            PaintAll(painter, scale);
        }
        while (page.IsFull && page.Grow())
            PaintAll(painter, scale);
    }

    /// <summary>Discards all pictures, as after a change of the window's size.</summary>
    public void Forget() => page?.Reset();

    public void Dispose()
    {
        screen.Resized -= ui.Redraw;
        canvas?.Dispose();
        gpu?.Dispose();
    }

    private void PaintAll(Painter painter, float scale)
    {
        batch.Clear();
        painter.BeginScreen(screen.Width, screen.Height, scale);
        foreach (var canvas in ui.Canvases)
            Paint(painter, canvas.SceneObject);
    }

    private void Paint(Painter painter, SceneObject element)
    {
        if (!element.ActiveSelf || !element.IsAlive() || element.Transform is not RectTransform rect)
            return;
        var before = painter.Current;
        var masked = false;
        foreach (var component in element.ComponentList)
            switch (component)
            {
                case Group { Alpha: <= 0 }:
                    return;
                case Group group:
                    painter.Current = painter.Current with
                    {
                        Alpha = painter.Current.Alpha * group.Alpha,
                        Sunk = painter.Current.Sunk - group.Lift * painter.Scale,
                    };
                    break;
                case Widget widget:
                    painter.Current = For(widget, painter);
                    break;
                case Mask { IsActive: true }:
                    masked = true;
                    break;
            }
        PaintGraphics(painter, element, rect);
        if (masked)
        {
            painter.Begin(rect);
            var window = rect.ScreenRect;
            painter.Current = painter.Current with { Clip = painter.Current.Clip.Cut(window with { Y = window.Y - painter.Current.Sunk }) };
        }
        for (var i = 0; i < element.Children.Count; i++)
            Paint(painter, element.Children[i]);
        if (ui.KeyStop is { } stop && stop.SceneObject == element)
        {
            painter.Begin(rect);
            ui.KeyMark?.Paint(painter, painter.Area, Color.White);
        }
        painter.Current = before;
    }

    private void PaintGraphics(Painter painter, SceneObject element, RectTransform rect)
    {
        foreach (var component in element.ComponentList)
        {
            if (component is not Graphic { IsActive: true } graphic)
                continue;
            painter.Begin(rect);
            try
            {
                graphic.Paint(painter);
            }
            catch (Exception exception)
            {
                engine.Log.Fault(graphic, exception);
            }
        }
    }

    private static Painter.Look For(Widget widget, Painter painter) => painter.Current with
    {
        State = widget.State,
        Alpha = painter.Current.Alpha * (widget.State == WidgetState.Disabled ? widget.DisabledAlpha : 1),
        Sunk = painter.Current.Sunk + (widget.State == WidgetState.Pressed ? widget.PressedOffset * painter.Scale : 0),
    };
}
