using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Lets keys do what the mouse does: Tab, up and down take the pointer to the next widget, Enter clicks there, and the arrow keys
/// move a slider or go through a list. Screens that have a use of their own for these keys take them first.
/// </summary>
internal sealed class KeyWalk(UserInterface ui, InputDevices devices, Screen screen)
{
    /// <summary>Pixels that the pointer may be off: the window knows whole ones only.</summary>
    private const float Reach = 2;

    /// <summary>Share of its way that a key moves a slider by.</summary>
    private const float SliderStep = 0.05f;

    private Vector2 place;

    /// <summary>Where an arrow key has just led away from, perhaps to the next button.</summary>
    private Widget? left;

    /// <summary>Where the player has come to, until he goes on with the mouse.</summary>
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

    /// <summary>Before the pointer acts. Whoever has moved it since, or walks by the screen's own keys, has left.</summary>
    public void Press()
    {
        if (Stop is null || ui.IsTyping)
            return;
        var keys = devices.Keys;
        if (!Stop.IsAlive() || !Stop.IsActive || screen.CursorCaptured || Vector2.Distance(devices.MousePosition, place) > Reach)
            Stop = null;
        else if (Stop is Slider slider && Step(Key.Right, Key.Left) is var along and not 0)
            slider.Step(along * SliderStep);
        else if (Stop is DropDown choice && Step(Key.Right, Key.Left) + Step(Key.Down, Key.Up) is var rows and not 0)
            choice.Value = Math.Clamp(choice.Value + rows, 0, choice.Options.Count - 1);
        else if (keys.Repeats(Key.Left) || keys.Repeats(Key.Right) || keys.Repeats(Key.Up) || keys.Repeats(Key.Down))
            (left, Stop) = (Stop, null);
        else if (Stop is not InputField && keys.Take(Key.Enter))
            devices.Script.Click(place);
    }

    /// <summary>What is moved by an arrow is all that moves.</summary>
    private int Step(Key forwards, Key back) => (devices.Keys.TakeRepeat(forwards) ? 1 : 0) - (devices.Keys.TakeRepeat(back) ? 1 : 0);

    /// <summary>After the screens have acted.</summary>
    public void Walk()
    {
        if (screen.CursorCaptured)
            return;
        // Who has written something goes on with the screen's own button, or writes once more.
        if (Stop is InputField field && !ui.IsTyping && devices.Keys.Take(Key.Enter))
            ui.Typist = field;
        // Up and down go from button to button, too, where the screen has no use of its own for them.
        var (from, rows) = (Stop ?? left, ui.IsTyping ? 0 : Step(Key.Down, Key.Up));
        left = null;
        if (rows == 0 && !devices.Keys.Take(Key.Tab))
            return;
        var widgets = ui.Canvases.SelectMany(canvas => canvas.SceneObject.AllBelow<Widget>()).ToList();
        var (at, way) = (from is null ? -1 : widgets.IndexOf(from), rows != 0 ? rows : devices.IsShiftDown ? -1 : 1);
        if (at < 0 && way < 0)
            at = 0;
        for (var i = 1; i <= widgets.Count; i++)
            if (widgets[(at + way * i + widgets.Count) % widgets.Count] is var next && IsWithinReach(next))
            {
                (Stop, place) = (next, next.RectTransform.ScreenRect.Centre);
                ui.Typist = next as InputField;
                screen.PointAt(place);
                devices.Script.MoveTo(place);
                return;
            }
    }

    /// <summary>It can be clicked, once a list has brought it into sight. What fills the screen is the ground behind others.</summary>
    private bool IsWithinReach(Widget widget)
    {
        if (!widget.Interactable || widget.RectTransform.ScreenRect is var area && area.Width * area.Height > screen.Width * screen.Height / 2)
            return false;
        widget.SceneObject.GetAbove<ScrollView>()?.Reveal(widget.RectTransform);
        return ui.ElementAt(widget.RectTransform.ScreenRect.Centre)?.GetAbove<Widget>() == widget;
    }
}
