using System.Numerics;

namespace Drelan.Kesh.Mission.Buildings;

/// <summary>A bed, as the sleep manager uses it.</summary>
public interface IBed
{
    /// <summary>Id of the bed as a building.</summary>
    string Guid { get; }

    int CurrComfortLevel { get; }

    /// <summary>Whether this is the second of the two bed models, which has a sleeping pose of its own.</summary>
    bool IsT2 { get; }

    /// <summary>Where the sleeper lies.</summary>
    (Vector3 Position, Quaternion Rotation) SleepPivot { get; }

    void FreeBed();
}
