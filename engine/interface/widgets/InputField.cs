using System.Numerics;

namespace Drelan.Engine;

/// <summary>One line of text that the player can change while it has the keyboard.</summary>
public sealed partial class InputField : Widget, IPointerClick, IDrag, IPotentialDrag
{
    private string text = "";
    private int caret;
    private int anchor;

    /// <summary>Told at each change, also by code.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Told when the player confirms the text.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Told when the field loses the keyboard.</summary>
    public Action<string>? Ended { get; set; }

    /// <summary>Shows the text.</summary>
    public Label? Label { get; set; }

    public Color CaretColor { get; set; } = Color.Black;

    /// <summary>Shown while there is no text.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>The longest text allowed; 0 is any.</summary>
    public int MaxLength { get; set; }

    /// <summary>Which letters are taken; none takes all.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Changes each letter as it comes in, such as to capitals.</summary>
    public Func<char, char>? Converts { get; set; }

    public string Text
    {
        get => text;
        set
        {
            value = Cleaned(value ?? "");
            if (text == value)
                return;
            text = value;
            caret = Math.Min(caret, text.Length);
            anchor = Math.Min(anchor, text.Length);
            ShowText();
            Changed?.Invoke(text);
        }
    }

    public bool HasKeyboard => Interface.Typist == this;

    /// <summary>The marked part of the text.</summary>
    public (int Start, int End) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    /// <summary>Takes the keyboard, with the caret at the end.</summary>
    public void Activate()
    {
        if (!Interactable || !IsActive)
            return;
        Interface.Typist = this;
        Select(text.Length, text.Length);
    }

    public void Select(int from, int to)
    {
        anchor = Math.Clamp(from, 0, text.Length);
        caret = Math.Clamp(to, 0, text.Length);
        blinkStart = Engine.Clock.RealTime;
        Interface.Redraw();
    }

    public void OnPotentialDrag(Pointer pointer) => pointer.UseDragThreshold = false;

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (!Interactable)
            return;
        Interface.Typist = this;
        var at = LetterAt(pointer.Position);
        Select(at, at);
        if (pointer.Clicks == 2)
            Select(0, text.Length);
    }

    public void OnDrag(Pointer pointer)
    {
        if (HasKeyboard)
            Select(anchor, LetterAt(pointer.Position));
    }

    public void OnPointerClick(Pointer pointer) { }

    protected override void OnCreated()
    {
        Sinks = 0;
        if (Label is not null)
            Label.Field = this;
        ShowText();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (HasKeyboard)
            Interface.Typist = null;
    }

    internal void LostKeyboard()
    {
        Interface.Redraw();
        Ended?.Invoke(text);
    }

    private string Cleaned(string value)
    {
        var kept = value.Where(letter => !char.IsControl(letter) && (Accepts?.Invoke(letter) ?? true));
        var cleaned = string.Concat(Converts is null ? kept : kept.Select(Converts));
        return MaxLength > 0 ? Cut(cleaned, MaxLength) : cleaned;
    }

    /// <summary>The beginning of a text, without half of a letter that takes two places.</summary>
    private static string Cut(string value, int length) =>
        length >= value.Length ? value : value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    private int LetterAt(Vector2 point) => Label?.LetterAt(point) ?? text.Length;

    private void ShowText()
    {
        if (Label is not null)
            Label.Text = text;
        Hint?.SetActive(text.Length == 0);
        Interface.Redraw();
    }
}
