using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Lets keys do what the mouse does: Tab takes the pointer to the next widget, Enter clicks there, and the arrow keys move a
/// slider. Screens that have a use of their own for Tab take it first.
/// </summary>
internal sealed class KeyWalk(UserInterface ui, InputDevices devices, Screen screen)
{
    /// <summary>Pixels that the pointer may be off: the window knows whole ones only.</summary>
    private const float Reach = 2;

    /// <summary>Share of its way that a key moves a slider by.</summary>
    private const float SliderStep = 0.05f;

    private Widget? stop;
    private Vector2 place;

    /// <summary>Before the pointer acts. Whoever has moved it since, or walks by the screen's own keys, has left.</summary>
    public void Press()
    {
        if (stop is null || ui.IsTyping)
            return;
        var keys = devices.Keys;
        var sideways = (keys.Repeats(Key.Right) ? 1 : 0) - (keys.Repeats(Key.Left) ? 1 : 0);
        if (stop is Slider slider && sideways != 0)
            slider.Step(sideways * SliderStep);
        else if (!stop.IsAlive() || !stop.IsActive || screen.CursorCaptured || Vector2.Distance(devices.MousePosition, place) > Reach
            || sideways != 0 || keys.WentDown(Key.Up) || keys.WentDown(Key.Down))
            stop = null;
        else if (keys.Take(Key.Enter))
            devices.Script.Click(place);
    }

    /// <summary>After the screens have acted.</summary>
    public void Walk()
    {
        if (screen.CursorCaptured || !devices.Keys.Take(Key.Tab))
            return;
        var widgets = ui.Canvases.SelectMany(canvas => canvas.SceneObject.AllBelow<Widget>()).ToList();
        var (at, way) = (stop is null ? -1 : widgets.IndexOf(stop), devices.IsShiftDown ? -1 : 1);
        if (at < 0 && way < 0)
            at = 0;
        for (var i = 1; i <= widgets.Count; i++)
            if (widgets[(at + way * i + widgets.Count) % widgets.Count] is var next && IsWithinReach(next))
            {
                (stop, place) = (next, next.RectTransform.ScreenRect.Centre);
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
