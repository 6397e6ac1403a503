using System.Numerics;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Lights the world according to the hour of the day.</summary>
public sealed class SkyLight : Component
{
    /// <summary>
    /// How far shadows can jump at once, as a share of the height of the things that cast them. A sun that always moved would make them
    /// shimmer, and equal steps of the sun would make them jump by whole metres in the evening.
    /// </summary>
    private const float MaxShadowJump = 0.005f;

    private Renderer renderer = null!;
    private Vector3 sun;

    protected override void OnCreated() => renderer = Renderer.Of(Engine);

    protected override void OnLateUpdate()
    {
        var light = LightSets.At(renderer.Day.Hour);
        var height = light.SunDirection.Y;
        if (Vector3.Distance(light.SunDirection, sun) > MaxShadowJump * height * height)
            sun = light.SunDirection;
        renderer.Light = light with { SunDirection = sun };
    }
}
