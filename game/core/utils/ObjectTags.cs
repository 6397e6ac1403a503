namespace Drelan.Kesh.Common;

/// <summary>The tags by which physics and triggers recognise the objects of a scene.</summary>
public static class ObjectTags
{
    /// <summary>The avatars of all players.</summary>
    public const string Player = "Player";

    public const string Terrain = "Terrain";

    /// <summary>The firm parts of buildings, also of their previews.</summary>
    public const string Building = "Building";

    /// <summary>Scenery that can't overlap with buildings.</summary>
    public const string Scenery = "Static";
}
