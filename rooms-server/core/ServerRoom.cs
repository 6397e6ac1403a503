namespace Drelan.Rooms;

/// <summary>
/// One room: who is in it, and in which order all of them hear of things. See <see cref="RoomTraffic"/> for what they send.
/// </summary>
internal sealed class ServerRoom(
    string name, string creator, int maxPlayers, double placeSeconds, RoomsLimits limits, ServerMemory memory, Func<double> now)
{
    /// <summary>Guests write little here by themselves: marks, and the map they have seen.</summary>
    private readonly GuestLines lines = new(atOnce: 3000);
    private readonly List<Place> places = [];
    private WireWriter wire = new();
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

    /// <summary>How the keys of the table begin that are the host's alone.</summary>
    public List<string> HostKeys { get; } = [];

    public string Scene { get; set; } = "";

    public bool IsFull => Members.Length + places.Count >= maxPlayers;

    /// <summary>What everybody who joins is sent, but for the players' own properties.</summary>
    public long Bytes => Properties.Bytes + Log.Bytes;

    /// <summary>
    /// What guests fill is a quarter at most, so that the host can always go on. Of that, each can take twice as much as he leaves free,
    /// so that one who comes later can, too.
    /// </summary>
    /// <param name="bytes">How much is added; 0 when things are only taken away.</param>
    public bool HasSpaceFor(Member sender, long bytes)
    {
        if (bytes == 0)
            return true;
        if (memory.IsFull)
            return false;
        var (kept, entries) = (Bytes, Properties.Count + Log.Count);
        foreach (var member in Members)
            (kept, entries) = (kept + member.Properties.Bytes, entries + member.Properties.Count);
        if (kept + bytes > limits.RoomBytes || entries >= limits.RoomEntries)
            return false;
        if (sender == Master)
            return true;
        var ofHost = FilledBy(Master!) + Properties.Of(0) + Log.Of(0);
        var (freeBytes, freeEntries) = (limits.RoomBytes / 4 - (kept - ofHost.Bytes), limits.RoomEntries / 4 - (entries - ofHost.Entries));
        var own = FilledBy(sender);
        return own.Bytes + bytes <= 2 * (freeBytes - bytes) && own.Entries < 2 * freeEntries;
    }

    /// <summary>Whether a guest may add that to what stays here when he goes.</summary>
    public bool MayLeave(Member sender, int records, long bytes) => sender == Master || sender.Line.MayAdd(records, now(), bytes);

    public bool IsFreeFor(string key, Member guest) =>
        Properties.IsFreeFor(key, guest.Actor) && !HostKeys.Exists(start => key.StartsWith(start, StringComparison.Ordinal));

    public Member? Find(int actor) => Array.Find(Members, member => member.Actor == actor);

    public Member? FindUser(string userId) => Array.Find(Members, member => member.Session.UserId == userId);

    /// <summary>Ends the place of a player who comes back, and with it what depended on it.</summary>
    public void FreePlace(string userId) => FreePlaces(place => place.UserId == userId);

    public void FreeOverduePlaces() => FreePlaces(place => place.Until <= now());

    public void Add(Session session)
    {
        var member = new Member(session, ++lastActor, lines.Take(now()));
        session.Room = this;
        session.Actor = member.Actor;
        Members = [.. Members, member];
        // It can be megabytes: nobody else has to wait until they are written.
        var joined = Joined(member);
        var message = new Lazy<byte[]>(() =>
        {
            var large = new WireWriter();
            joined(large);
            return Travelling(large).ToArray();
        });
        if (Bytes < Packing.Large)
            session.Peer.Send(message.Value, reliable: true);
        else
            session.Peer.SendLarge(message);
        Begin(ToClient.PlayerIn);
        Player(member)(wire);
        SendToOthers(member);
    }

    /// <summary>Takes a player out; his objects go at once, his place is kept for a while.</summary>
    public void Remove(Session session)
    {
        if (Find(session.Actor) is not { } member)
            return;
        var wasMaster = member == Master;
        Members = Array.FindAll(Members, other => other != member);
        session.Room = null;
        lines.Leave(member.Line);
        foreach (var left in Log.Objects.Where(made => made.Owner == member.Actor).ToArray())
            Despawn(left.Id);
        if (placeSeconds > 0)
            places.Add(new(session.UserId, member.Actor, now() + placeSeconds));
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
        // A large one may still be on its way, and its buffer is not worth keeping.
        if (wire.Length >= Packing.Large)
            wire = new();
        wire.Clear().Byte((byte)kind);
        return wire;
    }

    public void Send(Member member, bool reliable = true)
    {
        if (wire.Length < Packing.Large)
            member.Session.Peer.Send(Travelling(wire), reliable);
        else
            member.Session.Peer.SendLarge(TravellingLater());
    }

    public void SendToAll(bool reliable = true) => SendToOthers(null, reliable);

    public void SendToOthers(Member? sender, bool reliable = true)
    {
        if (Members.Length == 0)
            return;
        var large = wire.Length < Packing.Large ? null : TravellingLater();
        var message = large is null ? Travelling(wire) : default;
        foreach (var member in Members)
            if (member == sender)
                continue;
            else if (large is null)
                member.Session.Peer.Send(message, reliable);
            else
                member.Session.Peer.SendLarge(large);
    }

    private Share FilledBy(Member member) =>
        Properties.Of(member.Actor) + Log.Of(member.Actor) + new Share(member.Properties.Bytes, member.Properties.Count);

    private ReadOnlySpan<byte> Travelling(WireWriter message) =>
        message.Length < limits.PackAbove ? message.Written : Packing.Pack(message.Written);

    private Lazy<byte[]> TravellingLater()
    {
        var message = wire;
        return new(() => Travelling(message).ToArray());
    }

    private void FreePlaces(Predicate<Place> free) => places.RemoveAll(place =>
    {
        if (!free(place))
            return false;
        Log.RemoveEventsOf(place.Actor);
        return true;
    });

    /// <summary>All that who joins has to know. It holds on to what there is now, and can be written later.</summary>
    private Action<WireWriter> Joined(Member member)
    {
        var (isOpen, scene, properties, log) = (IsOpen, Scene, Properties.Capture(), Log.Capture());
        var players = Array.ConvertAll(Members, Player);
        return wire =>
        {
            wire.Byte((byte)ToClient.Joined);
            wire.Int(member.Actor);
            wire.Text(Name);
            wire.Count(maxPlayers);
            wire.Bool(isOpen);
            wire.Text(scene);
            properties(wire);
            wire.Count(players.Length);
            foreach (var player in players)
                player(wire);
            log(wire);
        };
    }

    private static Action<WireWriter> Player(Member member)
    {
        var (session, nickname, properties) = (member.Session, member.Session.Nickname, member.Properties.Capture());
        return wire =>
        {
            wire.Int(member.Actor);
            wire.Text(session.UserId);
            wire.Text(nickname);
            properties(wire);
        };
    }
}
