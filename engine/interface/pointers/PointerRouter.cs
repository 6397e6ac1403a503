/*
 * Compares the state of mouse and touches with the stored pointers and calls the handlers of the
 * elements concerned. Route takes the mouse first, then fingers that have left the screen, then
 * those that touch it. Move, Press, Release and PointAt update a Pointer, and Send passes the
 * event to the nearest element, from the given one upwards, with an active handler. Mouse and
 * fingers share the timer and the latest pointer, which decide together whether a press is the
 * second of a double click.
 */
using System.Numerics;

namespace Drelan.Engine;

/// <summary>Turns what mouse and fingers do into calls on the elements under them.</summary>
internal sealed class PointerRouter(UserInterface ui, GameEngine engine)
{
    private const double DoubleClickSeconds = 0.35;
    /// <summary>
    /// In pixels. Limits the distance between the two presses of a double click, and is the drag
    /// threshold that each press starts with.
    /// </summary>
    private const float Threshold = 8;

    private readonly Screen screen = engine.Module<Screen>();
    /// <summary>
    /// Holds only fingers that are down: RouteFinger adds them, Route removes them.
    /// </summary>
    private readonly List<Pointer> fingers = [];
    private readonly ClickTimer sincePress = new(DoubleClickSeconds);
    private readonly OpeningGuard opening = new();
    /// <summary>
    /// The interface version at the last check of the mouse. A change makes RouteMouse look up the
    /// element again even if the mouse rests.
    /// </summary>
    private int seenVersion;
    private Pointer? latest;

    public Pointer Mouse { get; } = new(Touch.Mouse);

    /// <summary>See <see cref="UserInterface.Latest"/>.</summary>
    public Pointer Latest => latest ?? Mouse;

    /// <inheritdoc cref="UserInterface.NoteOpening"/>
    public void NoteOpening() => opening.NoteOpening();

    public void Route(InputDevices devices)
    {
        RouteMouse(devices);
        // Runs backwards because RemoveAt shifts the later entries. Lifted fingers are released
        // before new ones are pressed, so handlers hear the end of one tap before the start of the
        // next.
        for (var i = fingers.Count - 1; i >= 0; i--)
            if (!IsDown(devices, fingers[i].Id))
            {
                var finger = fingers[i];
                fingers.RemoveAt(i);
                Release(finger);
            }
        foreach (var touch in devices.TouchList)
            if (touch.Id != Touch.Mouse)
                RouteFinger(touch);
    }

    private static bool IsDown(InputDevices devices, int finger)
    {
        foreach (var touch in devices.TouchList)
            if (touch.Id == finger)
                return true;
        return false;
    }

    private void RouteMouse(InputDevices devices)
    {
        if (screen.CursorCaptured)
        {
            // A hidden cursor points at no element.
            if (Mouse.IsDown)
                Release(Mouse);
            PointAt(Mouse, null);
            return;
        }
        Move(Mouse, devices.MousePosition);
        // Move has run before, so Delta is this frame's and a drag that has just begun already
        // counts.
        if (Mouse.Delta != default || seenVersion != ui.Version || devices.MouseButtons.WentDown(MouseButton.Left))
            PointAt(Mouse, ui.ElementAt(Mouse.Position, Mouse.IsDragging ? Mouse.DragTarget : null));
        seenVersion = ui.Version;
        // A frame may contain the end of one click and the start of the next, or a whole click.
        if (devices.MouseButtons.WentUp(MouseButton.Left) && Mouse.IsDown)
            Release(Mouse);
        if (devices.MouseButtons.WentDown(MouseButton.Left))
            Press(Mouse);
        // For a whole click within one frame, Press has just run and WentUp is true, so this is a
        // normal release. If the button is up without having gone up, the press is cancelled.
        if (!devices.MouseButtons.IsDown(MouseButton.Left) && Mouse.IsDown)
            Release(Mouse, isCancelled: !devices.MouseButtons.WentUp(MouseButton.Left));
        if (devices.Wheel != 0)
            Turn(devices.Wheel);
    }

    private void Turn(float steps)
    {
        if (FindAbove<IWheel>(Mouse.Over) is not { } turned)
            return;
        foreach (var wheel in Handlers<IWheel>(turned))
            Tell(wheel, () => wheel.OnWheel(Mouse, steps));
    }

    private void RouteFinger(Touch touch)
    {
        var finger = fingers.Find(known => known.Id == touch.Id);
        if (finger is not null)
        {
            // Over stays as it was at the press. Release looks it up again.
            Move(finger, touch.Position);
            return;
        }
        // The second tap of a double tap counts on from the first one.
        finger = new(touch.Id) { Position = touch.Position, PressPosition = Latest.PressPosition, Clicks = Latest.Clicks };
        fingers.Add(finger);
        // Set directly rather than through PointAt, so fingers cause no enter or exit calls.
        finger.Over = ui.ElementAt(touch.Position);
        Press(finger);
    }

    private void Press(Pointer pointer)
    {
        latest = pointer;
        // Must be read before the timer restarts and PressPosition is overwritten below.
        var again = sincePress.IsDoubleClick && Vector2.Distance(pointer.PressPosition, pointer.Position) < Threshold;
        // Four quick presses at one place give 1, 2, 1, 2, as a press after a 2 starts anew.
        pointer.Clicks = again && pointer.Clicks == 1 ? 2 : 1;
        sincePress.Restart();
        // An ignored press leaves Pressed null, so it reaches no handler, and neither a click nor
        // a drag can follow from it.
        var isIgnored = opening.Ignores(again);
        if (!isIgnored)
            ui.LeaveWhatIsNotPressed(pointer.Over);
        (pointer.IsDown, pointer.IsDragging, pointer.DragThreshold) = (true, false, Threshold);
        (pointer.PressPosition, pointer.Pressed) = (pointer.Position, isIgnored ? null : pointer.Over);
        pointer.DragTarget = FindAbove<IDrag>(pointer.Pressed);
        Send<IPointerDown>(pointer.Pressed, pointer, static (handler, at) => handler.OnPointerDown(at));
        // Comes after DragThreshold is reset, so a handler can lower it for this press.
        Send<IPotentialDrag>(pointer.DragTarget, pointer, static (handler, at) => handler.OnPotentialDrag(at));
    }

    private void Move(Pointer pointer, Vector2 position)
    {
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        if (!pointer.IsDown || pointer.Delta == default || !pointer.DragTarget.IsAlive())
            return;
        if (!pointer.IsDragging && !BeginsDrag(pointer))
            return;
        Send<IDrag>(pointer.DragTarget, pointer, static (handler, at) => handler.OnDrag(at));
    }

    private bool BeginsDrag(Pointer pointer)
    {
        // With a threshold of 8, moving by (5, 5) is about 7.1 pixels and starts nothing, while
        // (6, 6) is about 8.5 and does. With 0, the first movement suffices.
        if (Vector2.Distance(pointer.Position, pointer.PressPosition) < pointer.DragThreshold)
            return false;
        // OnBeginDrag sees the pointer where it was pressed, not where the threshold was crossed.
        // The current position is back before OnDrag follows in the same frame.
        var now = pointer.Position;
        (pointer.IsDragging, pointer.Position) = (true, pointer.PressPosition);
        Send<IBeginDrag>(pointer.DragTarget, pointer, static (handler, at) => handler.OnBeginDrag(at));
        pointer.Position = now;
        return true;
    }

    private void Release(Pointer pointer, bool isCancelled = false)
    {
        (latest, pointer.IsDown, pointer.IsCancelled) = (pointer, false, isCancelled);
        var (pressed, dragged) = (pointer.Pressed, pointer.IsDragging ? pointer.DragTarget : null);
        if (pointer != Mouse)
            pointer.Over = ui.ElementAt(pointer.Position, dragged);
        var clicked = FindAbove<IPointerClick>(pressed);
        // Decided before OnPointerUp, whose handlers may change the elements. The clickable
        // elements are compared, so pressing one child of a button and releasing over another
        // still clicks.
        var isClick = !isCancelled && !pointer.IsDragging && clicked is not null && FindAbove<IPointerClick>(pointer.Over) == clicked;
        Send<IPointerUp>(pressed, pointer, static (handler, at) => handler.OnPointerUp(at));
        if (isClick)
        {
            // Buttons report their clicks themselves, as keys can click them too.
            if (clicked!.Get<Widget>() is { } widget and not Button)
                ui.OnClick(widget);
            Send<IPointerClick>(clicked, pointer, static (handler, at) => handler.OnPointerClick(at));
        }
        if (dragged is not null)
        {
            if (!isCancelled)
                Send<IDrop>(pointer.Over, pointer, static (handler, at) => handler.OnDrop(at));
            // Sent after the drop, and also for a cancelled drag, so each drag that began gets its
            // end while the dragged element still exists.
            Send<IEndDrag>(dragged, pointer, static (handler, at) => handler.OnEndDrag(at));
        }
        (pointer.IsDragging, pointer.Pressed, pointer.DragTarget) = (false, null, null);
    }

    private void PointAt(Pointer pointer, SceneObject? element)
    {
        var before = pointer.Over;
        if (before == element)
            return;
        pointer.Over = element;
        TellOfMove(pointer, before, element);
    }

    /// <summary>Calls the handlers of all elements that the pointer has left, innermost first, then of those that it has entered.</summary>
    private void TellOfMove(Pointer pointer, SceneObject? before, SceneObject? element)
    {
        // Stops at the first element that contains the new one too. Between two siblings in a
        // panel, only the siblings are told, not the panel.
        for (var left = before; left.IsAlive() && element?.IsWithin(left) != true; left = left.Parent)
            foreach (var handler in Handlers<IPointerOver>(left))
                Tell(handler, () => handler.OnPointerExit(pointer));
        for (var entered = element; entered is not null && before?.IsWithin(entered) != true; entered = entered.Parent)
            foreach (var handler in Handlers<IPointerOver>(entered))
                Tell(handler, () => handler.OnPointerEnter(pointer));
    }

    private static SceneObject? FindAbove<T>(SceneObject? element) where T : class
    {
        // Starts with the element itself. Inactive components don't count, so the search goes on
        // to the parent; null or a destroyed element gives null.
        for (; element.IsAlive(); element = element.Parent)
            foreach (var component in element.ComponentList)
                if (component is T && component.IsActive)
                    return element;
        return null;
    }

    private static List<T> Handlers<T>(SceneObject element) where T : class
    {
        // Return a copy, as handlers may add and remove components.
        var handlers = new List<T>();
        foreach (var component in element.ComponentList)
            if (component is T handler && component.IsActive)
                handlers.Add(handler);
        return handlers;
    }

    private void Send<T>(SceneObject? element, Pointer pointer, Action<T, Pointer> call) where T : class
    {
        if (FindAbove<T>(element) is not { } target)
            return;
        // IsActive is checked again before each call, as an earlier handler may have switched off
        // a later one.
        foreach (var handler in Handlers<T>(target))
            if (handler is Component { IsActive: true })
                Tell(handler, () => call(handler, pointer));
    }

    private void Tell(object handler, Action call) => engine.Log.Guard(handler, call);
}
