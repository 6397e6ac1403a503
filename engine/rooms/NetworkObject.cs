using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>
/// Makes an object one of those that all players of a room see. Only recipes that have it can be spawned for a room; everything in
/// it is set before the first callback of any component.
/// </summary>
public sealed class NetworkObject : Component
{
    private RoomsClient? rooms;
    private IStateStream[]? streams;

    /// <summary>For an object that stands in a scene from the start: 1 to 999, unique and the same in every game.</summary>
    public int SceneId { get; set; }

    /// <summary>The same for all players; 0 while it belongs to no room.</summary>
    public long Id { get; internal set; }

    /// <summary>The actor number of who owns it; 0 for what belongs to the room.</summary>
    public int OwnerActor { get; private set; }

    /// <summary>What its maker passed along. Empty for objects of the scene.</summary>
    public object?[] CreationData { get; internal set; } = [];

    /// <summary>Who owns it, also when he has left; none when it belongs to the room.</summary>
    public RoomPlayer? Owner { get; private set; }

    /// <summary>Who moves it and answers for it: the owner, or the host for what belongs to the room.</summary>
    public RoomPlayer? Controller => OwnerActor == 0 ? Rooms.Master : Owner;

    /// <summary>Whether this player controls it. Nobody does any more once the room is left.</summary>
    public bool IsMine => Controller is { IsLocal: true } && Rooms.Objects.Find(Id) == this;

    /// <summary>Whether who owns it has made it, and nobody has given it to him.</summary>
    public bool IsOfItsMaker => Protocol.ActorOf(Id) == OwnerActor;

    internal StreamState StreamState { get; } = new();

    /// <summary>In the order of the tree, which is that of the template and so the same for all.</summary>
    internal IStateStream[] Streams => streams ??= [.. SceneObject.AllBelow<IStateStream>(inactiveToo: true)];

    private RoomsClient Rooms => rooms ??= Engine.Module<RoomsClient>();

    /// <summary>
    /// Calls a method marked with <see cref="RemoteCallAttribute"/> on the object's copies at the receivers. The sender, when
    /// among them, runs it inside this call.
    /// </summary>
    public void Call(string method, Receivers receivers, params object?[] arguments) =>
        Rooms.Objects.Call(this, method, receivers, buffered: false, arguments);

    /// <summary>The same, and those who join later get it too, as long as the object lives.</summary>
    public void CallBuffered(string method, Receivers receivers, params object?[] arguments) =>
        Rooms.Objects.Call(this, method, receivers, buffered: true, arguments);

    /// <summary>Takes it away for everybody. Only its controller can.</summary>
    public void Despawn() => Rooms.Objects.Despawn(this);

    /// <summary>Gives it to another player. All are told by <see cref="IOwnershipTarget"/>.</summary>
    public void TransferOwnership(RoomPlayer player) => Rooms.Objects.TransferOwnership(this, player);

    internal void SetOwner(int actor, RoomPlayer? player) => (OwnerActor, Owner) = (actor, player);

    protected override void OnCreated()
    {
        if (SceneId > 0)
            Rooms.Objects.Place(this);
    }

    protected override void OnDestroyed() => Rooms.Objects.End(this);
}
