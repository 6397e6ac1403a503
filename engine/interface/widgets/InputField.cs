using System.Globalization;
using System.Numerics;

namespace Drelan.Engine;

/// <summary>A line of text that the player can edit.</summary>
public sealed partial class InputField : Widget, IPointerClick, IDrag, IPotentialDrag
{
    private string text = "";
    private int caret;
    private int anchor;

    /// <summary>Called when the player confirms the text with Enter.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Called when the player stops typing into the field.</summary>
    public Action<string>? Ended { get; set; }

    public Label? Label { get; set; }

    public Color CaretColor { get; set; } = Color.Black;

    /// <summary>An object that is active while the field is empty.</summary>
    public SceneObject? Hint { get; set; }

    /// <summary>Shows how much of <see cref="MaxLength"/> the text takes; null to not show it.</summary>
    public Label? Count { get; set; }

    /// <summary>Maximum length of the text. 0 means no limit.</summary>
    public int MaxLength { get; set; }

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
        }
    }

    public bool HasKeyboard => Interface.FocusedField == this;

    /// <summary>The selected part of the text. Start and end are equal if nothing is selected.</summary>
    public (int Start, int End) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    /// <summary>Starts typing into the field, with the caret at the end of the text.</summary>
    public void Activate()
    {
        if (!Interactable || !IsActive)
            return;
        Interface.FocusedField = this;
        Select(text.Length, text.Length);
    }

    public void Select(int from, int to)
    {
        anchor = Math.Clamp(from, 0, text.Length);
        caret = Math.Clamp(to, 0, text.Length);
        blinkStart = Engine.Clock.RealTime;
        Interface.Redraw();
    }

    /// <summary>Selects letter by letter. After a double click, the whole text stays selected unless the pointer moves far.</summary>
    public void OnPotentialDrag(Pointer pointer)
    {
        if (pointer.Clicks == 1)
            pointer.DragThreshold = 0;
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (!Interactable)
            return;
        Interface.FocusedField = this;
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
        PressedOffset = 0;
        if (Label is not null)
            Label.Field = this;
        ShowText();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (HasKeyboard)
            Interface.FocusedField = null;
    }

    internal void LostKeyboard()
    {
        Compose("");
        Interface.Redraw();
        Ended?.Invoke(text);
    }

    private string Cleaned(string value)
    {
        var cleaned = string.Concat(value.Where(letter => !char.IsControl(letter)));
        return MaxLength > 0 ? Cut(cleaned, MaxLength) : cleaned;
    }

    /// <summary>Returns the beginning of a text, without half a letter if a surrogate pair would be split.</summary>
    private static string Cut(string value, int length) =>
        length >= value.Length ? value : value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    private int LetterAt(Vector2 point) => Label?.LetterAt(point) ?? text.Length;

    private void ShowText()
    {
        if (Label is not null)
            Label.Text = text.Insert(caret, composed);
        Hint?.SetActive(text.Length + composed.Length == 0);
        if (Count is not null)
            Count.Text = MaxLength > 0 && text.Length > 0 ? string.Create(CultureInfo.InvariantCulture, $"{text.Length}/{MaxLength}") : "";
        Interface.Redraw();
    }
}
