using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>What is kept of the local player from one game to the next.</summary>
public sealed class PlayerState
{
    public Vector3 Position;

    /// <summary>Beds by the id of their building, the last one slept in at the end.</summary>
    public OrderedDictionary<string, Vector3> UsedBedsHistory = [];

    public Quaternion Rotation = Quaternion.Identity;
    public float HealthPercent = 1;
    public float StaminaPercent = 1;
    public CustomizationState CustomizationState = new();

    /// <summary>The player has never stood anywhere.</summary>
    public bool IsFreshState => Position == Vector3.Zero && Rotation == Quaternion.Identity;
}
