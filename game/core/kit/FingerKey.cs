namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Presses a key when a finger taps the element. Without this, players who only have a touch screen could not do what the key does.
/// </summary>
public sealed class FingerKey : Component, IPointerClick
{
    /// <summary>The key, or <see cref="Key.None"/> for the left mouse button.</summary>
    public Key Key { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if (pointer.Id == Touch.Mouse)
            return;
        var devices = Engine.Module<InputDevices>();
        devices.Script.ActForFinger();
        if (Key == Key.None)
            devices.Script.Click(devices.MousePosition);
        else
            devices.Script.Tap(Key);
    }
}
