using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Stakes with red bands around a village. They are shown while the player has to see how far the village reaches.</summary>
public sealed class VillageBorder : Component, ISubBean
{
    /// <summary>Distance between two stakes, in metres.</summary>
    private const float StakeDistance = 2.2f;

    public static readonly Mesh Stake = new(mesh =>
    {
        mesh.Box(new(0, 0.3f, 0), new(0.035f, 0.5f, 0.035f), Palette.LogCut);
        mesh.Box(new(0, 0.64f, 0), new(0.05f, 0.08f, 0.05f), Palette.Red);
    }, 71);

    [Inject] private readonly ITerrainManager terrainManager = null!;

    private InstanceField field = null!;

    protected override void OnCreated()
    {
        field = SceneObject.Get<InstanceField>()!;
        SceneContext.Instance.InjectDependenciesTo(this);
    }

    protected override void OnEnabled()
    {
        field.Clear();
        var (middle, radius) = (Transform.Position, Transform.Scale.X / 2);
        var count = (int)(radius * MathF.Tau / StakeDistance);
        for (var i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / count);
            if (terrainManager.TryGetPointOnTerrain(middle + new Vector3(sine, 0, cosine) * radius, out var ground))
                field.Add(new(ground, yaw: i * 40));
        }
    }
}
