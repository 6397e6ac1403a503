using System.Numerics;
using Drelan.Kesh.Mission.Building;

/// <summary>The area of the boundary post: the village.</summary>
public sealed class BoundaryPostTrigger : Component
{
    /// <summary>Tags of its levels.</summary>
    public IReadOnlyList<string> UpgradeLevels { get; set; } = [];

    /// <summary>Counts from 0.</summary>
    public int CurrentLevel { get; private set; }

    /// <summary>The post itself.</summary>
    public AnchoredBuilding? AnchoredBuilding { get; private set; }

    /// <summary>Metres around it that belong to the village.</summary>
    public float Radius => Transform.Scale.X / 2;

    /// <summary>The one rule of what is in the village.</summary>
    public bool ContainsPoint(Vector3 point) => Maths.Flat(point - Transform.Position).Length() <= Radius;

    protected override void OnCreated() => AnchoredBuilding = SceneObject.GetAbove<AnchoredBuilding>();
}
