namespace Drelan.Engine;

/// <summary>
/// Marks something that fills the window and lets nothing through, such as a loading screen. The world behind it is drawn just
/// often enough to be ready when the curtain goes, which leaves the machine to the loading.
/// </summary>
public sealed class Curtain : Component
{
    protected override void OnEnabled() => Renderer.Of(Engine).Curtains++;

    protected override void OnDisabled() => Renderer.Of(Engine).Curtains--;
}
