namespace Drelan.Rooms;

/// <summary>
/// One room: who is in it, and in which order all of them hear of things. See <see cref="RoomTraffic"/> for what they send.
/// </summary>
internal sealed class ServerRoom(string name, string creator, int maxPlayers, double placeSeconds, RoomsLimits limits, ServerMemory memory)
{
    private readonly List<Place> places = [];
    private readonly WireWriter wire = new(1024);
    private int lastActor;

    public string Name { get; } = name;

    /// <summary>The user who made it, and who alone may put a new room in its place.</summary>
    public string Creator { get; } = creator;

    /// <summary>Lowest actor number first; a new array with every change.</summary>
    public Member[] Members { get; private set; } = [];

    public Member? Master => Members.Length > 0 ? Members[0] : null;

    public ServerTable Properties { get; } = new();

    public RoomLog Log { get; } = new();

    public bool IsOpen { get; set; } = true;

    public string Scene { get; set; } = "";

    public bool IsFull => Members.Length + places.Count >= maxPlayers;

    /// <summary>What everybody who joins is sent, but for the players' own properties.</summary>
    public long Bytes => Properties.Bytes + Log.Bytes;

    /// <summary>What guests fill is a quarter at most, so that the host can always go on.</summary>
    public bool HasSpaceFor(Member sender, long bytes)
    {
        if (memory.IsFull && bytes > 0)
            return false;
        var (kept, entries) = (Bytes, Properties.Count + Log.Count);
        foreach (var member in Members)
            (kept, entries) = (kept + member.Properties.Bytes, entries + member.Properties.Count);
        if (kept + bytes > limits.RoomBytes || entries >= limits.RoomEntries)
            return false;
        if (sender == Master)
            return true;
        var ofHost = Properties.Of(Master!.Actor) + Properties.Of(0) + Log.Of(Master.Actor) + Log.Of(0);
        return kept - ofHost.Bytes - Master.Properties.Bytes + bytes <= limits.RoomBytes / 4
            && entries - ofHost.Entries - Master.Properties.Count < limits.RoomEntries / 4;
    }

    public Member? Find(int actor) => Array.Find(Members, member => member.Actor == actor);

    public Member? FindUser(string userId) => Array.Find(Members, member => member.Session.UserId == userId);

    /// <summary>Ends the place of a player who comes back, and with it what depended on it.</summary>
    public void FreePlace(string userId) => FreePlaces(place => place.UserId == userId);

    public void FreeOverduePlaces(double now) => FreePlaces(place => place.Until <= now);

    public void Add(Session session)
    {
        var member = new Member(session, ++lastActor);
        session.Room = this;
        session.Actor = member.Actor;
        Members = [.. Members, member];
        WriteJoined(member);
        Send(member);
        wire.Clear().Byte((byte)ToClient.PlayerIn);
        WritePlayer(member);
        SendToOthers(member);
    }

    /// <summary>Takes a player out; his objects go at once, his place is kept for a while.</summary>
    public void Remove(Session session, double now)
    {
        if (Find(session.Actor) is not { } member)
            return;
        var wasMaster = member == Master;
        Members = Array.FindAll(Members, other => other != member);
        session.Room = null;
        foreach (var left in Log.Objects.Where(made => made.Owner == member.Actor).ToArray())
            Despawn(left.Id);
        if (placeSeconds > 0)
            places.Add(new(session.UserId, member.Actor, now + placeSeconds));
        else
            Log.RemoveEventsOf(member.Actor);
        Begin(ToClient.PlayerOut).Int(member.Actor);
        wire.Bool(placeSeconds > 0);
        SendToAll();
        if (!wasMaster || Master is not { } master)
            return;
        Begin(ToClient.Master).Int(master.Actor);
        SendToAll();
    }

    public void Despawn(long objectId)
    {
        if (!Log.Remove(objectId))
            return;
        Begin(ToClient.Despawn).Long(objectId);
        SendToAll();
    }

    /// <summary>The one writer of the room, emptied and with its first byte.</summary>
    public WireWriter Begin(ToClient kind)
    {
        wire.Clear().Byte((byte)kind);
        return wire;
    }

    public void Send(Member member, bool reliable = true) => member.Session.Peer.Send(Travelling(), reliable);

    public void SendToAll(bool reliable = true) => SendToOthers(null, reliable);

    public void SendToOthers(Member? sender, bool reliable = true)
    {
        if (Members.Length == 0)
            return;
        var message = Travelling();
        foreach (var member in Members)
            if (member != sender)
                member.Session.Peer.Send(message, reliable);
    }

    private ReadOnlySpan<byte> Travelling() => wire.Length < limits.PackAbove ? wire.Written : Packing.Pack(wire.Written);

    private void FreePlaces(Predicate<Place> free) => places.RemoveAll(place =>
    {
        if (!free(place))
            return false;
        Log.RemoveEventsOf(place.Actor);
        return true;
    });

    private void WriteJoined(Member member)
    {
        Begin(ToClient.Joined).Int(member.Actor);
        wire.Text(Name);
        wire.Count(maxPlayers);
        wire.Bool(IsOpen);
        wire.Text(Scene);
        Properties.Write(wire);
        wire.Count(Members.Length);
        foreach (var other in Members)
            WritePlayer(other);
        Log.Write(wire);
    }

    private void WritePlayer(Member member)
    {
        wire.Int(member.Actor);
        wire.Text(member.Session.UserId);
        wire.Text(member.Session.Nickname);
        member.Properties.Write(wire);
    }
}
