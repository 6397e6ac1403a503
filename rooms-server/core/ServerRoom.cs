namespace Drelan.Rooms;

/// <summary>
/// A room on the server: its members, its table, and the messages that all members get in the same order. <see cref="RoomTraffic"/> handles
/// what the members send.
/// </summary>
internal sealed class ServerRoom(
    string name, string creator, int maxPlayers, double placeSeconds, RoomsLimits limits, ServerMemory memory, Func<double> now)
{
    /// <summary>Size in bytes of the largest figure for which a full room has space.</summary>
    private const int LargestFigure = 1000;

    /// <summary>
    /// Limits what guests add to the room by themselves. They need little: map marks, and the parts of the map that they have seen.
    /// </summary>
    private readonly GuestQuotas quotas = new(atOnce: 3000);
    private readonly List<Place> places = [];
    private WireWriter wire = new();
    private int lastActor;

    public string Name { get; } = name;

    /// <summary>Id of the user who created the room. Only he can replace it by a new one.</summary>
    public string Creator { get; } = creator;

    /// <summary>Sorted by actor number, lowest first. Each change makes a new array.</summary>
    public Member[] Members { get; private set; } = [];

    public Member? Master => Members.Length > 0 ? Members[0] : null;

    public ServerTable Properties { get; } = new();

    public RoomLog Log { get; } = new();

    public bool IsOpen { get; set; } = true;

    /// <summary>Prefixes of those keys in the room's table that only the host can write.</summary>
    public List<string> HostKeys { get; } = [];

    public string Scene { get; set; } = "";

    public bool IsFull => Members.Length + places.Count >= maxPlayers;

    /// <summary>Whether places are kept for players who have left. They are free after some seconds, unless these players return.</summary>
    public bool KeepsPlaces => places.Count > 0;

    /// <summary>Size in bytes of what each joining player is sent, apart from the players' own tables.</summary>
    public long Bytes => Properties.Bytes + Log.Bytes;

    /// <summary>
    /// Whether a player may add that much to the room. Guests together can fill a quarter of it, so that the host can always go on. Each
    /// guest can use twice as much as he leaves free, so that guests who come later get a share too.
    /// </summary>
    /// <param name="bytes">How much is added; 0 if something is only removed, which is always allowed.</param>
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

    /// <summary>
    /// Whether a player may add this object to the room. There is always space for his figure, which is the first object that he makes:
    /// without it, he could neither play nor be seen.
    /// </summary>
    public bool HasSpaceFor(Member sender, ServerObject made) => HasSpaceFor(sender, made.Making.Length)
        || (made.Owner == sender.Actor && made.Making.Length <= LargestFigure
            && !Log.Objects.Any(other => Protocol.ActorOf(other.Id) == sender.Actor));

    /// <summary>
    /// Whether a player may add this to what stays in the room after he has left. For guests, this uses up their allowance.
    /// </summary>
    public bool MayAddForGood(Member sender, int records, long bytes) => sender == Master || sender.Quota.MayAdd(records, now(), bytes);

    public bool IsFreeFor(string key, Member guest) =>
        Properties.IsFreeFor(key, guest.Actor) && !HostKeys.Exists(start => key.StartsWith(start, StringComparison.Ordinal));

    public Member? Find(int actor) => Array.Find(Members, member => member.Actor == actor);

    public Member? FindUser(string userId) => Array.Find(Members, member => member.Session.UserId == userId);

    /// <summary>Gives up the place that is reserved for a returning player, and the events that were kept with it.</summary>
    public void FreePlace(string userId) => FreePlaces(place => place.UserId == userId);

    public void FreeOverduePlaces() => FreePlaces(place => place.Until <= now());

    public void Add(Session session)
    {
        var member = new Member(session, ++lastActor, quotas.Take(now()));
        session.Room = this;
        session.Actor = member.Actor;
        Members = [.. Members, member];
        // The message can be megabytes large. If so, it is written later, so that nobody else has to wait.
        var joined = Joined(member);
        var message = new Lazy<byte[]>(() =>
        {
            var large = new WireWriter();
            joined(large);
            return PackIfLarge(large).ToArray();
        });
        if (Bytes < Packing.Large)
            session.Peer.Send(message.Value, reliable: true);
        else
            session.Peer.SendLarge(message);
        Begin(ToClient.PlayerIn);
        Player(member)(wire);
        SendToOthers(member);
    }

    /// <summary>Takes a player out of the room. His objects are removed at once; his place stays reserved for a while.</summary>
    public void Remove(Session session)
    {
        if (Find(session.Actor) is not { } member)
            return;
        var wasMaster = member == Master;
        Members = Array.FindAll(Members, other => other != member);
        session.Room = null;
        quotas.Leave(member.Quota);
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

    /// <summary>Clears the room's only writer and starts a new message in it. The Send methods send what the writer holds.</summary>
    public WireWriter Begin(ToClient kind)
    {
        // A large message may not have been sent yet, and its buffer is not worth keeping: start with a new writer.
        if (wire.Length >= Packing.Large)
            wire = new();
        wire.Clear().Byte((byte)kind);
        return wire;
    }

    public void Send(Member member, bool reliable = true)
    {
        if (wire.Length < Packing.Large)
            member.Session.Peer.Send(PackIfLarge(wire), reliable);
        else
            member.Session.Peer.SendLarge(PackLater());
    }

    public void SendToAll(bool reliable = true) => SendToOthers(null, reliable);

    public void SendToOthers(Member? sender, bool reliable = true)
    {
        if (Members.Length == 0)
            return;
        var large = wire.Length < Packing.Large ? null : PackLater();
        var message = large is null ? PackIfLarge(wire) : default;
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

    private ReadOnlySpan<byte> PackIfLarge(WireWriter message) =>
        message.Length < limits.PackAbove ? message.Written : Packing.Pack(message.Written);

    private Lazy<byte[]> PackLater()
    {
        var message = wire;
        return new(() => PackIfLarge(message).ToArray());
    }

    private void FreePlaces(Predicate<Place> free) => places.RemoveAll(place =>
    {
        if (!free(place))
            return false;
        Log.RemoveEventsOf(place.Actor);
        return true;
    });

    /// <summary>
    /// Takes a snapshot of everything that a joining player has to know. The returned action writes it, at any time and on any thread.
    /// </summary>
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
