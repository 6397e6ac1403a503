using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>The room that this player is in, and the players in it.</summary>
internal sealed class RoomMembers(RoomsClient rooms, Action renamed)
{
    /// <summary>
    /// How many records a guest may add at once. Enough for the materials that a whole village drops when a guest destroys its main
    /// support.
    /// </summary>
    private const int VillageInPieces = 10_000;

    private readonly Dictionary<int, RoomPlayer> players = [];
    private GuestQuotas quotas = new(VillageInPieces);
    private int masterActor;

    public RoomPlayer Local { get; } = new(new(rooms.Values), renamed);

    public Room? Room { get; private set; }

    public IReadOnlyDictionary<int, RoomPlayer> Players => players;

    public RoomPlayer? Master => players.GetValueOrDefault(masterActor);

    public bool LocalIsMaster => Room is not null && masterActor == Local.ActorNumber;

    /// <summary>
    /// Reads the server's description of the room for a new member. Returns the name of the room's scene, empty if there is none yet.
    /// </summary>
    public string Enter(ref WireReader wire)
    {
        Local.ActorNumber = wire.Int();
        var room = new Room(wire.Text(), new(rooms.Values)) { MaxPlayers = wire.Count(), IsOpen = wire.Bool() };
        var scene = wire.Text();
        room.Properties.Read(ref wire);
        for (var left = wire.Items(); left > 0; left--)
            ReadPlayer(ref wire);
        masterActor = players.Keys.Min();
        Room = room;
        return scene;
    }

    public void Forget()
    {
        Room = null;
        players.Clear();
        quotas = new(VillageInPieces);
        masterActor = 0;
        Local.ActorNumber = 0;
        Local.Properties = new(rooms.Values);
    }

    public void Entered(ref WireReader wire)
    {
        var player = ReadPlayer(ref wire);
        rooms.Targets.Tell<IInRoomTarget>(target => target.OnPlayerEntered(player));
    }

    public void Left(int actor)
    {
        if (!players.Remove(actor, out var player))
            return;
        if (player.Quota is { } quota)
            quotas.Leave(quota);
        rooms.Targets.Tell<IInRoomTarget>(target => target.OnPlayerLeft(player));
    }

    public void MasterSwitched(int actor)
    {
        masterActor = actor;
        if (Master is { } master)
            rooms.Targets.Tell<IInRoomTarget>(target => target.OnMasterSwitched(master));
    }

    private RoomPlayer ReadPlayer(ref WireReader wire)
    {
        var actor = wire.Int();
        var player = actor == Local.ActorNumber ? Local : new RoomPlayer(new(rooms.Values))
        {
            ActorNumber = actor, Quota = quotas.Take(rooms.Clock.RealTime),
        };
        player.UserId = wire.Text();
        player.SetNickname(wire.Text());
        player.Properties.Read(ref wire);
        return players[actor] = player;
    }
}
