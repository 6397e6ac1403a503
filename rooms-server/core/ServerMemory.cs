namespace Drelan.Rooms;

/// <summary>What all rooms together have taken of the server, as of its last tick.</summary>
internal sealed class ServerMemory
{
    public bool IsFull { get; set; }
}
