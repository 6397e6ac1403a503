namespace Drelan.Kesh.Mission.NPC;

/// <summary>A character that all players of a room share.</summary>
public sealed class NPCController : Component
{
    /// <summary>Tag of his kind.</summary>
    public string NPCType { get; set; } = "";

    /// <summary>His id in the room.</summary>
    public int Guid { get; set; }

    /// <summary>Index of the stage of his life.</summary>
    public int CurrentState { get; set; }

    public string? WorkplaceGuid { get; private set; }

    /// <summary>Seconds until what he offers can be had again.</summary>
    public float ActionCD { get; private set; }

    public bool IsAtWork { get; private set; }

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;
}
