namespace Drelan.Kesh.Global.YesNoView;

/// <summary>A button of the confirmation dialog.</summary>
public sealed class ButtonStaff
{
    /// <summary>The label of the button. Its parent object is the button.</summary>
    public required Label ButtonText { get; init; }

    public Image? ButtonImage { get; init; }

    public Action? ButtonAction { get; set; }

    public Sprite? DefaultButtonSprite { get; init; }
}
