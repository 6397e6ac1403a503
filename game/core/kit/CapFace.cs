namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Hides a keycap while the player uses fingers, as the player then taps the button below the cap. If there is none, a picture of the
/// on-screen control that does the same can be shown instead.
/// </summary>
public sealed class CapFace : Component
{
    private Sprite? cap;

    /// <summary>A picture of the on-screen control, or null to show nothing.</summary>
    public Sprite? Control { get; set; }

    protected override void OnEnabled()
    {
        Engine.Module<InputDevices>().FingersChanged += Show;
        Show();
    }

    protected override void OnDisabled() => Engine.Module<InputDevices>().FingersChanged -= Show;

    private void Show()
    {
        // The event may come once more after the cap has been destroyed.
        if (!IsActive)
            return;
        var (usesFingers, image) = (Engine.Module<InputDevices>().UsesFingers, SceneObject.Get<Image>()!);
        cap ??= image.Sprite;
        (image.Sprite, image.Color) = usesFingers ? (Control, Control is null ? Color.Clear : Theme.Cream) : (cap, Color.White);
        SceneObject.Find("Name")?.SetActive(!usesFingers);
    }
}
