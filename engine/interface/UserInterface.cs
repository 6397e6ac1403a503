using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// All interface elements of a running game: says what lies under a point, hands pointers and typing to the elements, and
/// draws them, anew only when something has changed.
/// </summary>
public sealed class UserInterface : EngineModule
{
    private readonly List<Canvas> canvases = [];
    private readonly PointerRouter router;
    private readonly KeyWalk keyWalk;
    private readonly InterfaceDrawing drawing;
    private readonly InputDevices devices;
    private InputField? typist;
    private (SceneObject Owner, SceneObject List, Action Close)? opened;

    internal UserInterface(GameEngine engine) : base(engine)
    {
        devices = engine.Module<InputDevices>();
        Fonts = new(engine);
        router = new(this, engine);
        keyWalk = new(this, devices, engine.Module<Screen>());
        drawing = new(this, engine);
        engine.Module<Renderer>().TextPainter ??= new LetterPainter(this);
    }

    public FontLibrary Fonts { get; }

    /// <summary>For labels that name none.</summary>
    public Font DefaultFont { get; set; } = new("AlegreyaSans_500Medium");

    /// <summary>Drawn over the widget that the player has come to by keys.</summary>
    public Sprite? KeyMark { get; set; }

    /// <summary>The field that has the keyboard. While there is one, keys mean letters and nothing else.</summary>
    public InputField? Typist
    {
        get => typist.IsAlive() ? typist : null;
        set
        {
            if (typist == value)
                return;
            var before = typist;
            typist = value;
            if (before.IsAlive())
                before.LostKeyboard();
            Redraw();
        }
    }

    public bool IsTyping => Typist is not null;

    /// <summary>The mouse as elements see it.</summary>
    public Pointer Mouse => router.Mouse;

    /// <summary>Counts everything that may look different now.</summary>
    internal int Version { get; private set; } = 1;

    internal Widget? KeyStop => keyWalk.Stop;

    internal List<Canvas> Canvases => canvases;

    internal InterfaceDrawing Drawing => drawing;

    /// <summary>All elements under a point of the screen, topmost first.</summary>
    public List<SceneObject> ElementsAt(Vector2 point)
    {
        var found = new List<SceneObject>();
        HitQuery.Collect(canvases, point, found);
        return found;
    }

    /// <summary>The topmost element under a point.</summary>
    /// <param name="except">Passed over with all below it, as what is being dragged must be.</param>
    public SceneObject? ElementAt(Vector2 point, SceneObject? except = null) => HitQuery.First(canvases, point, except);

    public override void BeginFrame()
    {
        keyWalk.Press();
        if (devices.MouseButtons.WentDown(MouseButton.Left))
            LeaveWhatIsNotPressed(ElementAt(devices.MousePosition));
        router.Route(devices);
        Typist?.Type(devices);
    }

    public override void EndFrame() => keyWalk.Walk();

    public override void Draw() => drawing.Draw();

    public override void Dispose()
    {
        drawing.Dispose();
        base.Dispose();
    }

    /// <summary>Letters take their time: this paints them for the first picture while its window still opens, on any thread.</summary>
    public void PaintAhead() => drawing.PaintAhead();

    /// <summary>Paints what has changed, to be shown when the world is drawn.</summary>
    internal void Prepare() => drawing.Prepare();

    /// <summary>Something looks different: everything is painted again in this frame.</summary>
    internal void Redraw() => Version++;

    /// <summary>Has a list closed by the next press that meets neither it nor its owner.</summary>
    internal void CloseOnPressOutside(SceneObject owner, SceneObject list, Action close)
    {
        CloseOpened();
        opened = (owner, list, close);
    }

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        Sort();
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        Redraw();
    }

    internal void Sort()
    {
        canvases.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.SceneOrder.CompareTo(b.SceneOrder));
        Redraw();
    }

    private static bool IsWithin(SceneObject? element, SceneObject around)
    {
        for (; element is not null; element = element.Parent)
            if (element == around)
                return true;
        return false;
    }

    private void LeaveWhatIsNotPressed(SceneObject? pressed)
    {
        if (opened is { } now && !IsWithin(pressed, now.Owner) && !IsWithin(pressed, now.List))
            CloseOpened();
        if (typist is not null && !IsWithin(pressed, typist.SceneObject))
            Typist = null;
    }

    private void CloseOpened()
    {
        var close = opened?.Close;
        opened = null;
        close?.Invoke();
    }
}
