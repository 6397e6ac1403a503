namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A key that does what a click on a button does: "E" for the first thing at hand, numbers for the tool bar.</summary>
public sealed class KeyButtonInput : DesktopInput
{
    /// <summary>Seconds of real time up to which a press is short.</summary>
    public const float ShortPress = 0.25f;

    private float held;

    public Key Key { get; set; }

    /// <summary>Only a short press counts, at its end: held, the key has another use.</summary>
    public bool IsShort { get; set; }

    /// <summary>The button at the moment of the press; none does nothing.</summary>
    public Func<Button?> Target { get; set; } = static () => null;

    protected override bool IsForLetters => Key is < Key.F1 or > Key.F12;

    protected override void OnUpdate()
    {
        held = Devices.Keys.WentDown(Key) ? 0 : held + Engine.Clock.UnscaledDelta;
        if ((IsShort ? Devices.Keys.WentUp(Key) && held <= ShortPress : Devices.Keys.WentDown(Key)) && IsListening && Target() is { } button)
        {
            // The press that opens a screen does not close it again.
            Devices.Keys.Take(Key);
            button.Click();
        }
    }
}
