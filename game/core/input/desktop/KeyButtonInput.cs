namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A key that clicks a button on the screen, such as "E" for the first interaction option and numbers for the tool bar.</summary>
public sealed class KeyButtonInput : DesktopInput
{
    /// <summary>The longest short press, in seconds of real time.</summary>
    public const float ShortPress = 0.25f;

    private readonly ClickTimer sinceOpened = new();
    private float held;

    public Key Key { get; set; }

    /// <summary>
    /// Whether the second press of a double press is ignored if the first one has opened the screen. For keys that also choose options in
    /// the world.
    /// </summary>
    public bool IgnoresOpening { get; set; }

    /// <summary>
    /// Whether only short presses count, when the key is released. For keys that have another function while they are held.
    /// </summary>
    public bool IsShort { get; set; }

    /// <summary>Returns the button to click, when the key is pressed. Null does nothing.</summary>
    public Func<Button?> Target { get; set; } = static () => null;

    protected override bool IsForLetters => Key is < Key.F1 or > Key.F12;

    protected override void OnEnabled()
    {
        // At low frame rates, a key may go down and up in the same frame.
        if (IgnoresOpening && (Devices.Keys.IsDown(Key) || Devices.Keys.WentUp(Key)))
            sinceOpened.Restart();
    }

    protected override void OnUpdate()
    {
        held = Devices.Keys.WentDown(Key) ? 0 : held + Engine.Clock.UnscaledDelta;
        if ((IsShort ? Devices.Keys.WentUp(Key) && held <= ShortPress : Devices.Keys.WentDown(Key))
            && IsListening
            && !sinceOpened.IsDoubleClick
            && Target() is { } button)
        {
            // Hides the press from other inputs: the screen that opens now must not be closed by the same press.
            Devices.Keys.Take(Key);
            button.Click();
        }
    }
}
