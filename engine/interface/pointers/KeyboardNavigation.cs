using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Lets players use the interface with the keyboard: Tab selects the next widget, the arrow keys the one on their side, and Enter clicks
/// it. Left and right move a slider instead, and all arrow keys change the choice of an open list. Screens that use these keys themselves
/// handle them first.
/// </summary>
internal sealed class KeyboardNavigation(UserInterface ui, InputDevices devices, Screen screen)
{
    /// <summary>How many pixels the pointer may be off the selected widget's centre, as the window rounds its position.</summary>
    private const float PointerTolerance = 2;

    /// <summary>Share of a slider's length that it moves at a key press.</summary>
    private const float SliderStep = 0.05f;

    /// <summary>How much more the distance to a row counts than the distance aside when up or down looks for the nearest widget.</summary>
    private const float RowWeight = 3;

    private readonly ClickTimer sinceEnter = new();
    private readonly OpeningGuard opening = new();

    /// <summary>
    /// Runs from the moment when the selected widget has disappeared. An Enter that follows at once was meant for it, not for the screen.
    /// </summary>
    private readonly ClickTimer sinceGone = new();

    private Vector2 place;

    /// <summary>Whether an arrow key was pressed in this frame that the selected widget has no use for.</summary>
    private bool isLeaving;

    /// <summary>The widget that the player has selected with the keyboard, or null. Moving the mouse ends the selection.</summary>
    public Widget? Stop
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            ui.Redraw();
        }
    }

    /// <inheritdoc cref="UserInterface.NoteOpening"/>
    public void NoteOpening() => opening.NoteOpening();

    /// <summary>
    /// Handles keys for the selected widget. Called before pointers are handled. Ends the selection if the mouse has moved. Leaves an arrow
    /// key that the widget has no use for to the screen, and to <see cref="Walk"/> if the screen doesn't take it.
    /// </summary>
    public void Press()
    {
        var keys = devices.Keys;
        if (Stop is not null && (!Stop.IsAlive() || !Stop.IsActive))
        {
            Stop = null;
            sinceGone.Restart();
        }
        if (keys.WentDown(Key.Enter))
        {
            // Hides the second press of a double press from the screen that the first one has opened.
            if (opening.Ignores(sinceEnter.IsDoubleClick) || sinceGone.IsDoubleClick)
                keys.Take(Key.Enter);
            sinceEnter.Restart();
        }
        if (Stop is null || ui.IsTyping)
            return;
        if (screen.CursorCaptured || Vector2.Distance(devices.MousePosition, place) > PointerTolerance)
            Stop = null;
        else if (ui.ElementAt(Stop.RectTransform.ScreenRect.Centre)?.GetAbove<Widget>() != Stop)
            // The keys belong to a question that lies above the widget. The widget stays selected for later.
            return;
        else if (Stop is Slider slider && Step(Key.Right, Key.Left) is var along and not 0)
            slider.Step(along * SliderStep);
        else if (Stop is DropDown { IsOpen: true } choice && Step(Key.Right, Key.Left) + Step(Key.Down, Key.Up) is var rows and not 0)
            choice.Value = Math.Clamp(choice.Value + rows, 0, choice.Options.Count - 1);
        else if (HasArrow())
            isLeaving = true;
        else if (Stop is not (InputField or Slider or { IsChosen: true }) && keys.Take(Key.Enter))
            // The widget may have moved since it was selected, for instance because the window has changed its size.
            devices.Script.Click(place = Stop.RectTransform.ScreenRect.Centre);
    }

    /// <summary>Returns 1, -1 or 0 for a pair of keys. Their presses then count as used, so nothing else reacts to them.</summary>
    private int Step(Key forwards, Key back) => (devices.Keys.TakeRepeat(forwards) ? 1 : 0) - (devices.Keys.TakeRepeat(back) ? 1 : 0);

    private bool HasArrow() =>
        devices.Keys.Repeats(Key.Left) || devices.Keys.Repeats(Key.Right) || devices.Keys.Repeats(Key.Up) || devices.Keys.Repeats(Key.Down);

    /// <summary>
    /// Selects another widget if the player presses a key for it. Called after the screens have handled their keys. Ends the selection if a
    /// screen has taken an arrow key, as the player then moves through something of its own.
    /// </summary>
    public void Walk()
    {
        if (isLeaving && !HasArrow())
            Stop = null;
        isLeaving = false;
        if (screen.CursorCaptured)
            return;
        // After a text was entered, the next Enter belongs to the screen. If the screen has no use for it, the field is edited again.
        if (Stop is InputField field && !ui.IsTyping && IsWithinReach(field) && devices.Keys.Take(Key.Enter))
            ui.FocusedField = field;
        // The arrow keys also lead from one widget to the next, unless the screen has used them.
        var (right, up) = (ui.IsTyping ? 0 : Step(Key.Right, Key.Left), Step(Key.Up, Key.Down));
        if (right == 0 && up == 0 && !devices.Keys.Take(Key.Tab))
            return;
        var from = ui.FocusedField ?? Stop;
        var widgets = ui.Canvases.SelectMany(canvas => canvas.SceneObject.AllBelow<Widget>()).ToList();
        // Left and right start at the first widget if none is selected: Enter presses that one in most questions.
        if (right != 0 && (from is null || !IsWithinReach(from)))
            from = FindNext(null, 1, widgets);
        var next = right != 0 ? FindTowards(from, new(right, 0), widgets) ?? from
            // Above the first row and below the last one, the keys lead on like Tab.
            : up != 0 ? FindTowards(from, new(0, up), widgets) ?? FindNext(from, -up, widgets)
            : FindNext(from, devices.IsShiftDown ? -1 : 1, widgets);
        if (next is not null)
            Select(next);
    }

    private void Select(Widget next)
    {
        next.SceneObject.GetAbove<ScrollView>()?.Reveal(next.RectTransform);
        (Stop, place) = (next, next.RectTransform.ScreenRect.Centre);
        ui.FocusedField = next as InputField;
        screen.PointAt(place);
        devices.Script.MoveTo(place);
    }

    /// <summary>Returns the next widget in the order of the scene, which begins again after the last one.</summary>
    /// <param name="way">1 to search forwards, -1 to search backwards.</param>
    private Widget? FindNext(Widget? from, int way, List<Widget> widgets)
    {
        var at = from is null ? -1 : widgets.IndexOf(from);
        if (at < 0 && way < 0)
            at = 0;
        return Enumerable.Range(1, widgets.Count).Select(i => widgets[(at + way * i + widgets.Count) % widgets.Count])
            .FirstOrDefault(one => IsWithinReach(one));
    }

    /// <summary>Returns the nearest widget on one side: in the same row to the right or left, in any other row above or below.</summary>
    /// <param name="way">The direction on the screen, with a length of 1.</param>
    private Widget? FindTowards(Widget? from, Vector2 way, List<Widget> widgets)
    {
        if (from is null || !IsWithinReach(from))
            return null;
        var area = from.RectTransform.ScreenRect;
        return widgets
            .Select(one => (Widget: one, Off: one.RectTransform.ScreenRect.Centre - area.Centre))
            .Where(one => Vector2.Dot(one.Off, way) > 0 && MathF.Abs(one.Off.Y) < area.Height / 2 == (way.Y == 0))
            .OrderBy(one => MathF.Abs(one.Off.X) + RowWeight * MathF.Abs(one.Off.Y * way.Y))
            .FirstOrDefault(one => IsWithinReach(one.Widget, from)).Widget;
    }

    /// <summary>
    /// Returns whether a widget can be clicked, and scrolls it into view first. Widgets that fill more than half of the screen are left
    /// out, as they lie behind others.
    /// </summary>
    /// <param name="from">
    /// The widget from which an arrow key leads there, if any. Then only the list around that one scrolls: what another list hides doesn't
    /// lie where the player sees it.
    /// </param>
    private bool IsWithinReach(Widget widget, Widget? from = null)
    {
        if (!widget.Interactable
            || widget.RectTransform.ScreenRect is var area && area.Width * area.Height > screen.Width * screen.Height / 2)
            return false;
        var list = widget.SceneObject.GetAbove<ScrollView>();
        if (from is null || list == from.SceneObject.GetAbove<ScrollView>())
            list?.Reveal(widget.RectTransform);
        return ui.ElementAt(widget.RectTransform.ScreenRect.Centre)?.GetAbove<Widget>() == widget;
    }
}
