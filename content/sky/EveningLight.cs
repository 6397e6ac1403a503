namespace Drelan.Kesh.Content.Sky;

/// <summary>Lets it be evening for as long as its scene lasts.</summary>
public sealed class EveningLight : Component
{
    protected override void OnEnabled() => Renderer.Of(Engine).Light = LightSets.Dusk;
}
