namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>One or two keys that hold a channel at 1 or -1.</summary>
public sealed class KeyAxisInput : DesktopInput
{
    private float sent;

    public InputType Type { get; set; }

    /// <summary>The key for -1. <see cref="Key.None"/> if the channel is a plain button.</summary>
    public Key Less { get; set; }

    public Key More { get; set; }

    public override void ResetToDefaultState() => Send(0);

    protected override void OnUpdate()
    {
        var value = IsListening ? Held(More) - Held(Less) : 0;
        // During a slow frame, the key may have been released and pressed again: send the release as well.
        if (value == sent && (Devices.Keys.WentDown(More) || Devices.Keys.WentDown(Less)))
            Send(0);
        Send(value);
    }

    private float Held(Key key) => key != Key.None && Devices.Keys.IsDown(key) ? 1 : 0;

    private void Send(float value)
    {
        // Sends changes only, as the on-screen control writes to the same channel.
        if (sent == value)
            return;
        sent = value;
        RaiseInput(Type, value);
    }
}
