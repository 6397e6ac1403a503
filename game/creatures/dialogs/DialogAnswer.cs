namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>The button of an answer.</summary>
public sealed class DialogAnswer : Component
{
    public Button Button { get; set; } = null!;

    public Image Face { get; set; } = null!;

    public Label Text { get; set; } = null!;

    /// <summary>The number by which it can be given.</summary>
    public Label Number { get; set; } = null!;

    /// <summary>For answers that agree to something.</summary>
    public Sprite MainLook { get; set; } = null!;

    public Color MainColor { get; set; }

    /// <summary>For those that can't be given now.</summary>
    public Color UnavailableColor { get; set; }

    /// <param name="clicked">None can't be given.</param>
    public void Show(string text, int number, bool isMain, Color? colour, Action? clicked)
    {
        Text.Text = text;
        Number.Text = number.ToString(System.Globalization.CultureInfo.InvariantCulture);
        Button.Interactable = clicked is not null;
        Button.Clicked = clicked;
        if (clicked is null)
            (Text.Color, Text.HoverColor) = (UnavailableColor, null);
        else if (isMain)
            (Face.Sprite, Text.Color) = (MainLook, colour ?? MainColor);
        else if (colour is { } own)
            Text.Color = own;
    }
}
