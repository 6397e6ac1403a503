namespace Drelan.Engine;

/// <summary>
/// Marks what fills the window and lets nothing through, such as a loading screen. While one is there, the world behind it is
/// drawn just often enough to have everything ready when it goes, which leaves the machine to whoever is loading.
/// </summary>
public sealed class Curtain : Component
{
    protected override void OnEnabled() => Renderer.Of(Engine).Curtains++;

    protected override void OnDisabled() => Renderer.Of(Engine).Curtains--;
}
