namespace Drelan.Rooms;

/// <summary>Whether all rooms together have reached <see cref="RoomsLimits.TotalBytes"/>, as of the server's last tick.</summary>
internal sealed class ServerMemory
{
    public bool IsFull { get; set; }
}
