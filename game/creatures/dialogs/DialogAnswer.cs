using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>A button with one of the player's answers.</summary>
public sealed class DialogAnswer : Component
{
    public Button Button { get; set; } = null!;

    public Image Face { get; set; } = null!;

    public Label Text { get; set; } = null!;

    /// <summary>The number key that gives this answer.</summary>
    public KeyName Number { get; set; } = null!;

    /// <summary>Background of answers that agree to something.</summary>
    public Sprite MainLook { get; set; } = null!;

    public Color MainColor { get; set; }

    /// <summary>Text colour of answers that can't be given now.</summary>
    public Color UnavailableColor { get; set; }

    /// <param name="clicked">Null if the answer can't be given now.</param>
    public void Show(string text, int number, bool isMain, Color? colour, Action? clicked)
    {
        Text.Text = text;
        Number.Key = number.ToString(System.Globalization.CultureInfo.InvariantCulture);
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
