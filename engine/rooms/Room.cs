namespace Drelan.Engine;

/// <summary>The room this player is in.</summary>
public sealed class Room
{
    internal Room(string name, PropertyTable properties) => (Name, Properties) = (name, properties);

    public string Name { get; }

    /// <summary>Shared by all players and kept by the server. Always up to date.</summary>
    public PropertyTable Properties { get; }

    /// <summary>Whether new players can come in.</summary>
    public bool IsOpen { get; internal set; } = true;

    public int MaxPlayers { get; internal set; }
}
