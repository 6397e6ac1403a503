using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// Shows the mesh of its object only while there is clear water, see <see cref="Renderer.ClearWater"/>. The plant grows as the water
/// clears.
/// </summary>
public sealed class ClearWaterPlant : Component
{
    private Renderer renderer = null!;
    private MeshRenderer plant = null!;
    private Vector3 size;
    private float grown = -1;

    protected override void OnStart() =>
        (renderer, plant, size) = (Renderer.Of(Engine), SceneObject.Get<MeshRenderer>()!, Transform.LocalScale);

    protected override void OnUpdate()
    {
        if (grown == renderer.ClearWater.W)
            return;
        grown = renderer.ClearWater.W;
        plant.Enabled = grown > 0;
        Transform.LocalScale = size * grown;
    }
}
