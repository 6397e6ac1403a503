namespace Drelan.Kesh.Global.YesNoView;

/// <summary>One button of the question dialog.</summary>
public sealed class ButtonStaff
{
    /// <summary>The label; its parent is the button.</summary>
    public required Label ButtonText { get; init; }

    public Image? ButtonImage { get; init; }

    public Action? ButtonAction { get; set; }

    public Sprite? DefaultButtonSprite { get; init; }
}
