namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>A button of the interaction menu, or of the list of loot nearby.</summary>
public sealed class InteractElementView : Component
{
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

    public Button GetButton() => InteractButton;
}
