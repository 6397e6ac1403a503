namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>A key that does what a click on a button does: "E" for the first thing at hand, numbers for the tool bar.</summary>
public sealed class KeyButtonInput : DesktopInput
{
    public Key Key { get; set; }

    /// <summary>The button at the moment of the press; none does nothing.</summary>
    public Func<Button?> Target { get; set; } = static () => null;

    protected override void OnUpdate()
    {
        if (Devices.Keys.WentDown(Key) && IsListening)
            Target()?.Click();
    }
}
