namespace Drelan.Kesh.Content.Sky;

/// <summary>Sets the light of the evening for as long as the component's scene lasts.</summary>
public sealed class EveningLight : Component
{
    private LightSet before;

    protected override void OnEnabled()
    {
        before = Renderer.Of(Engine).Light;
        Renderer.Of(Engine).Light = LightSets.Dusk;
    }

    protected override void OnDisabled() => Renderer.Of(Engine).Light = before;
}
