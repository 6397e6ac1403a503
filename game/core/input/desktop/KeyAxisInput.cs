namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// One or two keys that hold a channel at 1 or -1. If one of them is the left Shift or Ctrl, the right one does the same.
/// </summary>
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
        if (value == sent && (WentDown(More) || WentDown(Less)))
            Send(0);
        Send(value);
    }

    private static Key RightOf(Key key) => key switch
    {
        Key.LeftShift => Key.RightShift,
        Key.LeftControl => Key.RightControl,
        _ => key,
    };

    private float Held(Key key) => key != Key.None && (Devices.Keys.IsDown(key) || Devices.Keys.IsDown(RightOf(key))) ? 1 : 0;

    private bool WentDown(Key key) => Devices.Keys.WentDown(key) || Devices.Keys.WentDown(RightOf(key));

    private void Send(float value)
    {
        // Sends changes only, as the on-screen control writes to the same channel.
        if (sent == value)
            return;
        sent = value;
        RaiseInput(Type, value);
    }
}
