using System.Numerics;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Gives the world the light of the hour.</summary>
public sealed class SkyLight : Component
{
    /// <summary>
    /// How far shadows may leap, as a share of the height of what throws them. They would shimmer if the sun moved always, and leap by
    /// whole metres in the evening if it moved by equal steps.
    /// </summary>
    private const float Leap = 0.005f;

    private Renderer renderer = null!;
    private Vector3 sun;

    protected override void OnCreated() => renderer = Renderer.Of(Engine);

    protected override void OnLateUpdate()
    {
        var light = LightSets.At(renderer.Day.Hour);
        var height = light.SunDirection.Y;
        if (Vector3.Distance(light.SunDirection, sun) > Leap * height * height)
            sun = light.SunDirection;
        renderer.Light = light with { SunDirection = sun };
    }
}
