using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What is shared and saved of a placed building.</summary>
public struct BuildingState
{
    public string guid;

    /// <summary>Tag of its kind.</summary>
    public string buildingName;

    public Vector3 position;
    public Quaternion rotation;

    /// <summary>It stood on the ground when it was placed.</summary>
    public bool grounded;

    public bool moved;
    public int level;
}

/// <summary>A placed building.</summary>
public sealed class BuildingInstance
{
    public BuildingState state;
}
