using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A player's door to the rooms in which a world is shared. Reports reach the targets on the main thread, once a frame and
/// never inside the call that caused them; in <see cref="OfflineMode"/>, always inside it.
/// </summary>
public interface IRoomsClient
{
    /// <summary>Connected to a server, or playing offline.</summary>
    bool Connected { get; }

    /// <summary>Connected, greeted by the server, and free to create, join or play.</summary>
    bool ConnectedAndReady { get; }

    bool InRoom { get; }

    /// <summary>A private world of one. Can be switched on only while not connected; neither switch is reported.</summary>
    bool OfflineMode { get; set; }

    /// <summary>Whether this player is the room's host; false outside a room.</summary>
    bool IsMaster { get; }

    /// <summary>A create or join has been asked for and not answered yet.</summary>
    bool Joining { get; }

    /// <summary>The room's scene is being loaded here. All else from the room waits meanwhile.</summary>
    bool LoadingScene { get; }

    Room? CurrentRoom { get; }

    /// <summary>This player. Its nickname and properties can be set at any time.</summary>
    RoomPlayer LocalPlayer { get; }

    /// <summary>The room's host; none outside a room.</summary>
    RoomPlayer? Master { get; }

    /// <summary>Everybody in the room, this player included, by actor number.</summary>
    IReadOnlyDictionary<int, RoomPlayer> Players { get; }

    /// <summary>The same text for every copy of one build.</summary>
    string AppVersion { get; }

    /// <summary>How often a second the state of networked objects is sent.</summary>
    int StreamRate { get; set; }

    /// <summary>
    /// Load the scene that the host loads for the room. While it is off, a scene that is due waits, and all else from the
    /// room with it.
    /// </summary>
    bool FollowHostScene { get; set; }

    /// <summary>The clock that all players of a server share, in seconds.</summary>
    double ServerNow { get; }

    /// <summary>The kinds of values that can travel.</summary>
    RoomValues Values { get; }

    /// <summary>
    /// Adds a receiver of reports, of whichever interfaces in RoomTargets.cs it implements. They are called in the order of
    /// their adding.
    /// </summary>
    void AddTarget(object target);

    void RemoveTarget(object target);

    /// <summary>Says who may send the event of that code. Events nobody declared are dropped.</summary>
    void DeclareEvent(byte code, SentBy senders);

    /// <summary>What friends have to know to find the same rooms; none while these are on this machine.</summary>
    string? Address { get; }

    void Connect(RoomsSettings? settings = null);

    /// <summary>Ends in <see cref="IConnectionTarget.OnDisconnected"/>, on a later frame.</summary>
    void Disconnect();

    /// <summary>Asks for a new room of that name; false when another create or join is under way, or none is possible now.</summary>
    bool Create(string name, RoomOptions options);

    bool Join(string name);

    /// <summary>
    /// Leaves the room at once; <see cref="IRoomTarget.OnLeftRoom"/> comes with the next frame. The place is kept for a while.
    /// </summary>
    void Leave();

    /// <summary>Host only: lets new players in, or no longer.</summary>
    void SetOpen(bool open);

    /// <summary>Changes entries of the room's table; null removes one. All entries arrive together.</summary>
    /// <param name="safe">
    /// Only if all these entries still are as this client knows them; otherwise the whole write is lost without a word.
    /// </param>
    void SetRoom(IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false);

    /// <summary>
    /// Whether a plain write of this entry of the room's table has not been reported yet. What is reported meanwhile is older,
    /// and does not show in the table.
    /// </summary>
    bool IsOwnWritePending(string key);

    /// <summary>
    /// Whether this player writes this entry of the room's table by himself: the host writes all, a guest what is new and what he wrote
    /// last. The server takes no <see cref="RoomOptions.HostKeys"/> from a guest, though they are new.
    /// </summary>
    bool MayWrite(string key);

    /// <summary>The same for the table of a player.</summary>
    void SetPlayer(int actor, IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false);

    /// <summary>
    /// Sends an event. With <see cref="Receivers.All"/> the own copy comes back through the server, so that all see one order.
    /// </summary>
    void Raise(byte code, object? content, Receivers receivers, EventCache cache = EventCache.None);

    /// <summary>Sends an event to certain players; the sender may be one of them.</summary>
    void RaiseTo(byte code, object? content, params ReadOnlySpan<int> actors);

    /// <summary>
    /// Makes an object for everybody in the room, owned by this player. Its recipe has a <see cref="NetworkObject"/>, through which it
    /// is called, given away and taken away again. Outside a room it is for this player alone.
    /// </summary>
    /// <param name="data">What the object can read from its <see cref="NetworkObject.CreationData"/> in its first callback.</param>
    SceneObject Spawn(string template, Vector3 position, Quaternion rotation, params object?[] data);

    /// <summary>Makes an object that belongs to the room and is controlled by whoever is host. None when this player is not.</summary>
    SceneObject? SpawnForRoom(string template, Vector3 position, Quaternion rotation, params object?[] data);

    /// <summary>Host only: loads a scene for everybody, also for those who join later.</summary>
    void LoadSceneForRoom(string scene);
}

public static class RoomsAccess
{
    extension(GameEngine engine)
    {
        public IRoomsClient Rooms => engine.Module<IRoomsClient>();
    }
}
