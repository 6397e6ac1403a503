namespace Drelan.Rooms;

/// <summary>What the server knows about a networked object.</summary>
/// <param name="owner">Actor number; 0 if the object belongs to the room.</param>
/// <param name="making">The template, position, rotation and creation data, encoded as the creator sent them.</param>
internal sealed class ServerObject(long id, int owner, byte[] making)
{
    public long Id { get; } = id;

    public int Owner { get; set; } = owner;

    public byte[] Making { get; } = making;
}
