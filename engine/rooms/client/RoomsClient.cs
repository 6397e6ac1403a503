using System.Numerics;
using System.Reflection;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>
/// The game's connection to rooms. Offline, it talks to a server inside this game, which answers within each call, so that both ways of
/// playing run the same code.
/// </summary>
internal sealed class RoomsClient(GameEngine engine) : EngineModule(engine), IRoomsClient
{
    private readonly Queue<Action> reports = new();
    private readonly Queue<byte[]> replay = new();
    private readonly WireWriter message = new();
    private ServerClock serverClock = null!;
    private ILink? link;

    /// <summary>
    /// How many requests to create or join a room were followed by <see cref="Leave"/> before their answer came. These answers are ignored.
    /// </summary>
    private int abandoned;

    public bool Connected => OfflineMode || ConnectedAndReady;

    public bool ConnectedAndReady { get; private set; }

    public string Refusal { get; private set; } = "";

    public bool InRoom => CurrentRoom is not null;

    public bool IsMaster => Members.LocalIsMaster;

    public bool Joining { get; private set; }

    public bool LoadingScene => Scenes.IsLoading;

    public Room? CurrentRoom => Members.Room;

    public RoomPlayer LocalPlayer => Members.Local;

    public RoomPlayer? Master => Members.Master;

    public IReadOnlyDictionary<int, RoomPlayer> Players => Members.Players;

    public string AppVersion { get; } =
        typeof(GameEngine).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";

    public int StreamRate { get; set; } = 10;

    public bool FollowHostScene { get; set; } = true;

    public double ServerNow => serverClock.Now;

    public RoomValues Values { get; } = new(engine.Log);

    public bool OfflineMode
    {
        get;
        set
        {
            if (value == field)
                return;
            if (value)
                RequireNoConnection();
            Close();
            field = value;
            if (value)
                OpenOwnServer();
        }
    }

    internal RoomMembers Members { get; private set; } = null!;

    internal SceneFollower Scenes { get; private set; } = null!;

    internal RoomTables Tables { get; private set; } = null!;

    internal RoomEvents Events { get; private set; } = null!;

    internal NetworkObjects Objects { get; private set; } = null!;

    internal StateStreams Streams { get; private set; } = null!;

    internal TargetList Targets { get; } = new(engine.Log);

    internal GameClock Clock => Engine.Clock;

    internal Templates Templates => Engine.Templates;

    internal Log Log => Engine.Log;

    public override void Added()
    {
        serverClock = new(Engine.Clock);
        Scenes = new(Engine);
        Tables = new(this);
        Streams = new(this);
        Objects = new(this);
        Events = new(this);
        Members = new(this, Renamed);
    }

    public void AddTarget(object target) => Targets.Add(target);

    public void RemoveTarget(object target) => Targets.Remove(target);

    public void DeclareEvent(byte code, SentBy senders) => Events.Declare(code, senders);

    public string? Address => Engine.Options.RoomsNetwork?.Address;

    public void Connect(RoomsSettings? settings = null)
    {
        RequireNoConnection();
        Close();
        settings ??= new();
        Open(Engine.Options.RoomsNetwork?.Connect(settings.Hosting) ?? new NoLink(), settings.Region);
    }

    public void Disconnect()
    {
        if (link is null || OfflineMode)
            return;
        Close();
        Report<IConnectionTarget>(target => target.OnDisconnected(DisconnectCause.DisconnectedByClient));
    }

    public bool Create(string name, RoomOptions options)
    {
        if (!CanEnterRoom())
            return false;
        Begin(ToServer.Create).Text(name);
        message.Count(options.MaxPlayers);
        message.Int(options.PlayerTimeToLive);
        message.Count(options.Properties.Count);
        foreach (var (key, value) in options.Properties)
        {
            message.Text(key);
            message.BlockOrNone(Values.Encode(value));
        }
        message.Bool(options.IsOpen);
        message.Count(options.HostKeys.Count);
        foreach (var start in options.HostKeys)
            message.Text(start);
        Joining = true;
        Send(message);
        return true;
    }

    public bool Join(string name)
    {
        if (!CanEnterRoom())
            return false;
        Begin(ToServer.Join).Text(name);
        Joining = true;
        Send(message);
        return true;
    }

    public void Leave()
    {
        if (!InRoom && !Joining)
            return;
        if (Joining)
            abandoned++;
        else
            Targets.Tell<IRoomTarget>(target => target.OnLeavingRoom());
        Joining = false;
        Begin(ToServer.Leave);
        Send(message);
        ForgetRoom();
        Report<IRoomTarget>(target => target.OnLeftRoom());
    }

    public void SetOpen(bool open)
    {
        if (!IsMaster)
            return;
        Begin(ToServer.SetOpen).Bool(open);
        Send(message);
    }

    public void SetRoom(IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false) => Tables.Set(0, entries, safe);

    public bool IsOwnWritePending(string key) => Tables.IsPending(key);

    public bool MayWrite(string key) => IsMaster || Tables.IsOwn(key);

    public void SetPlayer(int actor, IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false) =>
        Tables.Set(actor, entries, safe);

    public void Raise(byte code, object? content, Receivers receivers, EventCache cache = EventCache.None) =>
        Events.Raise(code, content, (Audience)receivers, cache, []);

    public void RaiseTo(byte code, object? content, params ReadOnlySpan<int> actors) =>
        Events.Raise(code, content, Audience.Chosen, EventCache.None, actors);

    public SceneObject Spawn(string template, Vector3 position, Quaternion rotation, params object?[] data) =>
        Objects.Spawn(template, position, rotation, forRoom: false, data);

    public SceneObject? SpawnForRoom(string template, Vector3 position, Quaternion rotation, params object?[] data) =>
        IsMaster ? Objects.Spawn(template, position, rotation, forRoom: true, data) : null;

    public void LoadSceneForRoom(string scene)
    {
        if (!IsMaster || LoadingScene)
            return;
        Begin(ToServer.Scene).Text(scene);
        Send(message);
        Scenes.Enter(scene);
        Scenes.Advance(follow: true);
    }

    public override void BeginFrame()
    {
        Scenes.Advance(FollowHostScene);
        for (var left = reports.Count; left > 0; left--)
            reports.Dequeue()();
        if (link is null || OfflineMode)
            return;
        AskForTime();
        while (link is not null && !Scenes.IsHolding && (replay.TryDequeue(out var next) || (next = link.Receive()) is not null))
            Handle(next);
        if (link?.Ended is { } end)
            Lost(end);
    }

    public override void EndFrame()
    {
        Tables.Retry();
        Streams.SendWhenDue();
    }

    public override void Dispose()
    {
        link?.Dispose();
        base.Dispose();
    }

    internal void Send(WireWriter wire, bool reliable = true)
    {
        if (link is null)
            return;
        link.Send(OfflineMode || wire.Length < 2048 ? wire.Written : Packing.Pack(wire.Written), reliable);
    }

    /// <summary>Throws if this player is connected. An attempt that has not succeeded yet is no obstacle: the caller closes it.</summary>
    private void RequireNoConnection()
    {
        if (Connected)
            throw new InvalidOperationException("Disconnect first: this player is connected already.");
    }

    private bool CanEnterRoom() => Connected && !Joining && !InRoom;

    private void Open(ILink opened, string region)
    {
        link = opened;
        Begin(ToServer.Hello).Byte(Protocol.Version);
        message.Text(region);
        // This secret proves to the server that a returning player is the same one.
        message.Block(Engine.Module<SaveStore>().GetSecret("rooms", 24));
        message.Text(LocalPlayer.Nickname);
        Send(message);
    }

    private void OpenOwnServer()
    {
        var server = new RoomsServer(() => Engine.Clock.RealTime, RoomsLimits.None);
        server.Complained += text => Log.Error($"The rooms server in this game reports: {text}");
        Open(new LocalLink(server, Handle), "");
    }

    private void Close()
    {
        ForgetRoom();
        ConnectedAndReady = Joining = false;
        (abandoned, Refusal) = (0, "");
        link?.Dispose();
        link = null;
    }

    private void Lost(LinkEnd end)
    {
        Close();
        Refusal = end.Reason;
        var cause = !end.WasOpen ? DisconnectCause.ServerUnreachable
            : end.Reason.Length > 0 ? DisconnectCause.RefusedByServer
            : DisconnectCause.ConnectionLost;
        if (end.Reason.Length > 0)
            Log.Warning($"The server ended the connection: {end.Reason}");
        Targets.Tell<IConnectionTarget>(target => target.OnDisconnected(cause));
    }

    private void ForgetRoom()
    {
        Members.Forget();
        replay.Clear();
        Tables.Forget();
        Scenes.Forget();
        Objects.Forget();
    }

    /// <summary>Tells the targets at the start of the next frame.</summary>
    private void Report<T>(Action<T> report) where T : class => reports.Enqueue(() => Targets.Tell(report));

    private void Renamed()
    {
        if (!Connected)
            return;
        Begin(ToServer.Nickname).Text(LocalPlayer.Nickname);
        Send(message);
    }

    private void AskForTime()
    {
        if (!ConnectedAndReady || !serverClock.IsTimeToAsk())
            return;
        Begin(ToServer.Ping).Double(Engine.Clock.RealTime);
        Send(message);
    }

    private WireWriter Begin(ToServer kind)
    {
        message.Clear().Byte((byte)kind);
        return message;
    }

    private void Handle(byte[] received)
    {
        try
        {
            var wire = new WireReader(Packing.Unpack(received));
            Handle((ToClient)wire.Byte(), ref wire);
        }
        catch (WireException exception)
        {
            Log.Warning($"A message from the room was dropped: {exception.Message}");
            // The message may have been the answer to a join. Give up then, or the player would wait forever.
            if (Joining)
            {
                Joining = false;
                Begin(ToServer.Leave);
                Send(message);
                ForgetRoom();
                Targets.Tell<IRoomTarget>(target => target.OnJoinFailed(RoomErrors.NoSuchRoom, "The room can't be read."));
            }
        }
        catch (Exception exception)
        {
            Log.Error("A message from the room could not be handled.", null, exception);
        }
    }

    private void Handle(ToClient kind, ref WireReader wire)
    {
        switch (kind)
        {
            case ToClient.Welcome: Welcomed(wire.Double(), wire.Text()); return;
            case ToClient.Pong: serverClock.Measure(wire.Double(), wire.Double()); return;
            case ToClient.Error: ErrorTold(wire.Text()); return;
            case ToClient.CreateFailed or ToClient.JoinFailed or ToClient.Joined when abandoned > 0: abandoned--; return;
            case ToClient.CreateFailed or ToClient.JoinFailed: EnteringFailed(kind, wire.Short(), wire.Text()); return;
            case ToClient.Joined: Joined(ref wire); return;
        }
        // Without a room, these are late messages from the one that this player has left: ignore them.
        if (InRoom)
            RoomMessages.Handle(this, kind, ref wire);
    }

    private void Welcomed(double time, string userId)
    {
        serverClock.Set(time);
        LocalPlayer.UserId = userId;
        ConnectedAndReady = true;
        if (!OfflineMode)
            Targets.Tell<IConnectionTarget>(target => target.OnConnectedToMaster());
    }

    private void ErrorTold(string text)
    {
        Log.Warning($"The rooms server reports: {text}");
        Targets.Tell<IConnectionTarget>(target => target.OnErrorInfo(text));
    }

    private void EnteringFailed(ToClient kind, short code, string text)
    {
        Joining = false;
        if (kind == ToClient.CreateFailed)
            Targets.Tell<IRoomTarget>(target => target.OnCreateFailed(code, text));
        else
            Targets.Tell<IRoomTarget>(target => target.OnJoinFailed(code, text));
    }

    private void Joined(ref WireReader wire)
    {
        var scene = Members.Enter(ref wire);
        for (var left = wire.Items(); left > 0; left--)
            replay.Enqueue(wire.Block());
        Joining = false;
        Objects.Begin();
        if (scene.Length > 0)
            Scenes.Enter(scene);
        Targets.Tell<IRoomTarget>(target => target.OnJoinedRoom());
    }
}
