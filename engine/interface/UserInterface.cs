using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// All interface elements of a running game. Finds the element under a point, passes pointers and typing on to the elements, and draws
/// them. The elements are only painted again when something has changed.
/// </summary>
public sealed class UserInterface : EngineModule
{
    private readonly List<Canvas> canvases = [];
    private readonly PointerRouter router;
    private readonly KeyboardNavigation keyboardNavigation;
    private readonly InterfaceDrawing drawing;
    private readonly InputDevices devices;
    private InputField? focusedField;
    private (SceneObject Owner, SceneObject List, Action Close)? opened;

    internal UserInterface(GameEngine engine) : base(engine)
    {
        devices = engine.Module<InputDevices>();
        Fonts = new(engine);
        router = new(this, engine);
        keyboardNavigation = new(this, devices, engine.Module<Screen>());
        drawing = new(this, engine);
        engine.Module<Renderer>().TextPainter ??= new LetterPainter(this);
    }

    /// <summary>
    /// Raised when the player clicks a widget or presses the key of a button, before the widget reacts. Disabled widgets, which do nothing,
    /// are included.
    /// </summary>
    public event Action<Widget>? WidgetClicked;

    public FontLibrary Fonts { get; }

    /// <summary>The font of all labels that have no font of their own.</summary>
    public Font DefaultFont { get; set; } = new("AlegreyaSans_500Medium");

    /// <summary>Drawn over the widget that the player has selected with the keyboard.</summary>
    public Sprite? KeyMark { get; set; }

    /// <summary>The field that the player is typing into, or null. While there is one, keys must have no effect but typing.</summary>
    public InputField? FocusedField
    {
        get => focusedField.IsAlive() ? focusedField : null;
        set
        {
            if (focusedField == value)
                return;
            var before = focusedField;
            focusedField = value;
            if (before.IsAlive())
                before.LostKeyboard();
            Redraw();
        }
    }

    public bool IsTyping => FocusedField is not null;

    /// <summary>
    /// The widget that the player has selected with the keyboard, or null. Enter clicks it, and arrow keys lead on from there unless a
    /// screen takes them.
    /// </summary>
    public Widget? KeyStop => keyboardNavigation.Stop;

    /// <summary>The mouse pointer or finger that was pressed or released last.</summary>
    public Pointer Latest => router.Latest;

    /// <summary>Increases whenever something on the interface may look different.</summary>
    internal int Version { get; private set; } = 1;

    internal List<Canvas> Canvases => canvases;

    internal InterfaceDrawing Drawing => drawing;

    /// <summary>All elements under a point of the screen, topmost first.</summary>
    public List<SceneObject> ElementsAt(Vector2 point)
    {
        var found = new List<SceneObject>();
        HitQuery.Collect(canvases, point, found);
        return found;
    }

    /// <summary>Returns the topmost element under a point of the screen, or null.</summary>
    /// <param name="except">An element to skip with everything below it, such as one that is being dragged.</param>
    public SceneObject? ElementAt(Vector2 point, SceneObject? except = null) => HitQuery.First(canvases, point, except);

    public override void BeginFrame()
    {
        keyboardNavigation.Press();
        // Only the list closes: the press then counts as used, and the screen behind the list stays.
        if (opened is { } now && now.List.IsAlive() && now.List.ActiveSelf && devices.Keys.Take(Key.Escape))
            CloseOpened();
        router.Route(devices);
        FocusedField?.Type(devices);
    }

    public override void EndFrame()
    {
        keyboardNavigation.Walk();
        devices.TypeAt(FocusedField?.RectTransform.ScreenRect);
    }

    public override void Draw() => drawing.Draw();

    public override void Dispose()
    {
        drawing.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Has to be called when a screen, a question or its answers have appeared. If a click or Enter has caused that, the second one of a
    /// double press is ignored: players can't have meant what they had not seen yet.
    /// </summary>
    public void NoteOpening()
    {
        keyboardNavigation.NoteOpening();
        router.NoteOpening();
    }

    /// <summary>Paints the current screen ahead of time, as many letters take long. May run on any thread while the window opens.</summary>
    public void PaintAhead() => drawing.PaintAhead();

    /// <summary>Paints what has changed. Called before the world is drawn.</summary>
    internal void Prepare() => drawing.Prepare();

    internal void OnClick(Widget widget) => WidgetClicked?.Invoke(widget);

    /// <summary>Has the whole interface painted again in this frame, as something may look different.</summary>
    internal void Redraw() => Version++;

    /// <summary>Closes a list at the next press that is neither on it nor on its owner. Only one list can be open at a time.</summary>
    internal void CloseOnPressOutside(SceneObject owner, SceneObject list, Action close)
    {
        CloseOpened();
        opened = (owner, list, close);
    }

    /// <summary>Closes the open list and ends typing, unless the player has pressed the list or the field.</summary>
    internal void LeaveWhatIsNotPressed(SceneObject? pressed)
    {
        if (opened is { } now && pressed?.IsWithin(now.Owner) != true && pressed?.IsWithin(now.List) != true)
            CloseOpened();
        if (focusedField is not null && pressed?.IsWithin(focusedField.SceneObject) != true)
            FocusedField = null;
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

    private void CloseOpened()
    {
        var close = opened?.Close;
        opened = null;
        close?.Invoke();
    }
}
