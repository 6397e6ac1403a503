namespace Drelan.Kesh.Common.Input;

/// <summary>The input channels. Each carries a value from -1 to 1.</summary>
public enum InputType
{
    None = -1,
    Jump = 0,

    /// <summary>Turns the camera left and right.</summary>
    Horizontal = 1,

    /// <summary>Tilts the camera up and down.</summary>
    Vertical = 2,
    HorizontalMove = 3,
    VerticalMove = 4,
    Attack = 5,
    Sprint = 6,
    Interact = 8,
    SwitchWeapon = 9,
    MapZoom = 10,
    VerticalScrollMap = 11,
    HorizontalScrollMap = 12,
    TouchPadPress = 13,
    HorizontalMannequin = 14,
    VerticalMannequin = 15,
}
