using System.Numerics;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class RoomsClientTests
{
    /// <summary>Writes down everything that a client is told.</summary>
    private sealed class Witness(IRoomsClient rooms) : IConnectionTarget, IRoomTarget, IInRoomTarget, IRoomEventTarget, IOwnershipTarget
    {
        public List<string> Told { get; } = [];

        public void OnConnectedToMaster() => Told.Add("connected");

        public void OnDisconnected(DisconnectCause cause) => Told.Add($"disconnected {cause}");

        public void OnJoinedRoom() => Told.Add($"joined {rooms.CurrentRoom!.Name} as {rooms.LocalPlayer.ActorNumber}");

        public void OnJoinFailed(short code, string message) => Told.Add($"join failed {code}");

        public void OnCreateFailed(short code, string message) => Told.Add($"create failed {code}");

        public void OnLeftRoom() => Told.Add("left");

        public void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) =>
            Told.Add(string.Join(' ', changed.Select(pair => $"{pair.Key}={pair.Value ?? "none"}")));

        public void OnPlayerEntered(RoomPlayer player) => Told.Add($"in {player.ActorNumber}");

        public void OnPlayerLeft(RoomPlayer player) => Told.Add($"out {player.ActorNumber}");

        public void OnMasterSwitched(RoomPlayer master) => Told.Add($"master {master.ActorNumber}");

        public void OnEvent(RoomEvent raised) => Told.Add($"event {raised.Code} of {raised.Sender}: {raised.Content}");

        public void OnOwnershipTransferred(NetworkObject networkObject, RoomPlayer? previousOwner) =>
            Told.Add($"{previousOwner?.ActorNumber} gives to {networkObject.OwnerActor}");

        public void OnTransferFailed(NetworkObject networkObject) => Told.Add("transfer failed");
    }

    private sealed class Body : Component, IStateStream
    {
        public List<string> Told { get; } = [];

        public float Height { get; set; }

        public void WriteState(StateWriter state) => state.Write(Height);

        public void ReadState(StateReader state) => Height = state.ReadFloat();

        [RemoteCall(SentBy.Anyone)]
        public void Wave(string how) => Told.Add(how);

        [RemoteCall(SentBy.Owner)]
        private void Sit(CallInfo info) => Told.Add($"sits for {info.Sender}");

        protected override void OnCreated()
        {
            var own = SceneObject.Get<NetworkObject>()!;
            Told.Add($"{own.Owner?.ActorNumber ?? 0} {string.Join(' ', own.CreationData)}");
        }
    }

    [Fact]
    public void A_room_without_a_host_cannot_be_joined()
    {
        using var room = TestRoom.Start(2);
        room[0].Engine.Rooms.Leave();
        room.Settle();
        room[0].Engine.Rooms.Join(room[1].Engine.Rooms.CurrentRoom!.Name);
        room.Settle();
        Assert.False(room[0].Engine.Rooms.InRoom);
        room[0].Engine.Rooms.Create(room[1].Engine.Rooms.CurrentRoom!.Name, new());
        room.Settle();
        Assert.True(room[0].Engine.Rooms.InRoom);
    }

    [Fact]
    public void Friends_may_have_built_the_game_from_different_commits()
    {
        using var game = new TestGame();
        Assert.Matches(@"^\d+\.\d+\.\d+$", game.Engine.Rooms.AppVersion);
    }

    [Fact]
    public void Offline_reports_come_inside_the_call_that_causes_them()
    {
        using var game = new TestGame(prepare: Prepare);
        var rooms = game.Engine.Rooms;
        var witness = new Witness(rooms);
        game.In(() =>
        {
            rooms.AddTarget(witness);
            rooms.OfflineMode = true;
            Assert.True(rooms.Create("offline", new() { Properties = new Dictionary<string, object?> { ["a"] = 1 } }));
            rooms.SetRoom([new("a", 2), new("b", "x")]);
            rooms.SetRoom([new("a", null)], safe: true);
            rooms.Raise(7, "hello", Receivers.All);
            var body = rooms.Spawn("Body", Vector3.One, Quaternion.Identity, 5);
            body.Get<NetworkObject>()!.Call(nameof(Body.Wave), Receivers.All, "left");
            Assert.Equal(["1 5", "left"], body.Get<Body>()!.Told);
            Assert.Equal(["joined offline as 1", "a=2 b=x", "a=none", "event 7 of 1: hello"], witness.Told);
            Assert.True(rooms is { IsMaster: true, Connected: true, CurrentRoom.Properties.Count: 1 });
            rooms.Leave();
            Assert.False(rooms.InRoom);
        });
        game.Step();
        Assert.Equal("left", witness.Told[^1]);
    }

    [Fact]
    public void Players_meet_leave_and_come_back()
    {
        using var room = TestRoom.Apart(3, Prepare);
        var witnesses = Enumerable.Range(0, 3).Select(i => Watch(room[i])).ToArray();
        var (host, guest, late) = (room[0].Engine.Rooms, room[1].Engine.Rooms, room[2].Engine.Rooms);
        Each(room, rooms => rooms.Connect());
        room.Step();
        guest.Join("den");
        host.Create("den", new() { MaxPlayers = 2 });
        room.Step();
        guest.Join("den");
        late.Create("den", new());
        room.Step();
        late.Join("den");
        room.Step();
        host.Leave();
        room.Settle();
        guest.Leave();
        Assert.True(guest.Create("den", new()));
        room.Settle();
        Assert.Equal(["connected", "joined den as 1", "in 2", "left"], witnesses[0].Told);
        Assert.Equal(
            ["connected", $"join failed {RoomErrors.NoSuchRoom}", "joined den as 2", "out 1", "master 2", "left", "joined den as 1"],
            witnesses[1].Told);
        Assert.Equal(["connected", $"create failed {RoomErrors.RoomExists}", $"join failed {RoomErrors.RoomFull}"], witnesses[2].Told);
    }

    [Fact]
    public void A_player_who_leaves_before_the_answer_can_join_another_room_at_once()
    {
        using var room = TestRoom.Start(1, Prepare);
        var player = room.Add();
        var rooms = player.Engine.Rooms;
        rooms.Connect();
        room.Settle();
        var witness = Watch(player);
        rooms.Join("test room");
        rooms.Leave();
        rooms.Join("nowhere");
        rooms.Leave();
        Assert.True(rooms.Create("own", new()));
        room.Settle();
        Assert.Equal(["left", "left", "joined own as 1"], witness.Told);
        Assert.Single(room[0].Engine.Rooms.Players);
    }

    [Fact]
    public void A_players_place_is_reserved_for_him_for_ten_seconds()
    {
        using var room = TestRoom.Start(4, Prepare);
        var stranger = room.Add();
        var witness = Watch(stranger);
        stranger.Engine.Rooms.Connect();
        room[3].Engine.Rooms.Leave();
        room.Settle();
        stranger.Engine.Rooms.Join("test room");
        room.Settle();
        room[3].Engine.Rooms.Join("test room");
        room.Settle();
        Assert.Equal(5, room[3].Engine.Rooms.LocalPlayer.ActorNumber);
        room[3].Engine.Rooms.Leave();
        room.Step(510);
        stranger.Engine.Rooms.Join("test room");
        room.Settle();
        Assert.Equal(["connected", $"join failed {RoomErrors.RoomFull}", "joined test room as 6"], witness.Told);
    }

    [Fact]
    public void Only_one_of_two_concurrent_safe_writes_succeeds()
    {
        using var room = TestRoom.Start(2, Prepare);
        var witness = Watch(room[1]);
        room[0].Engine.Rooms.SetRoom([new("chest", "full")]);
        room.Settle();
        Each(room, rooms => rooms.SetRoom([new("chest", $"emptied by {rooms.LocalPlayer.ActorNumber}")], safe: true));
        room.Settle();
        Assert.Equal(["chest=full", "chest=emptied by 1"], witness.Told);
        Each(room, rooms => Assert.Equal("emptied by 1", rooms.CurrentRoom!.Properties["chest"]));
    }

    [Fact]
    public void Older_values_never_replace_a_players_newer_write()
    {
        using var room = TestRoom.Start(2, Prepare);
        var (one, two) = (room[0].Engine.Rooms, room[1].Engine.Rooms);
        two.SetRoom([new("k", "theirs")]);
        one.SetRoom([new("k", "first")]);
        one.SetRoom([new("k", "second")]);
        Assert.True(one.IsOwnWritePending("k"));
        var seen = new List<object?>();
        one.AddTarget(new Listener(() => seen.Add(one.CurrentRoom!.Properties["k"])));
        room.Settle();
        Assert.Equal(["second", "second", "second"], seen);
        Assert.False(one.IsOwnWritePending("k"));
        Assert.Equal("second", two.CurrentRoom!.Properties["k"]);
    }

    [Fact]
    public void Objects_with_their_calls_and_states_reach_present_and_later_players()
    {
        using var room = TestRoom.Start(2, Prepare);
        var own = room[1].In(() => room[1].Engine.Rooms.Spawn("Body", new(1, 2, 3), Quaternion.Identity, "data"));
        own.Get<Body>()!.Height = 7;
        own.Get<NetworkObject>()!.CallBuffered(nameof(Body.Wave), Receivers.All, "hello");
        own.Get<NetworkObject>()!.Call(nameof(Body.Wave), Receivers.Others, "once");
        own.Get<NetworkObject>()!.Call("Sit", Receivers.Master);
        room.Settle();
        var copy = BodyIn(room[0]);
        Assert.Equal(["2 data", "hello", "once", "sits for 2"], copy.Told);
        Assert.Equal((new Vector3(1, 2, 3), 7), (copy.Transform.Position, copy.Height));
        Assert.Equal(["2 data", "hello"], own.Get<Body>()!.Told);

        room.Step(100);
        var late = room.Join();
        room.Settle();
        Assert.Equal((7, "2 data, hello"), (BodyIn(late).Height, string.Join(", ", BodyIn(late).Told)));

        // Other players must not make calls for this object.
        copy.SceneObject.Get<NetworkObject>()!.Call("Sit", Receivers.Others);
        copy.SceneObject.Get<NetworkObject>()!.Despawn();
        room.Settle();
        Assert.Equal(2, own.Get<Body>()!.Told.Count);

        room[1].Engine.Rooms.Leave();
        room.Settle();
        Assert.False(copy.IsAlive());
        Assert.True(own.IsAlive() && !own.Get<NetworkObject>()!.IsMine);
    }

    [Fact]
    public void An_object_can_be_transferred_but_not_to_a_player_who_has_left()
    {
        using var room = TestRoom.Start(3, Prepare);
        var (giver, receiver) = (Watch(room[0]), Watch(room[1]));
        var own = room[0].In(() => room[0].Engine.Rooms.Spawn("Body", default, default)).Get<NetworkObject>()!;
        room.Settle();
        var (second, third) = (room[0].Engine.Rooms.Players[2], room[0].Engine.Rooms.Players[3]);
        room[2].Engine.Rooms.Leave();
        own.TransferOwnership(third);
        room.Settle();
        own.TransferOwnership(second);
        room.Settle();
        Assert.Equal(["out 3", "transfer failed", "1 gives to 2"], giver.Told);
        Assert.Contains("1 gives to 2", receiver.Told);
        Assert.True(BodyIn(room[1]).SceneObject.Get<NetworkObject>()!.IsMine && !own.IsMine);
        BodyIn(room[1]).SceneObject.Get<NetworkObject>()!.Despawn();
        room.Settle();
        Assert.False(own.IsAlive());
    }

    [Fact]
    public void A_host_can_not_transfer_an_object_for_which_the_server_had_no_space()
    {
        using var room = TestRoom.Start(2, Prepare, new() { RoomBytes = 0 });
        var host = Watch(room[0]);
        room[0].In(() => room[0].Engine.Rooms.Spawn("Body", default, default));
        var second = room[0].In(() => room[0].Engine.Rooms.Spawn("Body", default, default)).Get<NetworkObject>()!;
        room.Settle();
        second.TransferOwnership(room[0].Engine.Rooms.Players[2]);
        room.Settle();
        Assert.Equal(["transfer failed"], host.Told);
        Assert.True(second.IsMine);
    }

    [Fact]
    public void Messages_of_a_room_wait_until_its_scene_has_started()
    {
        using var room = TestRoom.Start(1, engine =>
        {
            Prepare(engine);
            engine.Scenes.Register("game", s => s.Object("listener", o => o.With<Listening>()));
            engine.Scenes.Register("menu", _ => { });
        });
        var host = room[0].Engine.Rooms;
        host.LoadSceneForRoom("game");
        Assert.True(host.LoadingScene);
        host.Raise(8, "cached", Receivers.All, EventCache.ForRoom);
        room.Settle();
        Assert.False(host.LoadingScene);
        Assert.Equal(["cached"], ListenerIn(room[0]));
        var guest = room.Add();
        guest.Engine.Rooms.Connect();
        guest.Engine.Rooms.FollowHostScene = false;
        room.Settle();
        guest.Engine.Rooms.Join("test room");
        room.Settle();
        host.Raise(8, "later", Receivers.All);
        guest.In(() => guest.Engine.Scenes.Load("menu"));
        room.Settle();
        Assert.Equal("menu", guest.Engine.Scenes.Active.Name);
        guest.Engine.Rooms.FollowHostScene = true;
        room.Settle();
        Assert.Equal(["cached", "later"], ListenerIn(guest));
    }

    [Fact]
    public void A_lost_connection_and_a_missing_server_have_different_causes()
    {
        using var room = TestRoom.Start(2, Prepare);
        var (host, guest) = (Watch(room[0]), Watch(room[1]));
        room.Network.Links[0].Break();
        room.Settle();
        Assert.Equal(["disconnected ConnectionLost"], host.Told);
        Assert.Equal(["out 1", "master 2"], guest.Told);
        Assert.False(room[0].Engine.Rooms.InRoom);
        room.Network.Reachable = false;
        room[0].Engine.Rooms.Connect();
        room.Settle();
        room[1].Engine.Rooms.Disconnect();
        Assert.Equal(2, guest.Told.Count);
        room.Settle();
        Assert.Equal(("disconnected ServerUnreachable", "disconnected DisconnectedByClient"), (host.Told[^1], guest.Told[^1]));
    }

    private static void Prepare(GameEngine engine)
    {
        engine.Templates.Add("Body", t => t.With<NetworkObject>().With<Body>());
        engine.Rooms.DeclareEvent(7, SentBy.Anyone);
        engine.Rooms.DeclareEvent(8, SentBy.Host);
    }

    private static Witness Watch(TestGame game)
    {
        var witness = new Witness(game.Engine.Rooms);
        game.Engine.Rooms.AddTarget(witness);
        return witness;
    }

    private static void Each(TestRoom room, Action<IRoomsClient> act)
    {
        for (var i = 0; i < room.Count; i++)
            act(room[i].Engine.Rooms);
    }

    private static Body BodyIn(TestGame game) =>
        game.Engine.Scenes.Active.Roots.Select(root => root.Get<Body>()).First(body => body is not null)!;

    private static List<string> ListenerIn(TestGame game) => game.Engine.Scenes.Active.Find("listener")!.Get<Listening>()!.Heard;

    private sealed class Listener(Action heard) : IInRoomTarget
    {
        public void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) => heard();
    }

    private sealed class Listening : Component, IRoomEventTarget
    {
        public List<string> Heard { get; } = [];

        public void OnEvent(RoomEvent raised) => Heard.Add((string)raised.Content!);

        protected override void OnStart() => Engine.Rooms.AddTarget(this);

        protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);
    }
}
