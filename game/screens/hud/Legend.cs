using Drelan.Kesh.Common.Input.Desktop;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Explains the signs on the screen while a key is held. A short press of this key is left to others.</summary>
public sealed class Legend : DesktopInput
{
    private const float LineHeight = 38;

    private float held;
    private bool isShown;

    public Key Key { get; set; } = Key.Tab;

    /// <summary>The words beside the signs.</summary>
    public List<SceneObject> Words { get; } = [];

    /// <summary>Parent of signs that come and go. Each of them has its words in a child with the name "Meaning".</summary>
    public SceneObject? Changing { get; set; }

    public override void ResetToDefaultState() => Show(false);

    protected override void OnUpdate()
    {
        held = IsListening && Devices.Keys.IsDown(Key) ? held + Engine.Clock.UnscaledDelta : 0;
        if (held > KeyButtonInput.ShortPress != isShown)
            Show(!isShown);
    }

    private void Show(bool value)
    {
        isShown = value;
        foreach (var word in Words)
            word.SetActive(value);
        for (var i = 0; i < Changing?.Children.Count; i++)
            if (Changing.Children[i].Find("Meaning") is { } word)
            {
                word.SetActive(value);
                // The words are wider than the signs, so each of them stands a line higher than the one before.
                word.Rect().Pin(Anchor.TopLeft, 12, -(i + 1) * LineHeight, word.Rect().Size.X, LineHeight - 4);
            }
    }
}
