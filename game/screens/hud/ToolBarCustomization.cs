namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The buttons of the tool bar that open something.</summary>
public enum ToolBarButtonsType
{
    None = 0,
    InApp = 1,
    Build = 2,
    Craft = 3,
    Inventory = 4,
    Emotion = 5,
}

/// <param name="Image">The image that gets another icon.</param>
public readonly record struct ToolBarSpriteContainer(ToolBarButtonsType ToolBarButtonType, Image Image, Sprite? IconOn, Sprite? IconOff);

/// <summary>Lights up the button of the tool bar whose panel is open.</summary>
public sealed class ToolBarCustomization(IReadOnlyList<ToolBarSpriteContainer> spriteContainers)
{
    private ToolBarButtonsType currentOpenType;

    /// <summary>Lights up a button and turns off the others. The same button again is turned off.</summary>
    public void SetIconsByType(ToolBarButtonsType type)
    {
        currentOpenType = type == currentOpenType ? ToolBarButtonsType.None : type;
        foreach (var button in spriteContainers)
            button.Image.Sprite = button.ToolBarButtonType == currentOpenType ? button.IconOn : button.IconOff;
    }
}
