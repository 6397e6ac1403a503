using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>
/// Shares an object with all players of a room. Only templates with this component can be spawned in a room. Its properties are set before
/// the first callback of any component of the object.
/// </summary>
public sealed class NetworkObject : Component
{
    private RoomsClient? rooms;
    private IStateStream[]? streams;

    /// <summary>
    /// Identifies an object that is part of a scene from the start: 1 to 999, unique, and the same for all players. 0 for spawned objects.
    /// </summary>
    public int SceneId { get; set; }

    /// <summary>Whether only the host can spawn the object, by <see cref="IRoomsClient.SpawnForRoom"/>.</summary>
    public bool IsOfHost { get; set; }

    /// <summary>The object's number, the same for all players; 0 for an object that was spawned outside a room.</summary>
    public long Id { get; internal set; }

    /// <summary>The actor number of the owner; 0 if the object belongs to the room.</summary>
    public int OwnerActor { get; private set; }

    /// <summary>The values that were passed to <see cref="IRoomsClient.Spawn"/>. Empty for objects that are part of the scene.</summary>
    public object?[] CreationData { get; internal set; } = [];

    /// <summary>The owner, even if he has left the room; null if the object belongs to the room.</summary>
    public RoomPlayer? Owner { get; private set; }

    /// <summary>
    /// The player whose game moves the object and decides about it: the owner, or the host if the object belongs to the room.
    /// </summary>
    public RoomPlayer? Controller => OwnerActor == 0 ? Rooms.Master : Owner;

    /// <summary>Whether this player controls the object. Always false outside a room.</summary>
    public bool IsMine => Controller is { IsLocal: true } && Rooms.Objects.Find(Id) == this;

    /// <summary>Whether the object still belongs to its first owner. False once it was transferred to another player.</summary>
    public bool IsOfItsMaker => Protocol.ActorOf(Id) == OwnerActor;

    internal StreamState StreamState { get; } = new();

    /// <summary>
    /// The components that send state, in the order of the object's tree. All players use the same template, so the order is the same for
    /// all.
    /// </summary>
    internal IStateStream[] Streams => streams ??= [.. SceneObject.AllBelow<IStateStream>(inactiveToo: true)];

    private RoomsClient Rooms => rooms ??= Engine.Module<RoomsClient>();

    /// <summary>
    /// Calls a method marked with <see cref="RemoteCallAttribute"/> on the receivers' copies of this object. If this player is a receiver
    /// too, the method has run when this call returns.
    /// </summary>
    public void Call(string method, Receivers receivers, params object?[] arguments) =>
        Rooms.Objects.Call(this, method, receivers, buffered: false, arguments);

    /// <summary>Like <see cref="Call"/>, but players who join later get the call too, as long as the object exists.</summary>
    public void CallBuffered(string method, Receivers receivers, params object?[] arguments) =>
        Rooms.Objects.Call(this, method, receivers, buffered: true, arguments);

    /// <summary>Removes the object for everybody. Only its controller can do this.</summary>
    public void Despawn() => Rooms.Objects.Despawn(this);

    /// <summary>
    /// Gives the object to another player. Only its owner can do this. All players are told through <see cref="IOwnershipTarget"/>.
    /// </summary>
    public void TransferOwnership(RoomPlayer player) => Rooms.Objects.TransferOwnership(this, player);

    internal void SetOwner(int actor, RoomPlayer? player) => (OwnerActor, Owner) = (actor, player);

    protected override void OnCreated()
    {
        if (SceneId > 0)
            Rooms.Objects.Place(this);
    }

    protected override void OnDestroyed() => Rooms.Objects.End(this);
}
