namespace Drelan.Engine;

/// <summary>The room this player is in.</summary>
public sealed class Room
{
    internal Room(string name, PropertyTable properties) => (Name, Properties) = (name, properties);

    public string Name { get; }

    /// <summary>The table that all players of the room share. The server keeps it; this copy is always up to date.</summary>
    public PropertyTable Properties { get; }

    /// <summary>Whether new players can join.</summary>
    public bool IsOpen { get; internal set; } = true;

    public int MaxPlayers { get; internal set; }

    /// <summary>
    /// Whether the server had no space for something that this player shares as the host. It stays in his own game, but the others don't
    /// see it.
    /// </summary>
    public bool IsIncomplete { get; internal set; }
}
