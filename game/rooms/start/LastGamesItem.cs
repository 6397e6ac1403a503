namespace Drelan.Kesh.Global.GameStart;

/// <summary>The button of a room that was joined before.</summary>
public sealed class LastGamesItem : Component
{
    public Label ButtonText { get; set; } = null!;

    public Button Button { get; set; } = null!;

    /// <param name="onClick">Replaces what the button did before.</param>
    public void Init(string text, Action onClick)
    {
        ButtonText.Text = text;
        Button.Clicked = onClick;
    }
}
