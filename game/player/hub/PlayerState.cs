using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The local player's state that is saved between sessions.</summary>
public sealed class PlayerState
{
    public Vector3 Position;

    /// <summary>Positions of the beds that the player has used, by the id of their building. The last used one is at the end.</summary>
    public OrderedDictionary<string, Vector3> UsedBedsHistory = [];

    public Quaternion Rotation = Quaternion.Identity;
    public float HealthPercent = 1;

    /// <summary>Whether the player is dead and has left his tomb.</summary>
    public bool IsSpirit;

    public float StaminaPercent = 1;
    public CustomizationState CustomizationState = new();

    /// <summary>Whether no position has been saved yet.</summary>
    public bool IsFreshState => Position == Vector3.Zero && Rotation == Quaternion.Identity;
}
