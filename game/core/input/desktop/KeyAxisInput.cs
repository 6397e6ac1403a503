namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>Two keys, or one, that hold a channel at -1 or 1.</summary>
public sealed class KeyAxisInput : DesktopInput
{
    private float sent;

    public InputType Type { get; set; }

    /// <summary>None for a plain button.</summary>
    public Key Less { get; set; }

    public Key More { get; set; }

    public override void ResetToDefaultState() => Send(0);

    protected override void OnUpdate() => Send(IsListening ? Held(More) - Held(Less) : 0);

    private float Held(Key key) => key != Key.None && Devices.Keys.IsDown(key) ? 1 : 0;

    private void Send(float value)
    {
        // Only what has changed: the on-screen twin writes to the same channel.
        if (sent == value)
            return;
        sent = value;
        RaiseInput(Type, value);
    }
}
