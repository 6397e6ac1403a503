using System.Globalization;
using System.Text;

namespace Drelan.Engine;

public sealed partial class InputField
{
    private const double BlinkSeconds = 0.53;

    private double blinkStart;
    private bool wasCaretShown;

    /// <summary>Text that the player is still composing. It is shown at the caret, but not part of <see cref="Text"/> yet.</summary>
    private string composed = "";

    /// <summary>The index in the shown text at which the caret stands.</summary>
    internal int Caret => caret + composed.Length;

    internal bool IsCaretShown => HasKeyboard && (int)((Engine.Clock.RealTime - blinkStart) / BlinkSeconds) % 2 == 0;

    protected override void OnLateUpdate()
    {
        if (IsCaretShown != wasCaretShown)
            Interface.Redraw();
        wasCaretShown = IsCaretShown;
    }

    /// <summary>Applies the keyboard input of this frame to the text.</summary>
    internal void Type(InputDevices devices)
    {
        var keys = devices.Keys;
        Compose(devices.Composed);
        if (devices.IsControlDown)
            UseClipboard(devices);
        else if (devices.Typed.Length > 0)
            Insert(devices.Typed);
        if (keys.Repeats(Key.Backspace))
            Erase(-1);
        if (keys.Repeats(Key.Delete))
            Erase(1);
        var (back, forward) = Label?.RightToLeft == true ? (Key.Right, Key.Left) : (Key.Left, Key.Right);
        if (keys.Repeats(back))
            MoveCaret(Step(-1), devices.IsShiftDown);
        if (keys.Repeats(forward))
            MoveCaret(Step(1), devices.IsShiftDown);
        if (keys.WentDown(Key.Home))
            MoveCaret(0, devices.IsShiftDown);
        if (keys.WentDown(Key.End))
            MoveCaret(text.Length, devices.IsShiftDown);
        if (keys.Take(Key.Enter))
            Submit();
    }

    private void Compose(string now)
    {
        if (composed == now)
            return;
        composed = now;
        ShowText();
    }

    private void Submit()
    {
        var confirmed = text;
        Interface.FocusedField = null;
        Submitted?.Invoke(confirmed);
    }

    private void UseClipboard(InputDevices devices)
    {
        var (start, end) = Selection;
        var cuts = devices.Keys.WentDown(devices.KeyWith('X'));
        if (devices.Keys.WentDown(devices.KeyWith('A')))
            Select(0, text.Length);
        // Without a selection, the clipboard keeps what the player has copied before.
        if (end > start && (cuts || devices.Keys.WentDown(devices.KeyWith('C'))))
            devices.Clipboard = text[start..end];
        if (cuts)
            Insert("");
        if (devices.Keys.Repeats(devices.KeyWith('V')))
            Insert(devices.Clipboard);
    }

    private void Insert(string added)
    {
        var (start, end) = Selection;
        added = Cleaned(Drawable(added));
        if (MaxLength > 0)
            added = Cut(added, Math.Max(0, MaxLength - (text.Length - (end - start))));
        var changed = text[..start] + added + text[end..];
        caret = anchor = start + added.Length;
        blinkStart = Engine.Clock.RealTime;
        if (changed == text)
            return;
        text = changed;
        ShowText();
    }

    /// <summary>
    /// Removes letters that no font has, such as emoji, with the marks that belong to them. Other players could not read them either.
    /// </summary>
    private string Drawable(string added)
    {
        if (Label is null)
            return added;
        var (drawable, isKept) = (new StringBuilder(), true);
        foreach (var rune in added.EnumerateRunes())
        {
            if (Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Format or UnicodeCategory.NonSpacingMark))
                isKept = Rune.IsControl(rune) || Interface.Fonts.Has(Label.Font ?? Interface.DefaultFont, rune.Value);
            if (isKept)
                drawable.Append(rune);
        }
        return drawable.ToString();
    }

    private void Erase(int direction)
    {
        if (caret == anchor)
            caret = Step(direction);
        if (caret != anchor)
            Insert("");
    }

    private void MoveCaret(int to, bool keepsAnchor) => Select(keepsAnchor ? anchor : to, to);

    /// <summary>Returns the caret's next place in a direction, without stopping inside a surrogate pair.</summary>
    private int Step(int direction)
    {
        var to = Math.Clamp(caret + direction, 0, text.Length);
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? to + direction : to;
    }
}
