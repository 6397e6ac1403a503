using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A player's connection to the rooms in which worlds are shared. Targets are called on the main thread at the start of a frame; in
/// <see cref="OfflineMode"/>, mostly inside the call that caused the report.
/// </summary>
public interface IRoomsClient
{
    /// <summary>Whether this player is connected to a server or plays offline.</summary>
    bool Connected { get; }

    /// <summary>Whether the server has welcomed this player, who can now create or join a room.</summary>
    bool ConnectedAndReady { get; }

    /// <summary>
    /// Why the server has ended the last connection, as readable text. Empty if the connection has ended in another way.
    /// </summary>
    string Refusal { get; }

    bool InRoom { get; }

    /// <summary>
    /// Whether this player plays alone, without a network. Switching it on while connected throws. Targets are not told of the switch.
    /// </summary>
    bool OfflineMode { get; set; }

    /// <summary>Whether this player is the room's host; false outside a room.</summary>
    bool IsMaster { get; }

    /// <summary>Whether a request to create or join a room has not been answered yet.</summary>
    bool Joining { get; }

    /// <summary>Whether the room's scene is loading in this game. All other messages from the room wait meanwhile.</summary>
    bool LoadingScene { get; }

    Room? CurrentRoom { get; }

    /// <summary>The player of this game. The nickname and properties can be set at any time.</summary>
    RoomPlayer LocalPlayer { get; }

    /// <summary>The room's host; null outside a room.</summary>
    RoomPlayer? Master { get; }

    /// <summary>All players in the room by actor number, this player included.</summary>
    IReadOnlyDictionary<int, RoomPlayer> Players { get; }

    /// <summary>The version of the game. All copies of one build have the same.</summary>
    string AppVersion { get; }

    /// <summary>How many times a second the states of networked objects are sent.</summary>
    int StreamRate { get; set; }

    /// <summary>
    /// Whether to load the scene that the host loads for the room. While this is false, that scene waits, and all other messages from the
    /// room with it.
    /// </summary>
    bool FollowHostScene { get; set; }

    /// <summary>The clock that all players of a server share, in seconds.</summary>
    double ServerNow { get; }

    /// <summary>Encodes the values that are sent to other players. Types of the game are registered here.</summary>
    RoomValues Values { get; }

    /// <summary>
    /// Adds an object that is told what happens, through each interface in RoomTargets.cs that it implements. Targets are called in the
    /// order in which they were added.
    /// </summary>
    void AddTarget(object target);

    void RemoveTarget(object target);

    /// <summary>Sets who may send events with this code. Events with a code that was not declared are dropped.</summary>
    void DeclareEvent(byte code, SentBy senders);

    /// <summary>The server address that friends need to find the same rooms; null while the server is on this machine.</summary>
    string? Address { get; }

    void Connect(RoomsSettings? settings = null);

    /// <summary>
    /// Ends the connection. <see cref="IConnectionTarget.OnDisconnected"/> is called on a later frame. Does nothing in
    /// <see cref="OfflineMode"/>.
    /// </summary>
    void Disconnect();

    /// <summary>
    /// Asks for a new room of that name. Returns false if this player is not connected, is in a room, or waits for another answer.
    /// </summary>
    bool Create(string name, RoomOptions options);

    bool Join(string name);

    /// <summary>
    /// Leaves the room at once. <see cref="IRoomTarget.OnLeftRoom"/> is called on the next frame. The server reserves the player's place
    /// for <see cref="RoomOptions.PlayerTimeToLive"/>.
    /// </summary>
    void Leave();

    /// <summary>Opens the room for new players, or closes it to them. Does nothing if this player is not the host.</summary>
    void SetOpen(bool open);

    /// <summary>
    /// Changes entries of the room's table; a null value removes an entry. The other players receive all entries together.
    /// </summary>
    /// <param name="safe">
    /// Writes only if the server still has the values that this client knows for all these entries. Otherwise nothing is written, and no
    /// error is reported.
    /// </param>
    void SetRoom(IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false);

    /// <summary>
    /// Whether the server has not confirmed this player's newest write of this entry of the room's table yet; safe writes don't count.
    /// Until then, targets may be told of older values, which the table ignores.
    /// </summary>
    bool IsOwnWritePending(string key);

    /// <summary>
    /// Whether this player may write this entry of the room's table. The host may write all; a guest may add new ones and change those that
    /// he wrote last. Not checked here: the server refuses new <see cref="RoomOptions.HostKeys"/> from a guest.
    /// </summary>
    bool MayWrite(string key);

    /// <summary>Changes entries of a player's table, as <see cref="SetRoom"/> does for the room. A guest can change only his own.</summary>
    void SetPlayer(int actor, IEnumerable<KeyValuePair<string, object?>> entries, bool safe = false);

    /// <summary>
    /// Sends an event. With <see cref="Receivers.All"/>, the sender gets his own copy back from the server, so that all players see events
    /// in the same order.
    /// </summary>
    void Raise(byte code, object? content, Receivers receivers, EventCache cache = EventCache.None);

    /// <summary>Sends an event to certain players; the sender may be one of them.</summary>
    void RaiseTo(byte code, object? content, params ReadOnlySpan<int> actors);

    /// <summary>
    /// Creates an object for everybody in the room, owned by this player. The template needs a <see cref="NetworkObject"/>. Outside a room,
    /// the object exists for this player only.
    /// </summary>
    /// <param name="data">
    /// Values that the object can read from <see cref="NetworkObject.CreationData"/>, from its first callback on.
    /// </param>
    SceneObject Spawn(string template, Vector3 position, Quaternion rotation, params object?[] data);

    /// <summary>
    /// Creates an object that belongs to the room and is controlled by the current host. Returns null if this player is not the host.
    /// </summary>
    SceneObject? SpawnForRoom(string template, Vector3 position, Quaternion rotation, params object?[] data);

    /// <summary>
    /// Loads a scene for everybody in the room and for those who join later. Does nothing while a scene is loading, or if this player is
    /// not the host.
    /// </summary>
    void LoadSceneForRoom(string scene);
}

public static class RoomsAccess
{
    extension(GameEngine engine)
    {
        public IRoomsClient Rooms => engine.Module<IRoomsClient>();
    }
}
