namespace Drelan.Kesh.Menu.PopUpMessage;

/// <summary>The look of a type of messages.</summary>
/// <param name="MessageTitleName">Translation key of the title.</param>
/// <param name="ButtonTextName">Translation key of the button's text.</param>
/// <param name="Turns">Whether the icon turns, which shows that the player has to wait.</param>
public readonly record struct PopUpContainer(
    PopUpType PopUpType, string MessageTitleName, string ButtonTextName, Sprite? Icon, bool Turns = false);
