using System.Numerics;

namespace Drelan.Kesh.Mission.Buildings;

/// <summary>What sleeping asks of a bed.</summary>
public interface IBed
{
    /// <summary>Id of the bed as a building.</summary>
    string Guid { get; }

    int CurrComfortLevel { get; }

    /// <summary>The second of the two models, with a sleeper's pose of its own.</summary>
    bool IsT2 { get; }

    /// <summary>Where the sleeper lies.</summary>
    (Vector3 Position, Quaternion Rotation) SleepPivot { get; }

    void FreeBed();
}
