using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.IndirectDraw;

namespace Drelan.Kesh.Content.Story;

/// <summary>Keeps grass from growing through something that lies on the ground.</summary>
public sealed class GrasslessGround : Component
{
    /// <summary>Middles of the circles without grass, relative to the object.</summary>
    public IReadOnlyList<Vector3> Places { get; set; } = [];

    /// <summary>Radius of each circle, in metres.</summary>
    public float Radius { get; set; }

    protected override void OnStart()
    {
        var grass = SceneContext.Instance.GetBean<IGPUDrawer>();
        foreach (var place in Places)
            grass.AddRemover(new(Transform.ToWorld(place), Radius));
    }
}
