namespace Drelan.Rooms;

/// <summary>
/// Lets games meet in rooms, which have a region and a name. Uses no sockets: the owner passes in what arrives, never from two threads at
/// once, and calls <see cref="Tick"/> once a second. The values that players send are passed on without being decoded.
/// </summary>
/// <param name="now">A clock in seconds that never goes back; all players share it.</param>
public sealed class RoomsServer(Func<double> now, RoomsLimits? limits = null)
{
    /// <summary>Largest size in bytes of a message from a game that has not said yet who the player is.</summary>
    private const int LongestHello = 1000;

    private readonly RoomsLimits limits = limits ?? new();
    private readonly Dictionary<(string Region, string Name), ServerRoom> rooms = [];
    private readonly HashSet<Session> sessions = [];
    private readonly Dictionary<string, AddressLimits> addresses = [];
    private readonly ServerMemory memory = new();
    private readonly WireWriter wire = new();

    /// <summary>Limits the reported problems to one a second on average. More would help nobody, and could fill the disk.</summary>
    private RateLimiter complaints = new(perSecond: 1, burst: 60, now());

    public int Players => sessions.Count;

    public int Rooms => rooms.Count;

    /// <summary>How many messages have arrived so far.</summary>
    public long Messages { get; private set; }

    /// <summary>
    /// Called when something went wrong with a player, with a text for whoever runs the server. If there are too many problems, some are
    /// left out.
    /// </summary>
    public event Action<string>? Complained;

    /// <summary>Adds a game that has connected. Returns null if there are too many on the server or at the same network address.</summary>
    public Session? Connect(IPeer peer)
    {
        if (Players >= limits.Sessions)
            return null;
        AddressLimits? addressLimits = null;
        if (peer.Address.Length > 0)
        {
            if (!addresses.TryGetValue(peer.Address, out addressLimits))
                addresses.Add(peer.Address, addressLimits = new(limits, now()));
            if (addressLimits.Sessions >= limits.SessionsPerAddress)
                return null;
            addressLimits.Sessions++;
        }
        var session = new Session(peer, addressLimits, limits, now());
        sessions.Add(session);
        return session;
    }

    /// <summary>Removes a game that has left, or disconnects one.</summary>
    /// <param name="reason">Why the server disconnects the game; empty if the game has left by itself.</param>
    public void Disconnect(Session session, string reason = "")
    {
        if (session.Ended)
            return;
        session.Ended = true;
        sessions.Remove(session);
        if (addresses.TryGetValue(session.Peer.Address, out var addressLimits))
            addressLimits.Sessions--;
        Leave(session);
        session.Peer.Close(reason);
    }

    /// <summary>Handles one message. If something is wrong with it, only its sender is affected.</summary>
    public void Receive(Session session, ArraySegment<byte> message)
    {
        if (MayReceive(session, message))
            Handle(session, message);
    }

    /// <summary>
    /// Whether the message may be unpacked and passed to <see cref="Handle(Session, ArraySegment{byte})"/>. Disconnects a player who sends
    /// too much.
    /// </summary>
    public bool MayReceive(Session session, ArraySegment<byte> message)
    {
        if (session.Ended)
            return false;
        Messages++;
        var length = Packing.UnpackedLength(message);
        if (length >= 1 && (session.Greeted || length <= LongestHello) && session.MaySend(length, now()))
            return true;
        Complain(session, "sends too much");
        Disconnect(session, "Too many messages.");
        return false;
    }

    /// <summary>Unpacks and handles a message that <see cref="MayReceive"/> has allowed.</summary>
    public void Handle(Session session, ArraySegment<byte> message)
    {
        if (session.Ended)
            return;
        try
        {
            message = Packing.Unpack(message);
            var wire = new WireReader(message);
            Handle(session, (ToServer)wire.Byte(), ref wire);
        }
        catch (WireException exception)
        {
            Complain(session, $"sent an invalid message: {exception.Message}");
            Tell(session, ToClient.Error, exception.Message);
        }
        catch (Exception exception)
        {
            // A fault of the server must not affect the other rooms: disconnect only this player.
            Complain(session, $"was disconnected by an error in the server: {exception}");
            Disconnect(session, "The server has a fault.");
        }
    }

    /// <summary>
    /// Disconnects games that are silent or too slow, and gives up reserved places whose time is over. Call this once a second.
    /// </summary>
    public void Tick()
    {
        foreach (var session in sessions.ToArray())
            if (!session.Greeted && now() - session.Since > limits.HelloSeconds)
                Disconnect(session, "The game has not said who the player is.");
            else if (session.Peer.Waiting > limits.PacketsWaiting)
                Disconnect(session, "The line is too slow.");
        // Forget an address only when its allowance has refilled. Otherwise, coming back would allow more than staying.
        foreach (var (address, addressLimits) in addresses)
            if (addressLimits.Sessions == 0 && addressLimits.IsRested(now()))
                addresses.Remove(address);
        memory.IsFull = rooms.Values.Sum(room => room.Bytes) > limits.TotalBytes;
        foreach (var room in rooms.Values)
            room.FreeOverduePlaces();
    }

    private void Handle(Session session, ToServer kind, ref WireReader message)
    {
        if (kind == ToServer.Ping)
            Pong(session, message.Double());
        else if (!session.Greeted)
            Greet(session, kind, ref message);
        else if (session.Room is not null && kind == ToServer.Leave)
            Leave(session);
        else if (session.Room is { } room)
            RoomTraffic.Handle(room, session, kind, ref message, limits);
        else if (kind == ToServer.Create)
            Create(session, ref message);
        else if (kind == ToServer.Join)
            Join(session, message.Text(limits.NameBytes));
        else if (kind == ToServer.Nickname)
            session.Nickname = message.Text(limits.NameBytes);
        // Other messages come from a player who has just left his room: ignore them.
    }

    private void Greet(Session session, ToServer kind, ref WireReader message)
    {
        if (kind != ToServer.Hello || message.Byte() != Protocol.Version)
        {
            Disconnect(session, "This server speaks another version.");
            return;
        }
        session.Greet(message.Text(limits.NameBytes), message.Block(64), message.Text(limits.NameBytes));
        wire.Clear().Byte((byte)ToClient.Welcome);
        wire.Double(now());
        wire.Text(session.UserId);
        session.Peer.Send(wire.Written, reliable: true);
    }

    private void Create(Session session, ref WireReader message)
    {
        var name = message.Text(limits.NameBytes);
        var maxPlayers = message.Count();
        var placeSeconds = message.Int() / 1000.0;
        var key = (session.Region, name);
        if (rooms.TryGetValue(key, out var old) && !Replace(old, session))
        {
            Fail(session, ToClient.CreateFailed, ErrorCodes.RoomExists, "A room of that name exists.");
            return;
        }
        maxPlayers = Math.Clamp(maxPlayers, 1, limits.PlayersPerRoom);
        var room = new ServerRoom(name, session.UserId, maxPlayers, Math.Clamp(placeSeconds, 0, 60), limits, memory, now);
        for (var left = message.Items(2); left > 0; left--)
            room.Properties.Set(message.Text(limits.NameBytes), message.BlockOrNone(limits.ValueBytes), writer: 0);
        room.IsOpen = message.Left == 0 || message.Bool();
        for (var left = message.Left == 0 ? 0 : message.Count(most: 100); left > 0; left--)
            room.HostKeys.Add(message.Text(limits.NameBytes));
        rooms[key] = room;
        room.Add(session);
    }

    /// <summary>
    /// Whether the user may replace this room by a new one, as only its creator may. His game may have crashed without the server noticing,
    /// so his old connection is closed.
    /// </summary>
    private bool Replace(ServerRoom old, Session session)
    {
        if (old.Creator != session.UserId)
            return false;
        // Give a reason. Without one, the other game would reconnect, and two machines with the same saves would take the world from each
        // other forever.
        if (old.FindUser(session.UserId) is { } stale)
            Disconnect(stale.Session, "This world was opened elsewhere.");
        return true;
    }

    private void Join(Session session, string name)
    {
        // A host never joins his own room, but opens it again. This is a friend with a copy of his saves, who must not throw him out.
        if (!rooms.TryGetValue((session.Region, name), out var room) || room.Creator == session.UserId)
        {
            Fail(session, ToClient.JoinFailed, ErrorCodes.NoSuchRoom, "There is no such room.");
            return;
        }
        if (room.FindUser(session.UserId) is { } stale)
            Disconnect(stale.Session, ErrorCodes.JoinedElsewhere);
        room.FreePlace(session.UserId);
        if (!room.IsOpen)
            Fail(session, ToClient.JoinFailed, ErrorCodes.RoomClosed, "The room is closed.");
        else if (room.IsFull)
            Fail(session, ToClient.JoinFailed, ErrorCodes.RoomFull, room.KeepsPlaces ? ErrorCodes.PlaceKept : "The room is full.");
        else if (room.FindUser(room.Creator) is null)
            Fail(session, ToClient.JoinFailed, ErrorCodes.NoSuchRoom, "There is no such room.");
        else if (!session.MaySend(Math.Min(room.Bytes, limits.BytesPerSecond), now()))
            Disconnect(session, "Too many messages.");
        else
            room.Add(session);
    }

    /// <summary>Takes a player out of his room. An empty room ends at once, so that its name is free again.</summary>
    private void Leave(Session session)
    {
        if (session.Room is not { } room)
            return;
        room.Remove(session);
        var key = (session.Region, room.Name);
        if (room.Members.Length == 0 && rooms.GetValueOrDefault(key) == room)
            rooms.Remove(key);
    }

    private void Pong(Session session, double sent)
    {
        wire.Clear().Byte((byte)ToClient.Pong);
        wire.Double(sent);
        wire.Double(now());
        session.Peer.Send(wire.Written, reliable: true);
    }

    private void Fail(Session session, ToClient answer, short code, string text)
    {
        wire.Clear().Byte((byte)answer);
        wire.Short(code);
        wire.Text(text);
        session.Peer.Send(wire.Written, reliable: true);
    }

    private void Tell(Session session, ToClient kind, string text)
    {
        wire.Clear().Byte((byte)kind);
        wire.Text(text);
        session.Peer.Send(wire.Written, reliable: true);
    }

    private void Complain(Session session, string text)
    {
        if (complaints.Take(1, now()))
            Complained?.Invoke($"{session.UserId} {text}");
    }
}
