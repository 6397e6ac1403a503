namespace Drelan.Kesh.Global.YesNoView;

/// <param name="ButtonTextKey">The text key of the button's label.</param>
/// <param name="ButtonSprite">The image of the button. Null uses its default image.</param>
public readonly record struct YesNoViewButtonConfig(
    bool Show, string ButtonTextKey, Action? ClickAction = null, Sprite? ButtonSprite = null);

/// <param name="FirstButtonConfig">The button that confirms.</param>
/// <param name="SecondButtonConfig">The button that declines.</param>
/// <param name="TopImage">Has no effect.</param>
/// <param name="Values">Replace "{0}", "{1}" and so on in the message.</param>
public readonly record struct YesNoViewConfig(
    YesNoViewButtonConfig FirstButtonConfig,
    YesNoViewButtonConfig SecondButtonConfig,
    Sprite? TopImage,
    string MessageKey,
    object[]? Values = null);
