namespace Drelan.Kesh.Menu.PopUpMessage;

/// <summary>The look of a kind of messages.</summary>
/// <param name="MessageTitleName">Text key of the title.</param>
/// <param name="ButtonTextName">Text key of the button.</param>
/// <param name="Turns">The icon turns while the player waits.</param>
public readonly record struct PopUpContainer(PopUpType PopUpType, string MessageTitleName, string ButtonTextName, Sprite? Icon, bool Turns = false);
