namespace Drelan.Engine;

/// <summary>
/// Makes an object one of those that all players of a room see. Whatever is spawned for a room has it with everything set
/// before the first callback of any of its components.
/// </summary>
public sealed class NetworkObject : Component
{
    /// <summary>For an object that stands in a scene from the start: 1 to 999, unique and the same in every game.</summary>
    public int SceneId { get; set; }

    /// <summary>The same for all players; 0 while it belongs to no room.</summary>
    public long Id { get; internal set; }

    /// <summary>The actor number of who owns it; 0 for what belongs to the room.</summary>
    public int OwnerActor { get; internal set; }

    /// <summary>What its maker passed along. Empty for objects of the scene.</summary>
    public object?[] CreationData { get; internal set; } = [];

    /// <summary>Who owns it; none when it belongs to the room or the owner is gone.</summary>
    public RoomPlayer? Owner => Engine.Rooms.Players.GetValueOrDefault(OwnerActor);

    /// <summary>Who moves it and answers for it: the owner, or the host for what belongs to the room.</summary>
    public RoomPlayer? Controller => OwnerActor == 0 ? Engine.Rooms.Master : Owner;

    /// <summary>Whether this player controls it.</summary>
    public bool IsMine => Controller is { IsLocal: true };

    /// <summary>
    /// Calls a method marked with <see cref="RemoteCallAttribute"/> on the object's copies at the receivers. The sender, when
    /// among them, runs it inside this call.
    /// </summary>
    public void Call(string method, Receivers receivers, params object?[] arguments) =>
        Engine.Rooms.Call(this, method, receivers, buffered: false, arguments);

    /// <summary>The same, and those who join later get it too, as long as the object lives.</summary>
    public void CallBuffered(string method, Receivers receivers, params object?[] arguments) =>
        Engine.Rooms.Call(this, method, receivers, buffered: true, arguments);

    public void Despawn() => Engine.Rooms.Despawn(this);
}
