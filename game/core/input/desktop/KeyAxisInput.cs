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

    protected override void OnUpdate()
    {
        var value = IsListening ? Held(More) - Held(Less) : 0;
        // In slow frames it may have been let go and pressed again since the last one.
        if (value == sent && (Devices.Keys.WentDown(More) || Devices.Keys.WentDown(Less)))
            Send(0);
        Send(value);
    }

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
