namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows one of two elements, depending on whether the player uses fingers.</summary>
public sealed class HandSwitch : Component
{
    public SceneObject ForKeys { get; set; } = null!;

    public SceneObject ForFingers { get; set; } = null!;

    protected override void OnEnabled()
    {
        Engine.Module<InputDevices>().FingersChanged += Show;
        Show();
    }

    protected override void OnDisabled() => Engine.Module<InputDevices>().FingersChanged -= Show;

    private void Show()
    {
        var usesFingers = Engine.Module<InputDevices>().UsesFingers;
        ForKeys.SetActive(!usesFingers);
        ForFingers.SetActive(usesFingers);
    }
}
