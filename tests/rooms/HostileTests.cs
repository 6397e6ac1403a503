using System.Numerics;
using Drelan.Rooms;
using static Drelan.Kesh.Tests.Intruder;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>Players whose games have been tampered with, and who send messages directly to the server.</summary>
public sealed class HostileTests
{
    private const string RoomName = "test room";

    private sealed class Door : Component
    {
        public List<string> Told { get; } = [];

        [RemoteCall(SentBy.Owner)]
        public void Lock() => Told.Add("locked");

        [RemoteCall(SentBy.Anyone)]
        public void Hit(float damage) => Told.Add($"hit {damage}");

        [RemoteCall(SentBy.Anyone)]
        public void Paint(string colour) => Told.Add($"painted {colour.Length}");

        [RemoteCall(SentBy.Host)]
        public void Open() => Told.Add("opened");
    }

    [Fact]
    public void A_hostile_game_cannot_act_for_other_players()
    {
        using var room = TestRoom.Start(2, Prepare);
        var door = room[1].In(() => room[1].Engine.Rooms.Spawn("Door", default, default)).Get<Door>()!;
        var enemy = Enter(room);
        var id = door.SceneObject.Get<NetworkObject>()!.Id;
        room[0].Engine.Rooms.SetRoom([new("k", 1)]);
        room.Settle();

        Say(enemy, ToServer.Call, wire => Call(wire, id, "Lock"));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "Open"));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "DestroyNow"));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "Hit", "much"));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "Hit", float.NaN));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "Hit"));
        Say(enemy, ToServer.Call, wire => Call(wire, id, "Paint", default(string)));
        Say(enemy, ToServer.Despawn, wire => wire.Long(id));
        Say(enemy, ToServer.GiveOwner, wire =>
        {
            wire.Long(id);
            wire.Int(3);
        });
        Say(enemy, ToServer.Spawn, wire => Spawn(wire, (1L << 32) | 77));
        Say(enemy, ToServer.Spawn, wire => Spawn(wire, 5000));
        Say(enemy, ToServer.Spawn, wire => Spawn(wire, (3L << 32) | 1, "House"));
        Say(enemy, ToServer.Scene, wire => wire.Text("nowhere"));
        Say(enemy, ToServer.SetOpen, wire => wire.Bool(false));
        Say(enemy, ToServer.Event, wire => wire.Raw([8, 1, 0, 0]));
        Say(enemy, ToServer.Event, wire => wire.Raw([99, 1, 0, 0]));
        room.Settle();
        Assert.Empty(door.Told);
        for (var i = 0; i < 2; i++)
        {
            var rooms = room[i].Engine.Rooms;
            Assert.True(rooms.CurrentRoom!.IsOpen && rooms.Players.Count == 3);
            Assert.Single(room[i].Engine.Scenes.Active.Roots, root => root.Get<Door>() is not null);
            Assert.Empty(Heard(room[i]));
        }

        Say(enemy, ToServer.Call, wire => Call(wire, id, "Hit", 2f));
        room.Settle();
        Assert.Equal(["hit 2"], door.Told);
    }

    [Fact]
    public void A_hostile_game_cannot_disturb_others_by_random_messages()
    {
        using var room = TestRoom.Start(2, Prepare);
        room[0].In(() => room[0].Engine.Rooms.Spawn("Door", default, default));
        var random = new Random(5);
        for (var round = 0; round < 300; round++)
        {
            // The player sends the same secret each time, as his place is kept for him alone.
            var enemy = Enter(room, secret: [1, 2, 3]);
            room.Step();
            Assert.Equal(3, room[0].Engine.Rooms.Players.Count);
            for (var i = 0; i < 20; i++)
            {
                var message = new byte[random.Next(1, 80)];
                random.NextBytes(message);
                message[0] = (byte)random.Next(1, 18);
                // A message to leave would end the attack too early.
                if (message[0] != (byte)ToServer.Leave)
                    enemy.Send(message, reliable: true);
            }
            room.Step();
            enemy.Dispose();
        }
        StillWorks(room);
    }

    [Fact]
    public void A_game_that_floods_the_server_loses_only_its_own_connection()
    {
        using var room = TestRoom.Start(2, Prepare, new() { MessagesPerSecond = 100, BytesPerSecond = 100_000, Burst = 2 });
        var enemy = Enter(room);
        for (var i = 0; i < 1000; i++)
            Say(enemy, ToServer.Nickname, wire => wire.Text("x"));
        Assert.Equal("Too many messages.", enemy.Ended?.Reason);

        // A small message that unpacks to a huge one.
        enemy = Enter(room);
        enemy.Send(Packing.Pack(new byte[40_000_000]), reliable: true);
        Assert.NotNull(enemy.Ended);

        // A message that claims to unpack to a negative size, which would increase the sender's allowance.
        enemy = Enter(room);
        enemy.Send([255, 0, 0, 0, 255, 1], reliable: true);
        Assert.NotNull(enemy.Ended);

        // A large message from a player who has not sent his hello.
        enemy = (LocalLink)room.Network.Connect(mayHost: false);
        enemy.Send(Packing.Pack([(byte)ToServer.Ping, .. new byte[10_000]]), reliable: true);
        Assert.NotNull(enemy.Ended);
        StillWorks(room);
    }

    [Fact]
    public void Repeated_joins_use_up_the_allowance_of_the_player()
    {
        using var room = TestRoom.Start(2, Prepare, new() { BytesPerSecond = 100_000 });
        room[0].Engine.Rooms.SetRoom([new("large", new byte[30_000])]);
        room.Settle();
        var enemy = Enter(room);
        for (var i = 0; i < 20; i++)
        {
            Say(enemy, ToServer.Leave, _ => { });
            Say(enemy, ToServer.Join, wire => wire.Text(RoomName));
        }
        Assert.NotNull(enemy.Ended);
        StillWorks(room);
    }

    [Fact]
    public void A_guest_cannot_overwrite_entries_of_others()
    {
        using var room = TestRoom.Start(3, Prepare);
        var (host, guest, friend) = (room[0].Engine.Rooms, room[1].Engine.Rooms, room[2].Engine.Rooms);
        host.SetRoom([new("world", "old"), new("gone", 1)]);
        room.Settle();
        guest.SetRoom([new("world", null)]);
        guest.SetRoom([new("world", "new"), new("mine", 0)]);
        guest.SetRoom([new("mine", 1)]);
        guest.SetRoom([new("mine", 2)]);
        host.SetRoom([new("gone", null)]);
        room.Settle();
        friend.SetRoom([new("mine", null), new("gone", 3)]);
        friend.SetRoom([new("gone", 2)]);
        room.Settle();
        for (var i = 0; i < room.Count; i++)
            Assert.Equal(
                ["gone 2", "mine 2", "world old"], room[i].Engine.Rooms.CurrentRoom!.Properties
                    .Select(pair => $"{pair.Key} {pair.Value}")
                    .Order());
    }

    [Fact]
    public void A_guest_fills_a_quarter_of_the_room_at_most()
    {
        using var room = TestRoom.Start(2, Prepare, new() { RoomBytes = 40_000, ObjectsPerPlayer = 5 });
        var guest = room[1].Engine.Rooms;
        for (var i = 0; i < 20; i++)
            guest.SetPlayer(guest.LocalPlayer.ActorNumber, [new($"{i}", new byte[1000])]);
        for (var i = 0; i < 20; i++)
            guest.SetRoom([new($"guest {i}", new byte[1000])]);
        for (var i = 0; i < 20; i++)
            room[1].In(() => guest.Spawn("Door", default, default));
        room.Settle();
        Assert.InRange(room[0].Engine.Rooms.Players[guest.LocalPlayer.ActorNumber].Properties.Count, 5, 10);
        Assert.InRange(room[0].Engine.Scenes.Active.Roots.Count(root => root.Get<Door>() is not null), 1, 5);
        room[0].Engine.Rooms.SetRoom([new("host", new byte[25_000])]);
        StillWorks(room);
        Assert.Contains("host", guest.CurrentRoom!.Properties.Keys);
    }

    [Theory]
    [InlineData(40_000, 1000)]
    [InlineData(1_000_000, 100)]
    public void A_guest_who_fills_the_room_leaves_space_for_others(long bytes, int entries)
    {
        using var room = TestRoom.Start(3, Prepare, new() { RoomBytes = bytes, RoomEntries = entries });
        var (guest, friend) = (room[1].Engine.Rooms, room[2].Engine.Rooms);
        for (var i = 0; i < 200; i++)
            guest.SetPlayer(guest.LocalPlayer.ActorNumber, [new($"{i}", new byte[i < 50 ? 500 : 1])]);
        room.Settle();
        var door = room[2].In(() => friend.Spawn("Door", default, default));
        friend.SetRoom([new("friend", 1)]);
        room.Settle();
        Assert.True(door.IsAlive());
        Assert.Contains("friend", room[0].Engine.Rooms.CurrentRoom!.Properties.Keys);
        // A player who has filled up his properties can empty them again.
        guest.SetPlayer(guest.LocalPlayer.ActorNumber, Enumerable.Range(0, 200).Select(i => KeyValuePair.Create($"{i}", default(object))));
        room.Settle();
        Assert.Empty(room[0].Engine.Rooms.Players[guest.LocalPlayer.ActorNumber].Properties);
    }

    [Fact]
    public void A_player_is_told_if_the_room_cannot_be_read()
    {
        using var room = TestRoom.Start(1, Prepare);
        using var game = new TestGame(new() { RoomsNetwork = new Garbler(room.Network) });
        var told = new Disappointed();
        game.In(() => game.Engine.Rooms.AddTarget(told));
        game.In(() => game.Engine.Rooms.Connect());
        game.Until(() => game.Engine.Rooms.ConnectedAndReady);
        game.In(() => game.Engine.Rooms.Join(RoomName));
        game.Until(() => told.Reason.Length > 0);
        Assert.False(game.Engine.Rooms.Joining || game.Engine.Rooms.InRoom);
        room.Settle();
        Assert.Single(room[0].Engine.Rooms.Players);
    }

    private sealed class Disappointed : IRoomTarget
    {
        public string Reason { get; private set; } = "";

        public void OnJoinedRoom() { }

        public void OnJoinFailed(short code, string message) => Reason = message;

        public void OnCreateFailed(short code, string message) { }

        public void OnLeftRoom() { }
    }

    /// <summary>Cuts off the message in which a server describes a room.</summary>
    private sealed class Garbler(IRoomsNetwork network) : IRoomsNetwork
    {
        public ILink Connect(bool mayHost) => new Line(network.Connect(mayHost));

        private sealed class Line(ILink link) : ILink
        {
            public LinkEnd? Ended => link.Ended;

            public void Send(ReadOnlySpan<byte> message, bool reliable) => link.Send(message, reliable);

            public byte[]? Receive() => link.Receive() is { } message ? message[0] == (byte)ToClient.Joined ? message[..9] : message : null;

            public void Dispose() => link.Dispose();
        }
    }

    [Fact]
    public void The_server_limits_the_log_entries_about_a_hostile_game()
    {
        var (time, complaints) = (0.0, 0);
        var server = new RoomsServer(() => time);
        server.Complained += _ => complaints++;
        var enemy = new LocalLink(server);
        Say(enemy, ToServer.Hello, Hello);
        for (; time < 10; time += 0.01)
            Say(enemy, ToServer.Join, _ => { });
        Assert.Null(enemy.Ended);
        Assert.InRange(complaints, 1, 20);
    }

    [Fact]
    public void Idle_and_slow_connections_do_not_keep_others_out()
    {
        var time = 0.0;
        var server = new RoomsServer(() => time, new() { Sessions = 10, SessionsPerAddress = 3 });
        var silent = Enumerable.Range(0, 8).Select(_ => server.Connect(new Neighbour("192.0.2.1"))).ToArray();
        Assert.Equal(3, silent.Count(session => session is not null));
        var friend = new LocalLink(server);
        Say(friend, ToServer.Hello, Hello);
        var slow = new Neighbour("192.0.2.2");
        server.Receive(server.Connect(slow)!, Message(ToServer.Hello, Hello));
        time = 6;
        server.Tick();
        Assert.Equal(2, server.Players);
        slow.Waiting = 1_000_000;
        server.Tick();
        Assert.Equal((1, null), (server.Players, friend.Ended));
    }

    private sealed class Neighbour(string address) : IPeer
    {
        public string Address => address;

        public int Waiting { get; set; }

        public void Send(ReadOnlySpan<byte> message, bool reliable) { }

        public void Close(string reason) { }
    }

    [Fact]
    public void A_player_cannot_take_over_the_identity_of_another()
    {
        using var room = TestRoom.Start(2, Prepare);
        var victim = room[1].Engine.Rooms.LocalPlayer.UserId;
        var enemy = Enter(room, secret: Convert.FromHexString(victim));
        room.Settle();
        Assert.Equal(3, room[0].Engine.Rooms.Players.Count);
        Assert.Null(enemy.Ended);
    }

    [Fact]
    public void A_friend_with_a_copy_of_the_hosts_saves_does_not_throw_the_host_out()
    {
        using var room = TestRoom.Start(2, Prepare);
        Enter(room, secret: room[0].Engine.Module<SaveStore>().GetSecret("rooms", 24));
        room.Settle();
        Assert.True(room[0].Engine.Rooms.IsMaster);
        Assert.Equal(2, room[1].Engine.Rooms.Players.Count);
    }

    [Fact]
    public void Only_a_crashed_host_can_reopen_his_room_at_once()
    {
        using var room = TestRoom.Start(1, Prepare);
        room[0].Engine.Rooms.Leave();
        room.Settle();
        var before = Enter(room, secret: [1, 2, 3]);
        Create(before);
        room[0].Engine.Rooms.Join(RoomName);
        room.Settle();
        // The player's old connection has not ended yet.
        var thief = Enter(room);
        Say(thief, ToServer.Leave, _ => { });
        Create(thief);
        Assert.Null(before.Ended);
        var again = Enter(room, secret: [1, 2, 3], joins: false);
        Create(again);
        Assert.NotNull(before.Ended);
        room.Settle();
        Assert.True(room[0].Engine.Rooms.IsMaster);
        room[0].Engine.Rooms.Leave();
        room.Settle();
        room[0].Engine.Rooms.Join(RoomName);
        room.Settle();
        Assert.Equal(2, room[0].Engine.Rooms.Players.Count);
    }

    private static void Create(LocalLink host) => Say(host, ToServer.Create, wire =>
    {
        wire.Text(RoomName);
        wire.Count(4);
        wire.Int(0);
        wire.Count(0);
    });

    private static void Prepare(GameEngine engine)
    {
        engine.Templates.Add("Door", t => t.With<NetworkObject>().With<Door>());
        engine.Templates.Add("House", t => t.With<Door>());
        engine.Rooms.DeclareEvent(8, SentBy.Host);
        engine.Rooms.AddTarget(heard.Of(engine));
    }

    private static readonly PerGame<Ear> heard = new(() => new());

    private static List<byte> Heard(TestGame game) => heard.Of(game.Engine).Codes;

    private static void StillWorks(TestRoom room)
    {
        room.Settle();
        room[0].Engine.Rooms.SetRoom([new("still", "works")]);
        room.Settle();
        Assert.Equal("works", room[1].Engine.Rooms.CurrentRoom!.Properties["still"]);
    }

    private static LocalLink Enter(TestRoom room, byte[]? secret = null, bool joins = true) =>
        Intruder.Enter(room, RoomName, secret, joins);

    private static void Hello(WireWriter wire) => Intruder.Hello(wire, Guid.NewGuid().ToByteArray());

    private static void Call(WireWriter wire, long id, string method, params object?[] arguments)
    {
        wire.Long(id);
        wire.Byte((byte)Audience.Others);
        wire.Bool(false);
        wire.Text(method);
        new RoomValues(new()).Write(wire, arguments);
    }

    private static void Spawn(WireWriter wire, long id, string template = "Door")
    {
        wire.Long(id);
        wire.Text(template);
        wire.Vector(Vector3.Zero);
        wire.Rotation(Quaternion.Identity);
        new RoomValues(new()).Write(wire, Array.Empty<object>());
    }

    private sealed class Ear : IRoomEventTarget
    {
        public List<byte> Codes { get; } = [];

        public void OnEvent(RoomEvent raised) => Codes.Add(raised.Code);
    }
}
