namespace Drelan.Kesh.Global.GameStart;

/// <summary>The button of a room that the player has joined before.</summary>
public sealed class LastGamesItem : Component
{
    public Label ButtonText { get; set; } = null!;

    public Button Button { get; set; } = null!;

    /// <param name="onClick">Replaces the previous action of the button.</param>
    public void Init(string text, Action onClick)
    {
        ButtonText.Text = text;
        Button.Clicked = onClick;
    }
}
