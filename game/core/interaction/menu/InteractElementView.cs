namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>A button of the interaction menu, or of the list of loot nearby.</summary>
public sealed class InteractElementView : Component
{
    /// <summary>The smallest share of its size at which a long text is easy to read.</summary>
    private const float ReadableShare = 0.8f;

    /// <summary>Space above and below the text of a button that is higher than usual, in canvas units.</summary>
    private const float Margin = 6;

    private float usualHeight;

    public Label InteractText { get; set; } = null!;

    public Image InteractImage { get; set; } = null!;

    public Button InteractButton { get; set; } = null!;

    /// <summary>Shows the colour of an item's rarity. Null if the button has no such image.</summary>
    public Image? RarityImage { get; set; }

    public void SetUpInteractElement(string text, Color textColor, Sprite? sprite) =>
        SetUpInteractElement(text, textColor, sprite, Color.White);

    public void SetUpInteractElement(string text, Color textColor, Sprite? sprite, Color rarityColor)
    {
        InteractText.Text = text;
        InteractText.Color = textColor;
        InteractImage.Sprite = sprite;
        if (RarityImage is not null)
            RarityImage.Color = rarityColor;
    }

    /// <summary>
    /// Makes the button higher if its text would have to get too small to be read. Call it once the button has its parent.
    /// </summary>
    public void FitHeight()
    {
        var button = this.Rect();
        if (usualHeight == 0)
            usualHeight = button.SizeDelta.Y;
        var text = InteractText.WantedHeight(InteractText.Rect().Width / ReadableShare) * ReadableShare;
        button.SizeDelta = button.SizeDelta with { Y = MathF.Max(usualHeight, text + 2 * Margin) };
    }

    public Button GetButton() => InteractButton;
}
