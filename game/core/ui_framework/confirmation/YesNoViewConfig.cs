namespace Drelan.Kesh.Global.YesNoView;

/// <param name="ButtonTextKey">Translated when it is shown.</param>
/// <param name="ButtonSprite">None is the button's own picture.</param>
public readonly record struct YesNoViewButtonConfig(bool Show, string ButtonTextKey, Action? ClickAction = null, Sprite? ButtonSprite = null);

/// <param name="FirstButtonConfig">The button that confirms.</param>
/// <param name="SecondButtonConfig">The button that declines.</param>
/// <param name="TopImage">Carried along, not shown.</param>
/// <param name="Values">Take the places of "{0}", "{1}" and so on in the message.</param>
public readonly record struct YesNoViewConfig(
    YesNoViewButtonConfig FirstButtonConfig,
    YesNoViewButtonConfig SecondButtonConfig,
    Sprite? TopImage,
    string MessageKey,
    object[]? Values = null);
