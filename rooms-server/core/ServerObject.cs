namespace Drelan.Rooms;

/// <summary>What the server knows of a networked object.</summary>
/// <param name="owner">Actor number; 0 for what belongs to the room.</param>
/// <param name="making">Template, pose and creation data, as its maker sent them.</param>
internal sealed class ServerObject(long id, int owner, byte[] making)
{
    public long Id { get; } = id;

    public int Owner { get; set; } = owner;

    public byte[] Making { get; } = making;
}
