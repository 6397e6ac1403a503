namespace Drelan.Rooms;

/// <summary>
/// Handles what players in a room ask for: checks that they may do it, and passes it on to the others, in the same order for all.
/// </summary>
internal static class RoomTraffic
{
    public static void Handle(ServerRoom room, Session session, ToServer kind, ref WireReader message, RoomsLimits limits)
    {
        if (room.Find(session.Actor) is not { } sender)
            return;
        switch (kind)
        {
            case ToServer.Stream: ForwardState(room, sender, ref message, reliable: false); break;
            case ToServer.FullStream: ForwardState(room, sender, ref message, reliable: true); break;
            case ToServer.SetProperties: SetProperties(room, sender, ref message, limits); break;
            case ToServer.Event: HandOnEvent(room, sender, ref message); break;
            case ToServer.Call: ForwardCall(room, sender, ref message); break;
            case ToServer.Spawn: Spawn(room, sender, ref message, limits); break;
            case ToServer.Despawn: Despawn(room, sender, message.Long()); break;
            case ToServer.GiveOwner: GiveOwner(room, sender, message.Long(), message.Int()); break;
            case ToServer.Nickname: Rename(room, sender, message.Text(limits.NameBytes)); break;
            case ToServer.SetOpen: SetOpen(room, sender, message.Bool()); break;
            case ToServer.Scene: SetScene(room, sender, message.Text(limits.NameBytes)); break;
            default: throw new WireException($"The message type {kind} is not allowed inside a room.");
        }
    }

    private static bool IsMaster(ServerRoom room, Member sender) => room.Master == sender;

    private static Standing StandingOf(ServerRoom room, Member sender, int owner)
    {
        var master = IsMaster(room, sender);
        return (master ? Standing.Master : 0) | ((owner == 0 ? master : owner == sender.Actor) ? Standing.Controller : 0);
    }

    /// <summary>
    /// The actor number of the object's owner, 0 if it belongs to the room or is part of the scene; null if the object is gone.
    /// </summary>
    private static int? OwnerOf(ServerRoom room, long id) =>
        room.Log.Find(id, out var known) ? known.Owner : id is > 0 and < Protocol.FirstSpawned ? 0 : null;

    private static void ForwardState(ServerRoom room, Member sender, ref WireReader message, bool reliable)
    {
        var id = message.Long();
        if (OwnerOf(room, id) is not { } owner || !StandingOf(room, sender, owner).HasFlag(Standing.Controller) || room.Members.Length < 2)
            return;
        var wire = room.Begin(ToClient.Stream);
        wire.Long(id);
        wire.Int(sender.Actor);
        wire.Raw(message.Rest);
        room.SendToOthers(sender, reliable);
    }

    private static void SetProperties(ServerRoom room, Member sender, ref WireReader message, RoomsLimits limits)
    {
        var actor = message.Int();
        var write = message.Int();
        var safe = message.Bool();
        var count = message.Items(2);
        var entries = new (string Key, byte[]? Value)[count];
        var table = actor == 0 ? room.Properties : room.Find(actor)?.Properties;
        var holds = true;
        long bytes = 0;
        for (var i = 0; i < count; i++)
        {
            entries[i] = (message.Text(limits.NameBytes), message.BlockOrNone(limits.ValueBytes));
            bytes += entries[i] is (var key, { } value) ? key.Length + value.Length : 0;
            if (safe && message.BlockOrNone() is var expected)
                holds &= table is not null && table.Holds(entries[i].Key, expected);
        }
        if (table is null || !holds)
            return;
        if (!room.HasSpaceFor(sender, bytes) || !MayWrite(room, sender, actor, Array.ConvertAll(entries, entry => entry.Key))
            || (actor == 0 && !MayAdd(room, sender, entries)))
        {
            // The sender's own table shows the new values already: send back the ones that are kept.
            for (var i = 0; i < count; i++)
                entries[i].Value = table[entries[i].Key];
            WriteProperties(room, sender, actor, write, entries);
            room.Send(sender);
            return;
        }
        foreach (var (key, value) in entries)
            table.Set(key, value, sender.Actor);
        WriteProperties(room, sender, actor, write, entries);
        room.SendToAll();
    }

    /// <summary>
    /// Whether a player may write these entries. The host may write everything. A guest may write his own table, and those entries of the
    /// room's table that are new or that he wrote last, except <see cref="ServerRoom.HostKeys"/>.
    /// </summary>
    private static bool MayWrite(ServerRoom room, Member sender, int actor, string[] keys) => IsMaster(room, sender)
        || (actor == 0 ? Array.TrueForAll(keys, key => room.IsFreeFor(key, sender)) : actor == sender.Actor);

    private static bool MayAdd(ServerRoom room, Member sender, (string Key, byte[]? Value)[] entries)
    {
        var (records, bytes) = (0, 0L);
        foreach (var (key, value) in entries)
        {
            var old = room.Properties[key];
            records += value is not null && old is null ? 1 : 0;
            bytes += Math.Max(0, (value?.Length ?? 0) - (old?.Length ?? 0));
        }
        return room.MayAddForGood(sender, records, bytes);
    }

    private static void WriteProperties(ServerRoom room, Member sender, int actor, int write, (string Key, byte[]? Value)[] entries)
    {
        var wire = room.Begin(ToClient.Properties);
        wire.Int(actor);
        wire.Int(sender.Actor);
        wire.Int(write);
        wire.Count(entries.Length);
        foreach (var (key, value) in entries)
        {
            wire.Text(key);
            wire.BlockOrNone(value);
        }
    }

    private static void HandOnEvent(ServerRoom room, Member sender, ref WireReader message)
    {
        var code = message.Byte();
        var audience = (Audience)message.Byte();
        var cache = (Cache)message.Byte();
        var chosen = audience == Audience.Chosen ? new int[message.Items(4)] : [];
        for (var i = 0; i < chosen.Length; i++)
            chosen[i] = message.Int();
        var wire = room.Begin(ToClient.Event);
        wire.Byte(code);
        wire.Int(sender.Actor);
        wire.Byte((byte)StandingOf(room, sender, sender.Actor));
        wire.Raw(message.Rest);
        if (cache != Cache.None
            && room.HasSpaceFor(sender, wire.Length)
            && (cache != Cache.ForRoom || room.MayAddForGood(sender, 1, wire.Length)))
            room.Log.AddEvent(sender.Actor, cache == Cache.ForRoom, wire.Written);
        if (audience == Audience.Chosen)
            SendTo(room, chosen);
        else
            SendTo(room, sender, audience);
    }

    private static void ForwardCall(ServerRoom room, Member sender, ref WireReader message)
    {
        var id = message.Long();
        var audience = (Audience)message.Byte();
        var buffered = message.Bool();
        // The object may have been removed while the call was on its way.
        if (OwnerOf(room, id) is not { } owner)
            return;
        var wire = room.Begin(ToClient.Call);
        wire.Long(id);
        wire.Int(sender.Actor);
        wire.Byte((byte)StandingOf(room, sender, owner));
        wire.Raw(message.Rest);
        if (buffered && room.HasSpaceFor(sender, wire.Length) && room.MayAddForGood(sender, 1, wire.Length))
            room.Log.AddCall(id, sender.Actor, wire.Written);
        // If the sender is a receiver too, his game has run the call already.
        if (audience == Audience.Master)
            SendTo(room, sender, audience);
        else
            room.SendToOthers(sender);
    }

    private static void SendTo(ServerRoom room, Member sender, Audience audience)
    {
        switch (audience)
        {
            case Audience.All: room.SendToAll(); break;
            case Audience.Others: room.SendToOthers(sender); break;
            case Audience.Master: room.Send(room.Master!); break;
        }
    }

    private static void SendTo(ServerRoom room, int[] actors)
    {
        foreach (var actor in actors.Distinct())
            if (room.Find(actor) is { } member)
                room.Send(member);
    }

    private static void Spawn(ServerRoom room, Member sender, ref WireReader message, RoomsLimits limits)
    {
        var id = message.Long();
        var owner = Protocol.ActorOf(id);
        var allowed = owner == sender.Actor
            ? IsMaster(room, sender) || room.Log.Objects.Count(made => made.Owner == owner) < limits.ObjectsPerPlayer
            : owner == 0 && id >= Protocol.FirstSpawned && IsMaster(room, sender);
        var made = new ServerObject(id, owner, message.Rest.ToArray());
        if (allowed && room.HasSpaceFor(sender, made) && room.Log.Add(made))
        {
            RoomLog.WriteSpawn(room.Begin(default).Clear(), made);
            room.SendToOthers(sender);
            return;
        }
        // The sender's game has created the object already: tell it to remove the object.
        room.Begin(ToClient.Despawn).Long(id);
        room.Send(sender);
    }

    private static void Despawn(ServerRoom room, Member sender, long id)
    {
        if (room.Log.Find(id, out var known) && StandingOf(room, sender, known.Owner).HasFlag(Standing.Controller))
            room.Despawn(id);
    }

    private static void GiveOwner(ServerRoom room, Member sender, long id, int to)
    {
        if (room.Log.Find(id, out var known) && known.Owner != sender.Actor)
            return;
        // The host still has the objects for which the room had no space. Nobody else can get them.
        if (known is null || room.Find(to) is null)
        {
            room.Begin(ToClient.GiveFailed).Long(id);
            room.Send(sender);
            return;
        }
        known.Owner = to;
        var wire = room.Begin(ToClient.Owner);
        wire.Long(id);
        wire.Int(sender.Actor);
        wire.Int(to);
        room.SendToAll();
    }

    private static void Rename(ServerRoom room, Member sender, string nickname)
    {
        sender.Session.Nickname = nickname;
        var wire = room.Begin(ToClient.Nickname);
        wire.Int(sender.Actor);
        wire.Text(nickname);
        room.SendToOthers(sender);
    }

    private static void SetOpen(ServerRoom room, Member sender, bool open)
    {
        if (!IsMaster(room, sender))
            return;
        room.IsOpen = open;
        room.Begin(ToClient.Open).Bool(open);
        room.SendToAll();
    }

    private static void SetScene(ServerRoom room, Member sender, string scene)
    {
        if (!IsMaster(room, sender) || room.Scene == scene)
            return;
        room.Scene = scene;
        room.Log.RemoveObjects();
        room.Begin(ToClient.Scene).Text(scene);
        room.SendToOthers(sender);
    }
}
