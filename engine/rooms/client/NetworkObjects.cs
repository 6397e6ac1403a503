using System.Numerics;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Keeps the networked objects of the room, and handles their spawning, calls, transfers and removal.</summary>
internal sealed class NetworkObjects(RoomsClient rooms)
{
    private readonly Dictionary<long, NetworkObject> spawned = [];
    private readonly Dictionary<long, NetworkObject> placed = [];
    private readonly WireWriter message = new();
    private int ownCount;
    private long lastRoomId;

    public IEnumerable<NetworkObject> All => spawned.Values.Concat(placed.Values);

    public NetworkObject? Find(long id) => spawned.GetValueOrDefault(id) ?? placed.GetValueOrDefault(id);

    /// <summary>Registers an object that is part of its scene from the start.</summary>
    public void Place(NetworkObject networkObject)
    {
        if (networkObject.SceneId is < 1 or >= (int)Protocol.FirstSpawned)
            throw new InvalidOperationException($"{networkObject}: the scene id has to be between 1 and {Protocol.FirstSpawned - 1}.");
        networkObject.Id = networkObject.SceneId;
        placed[networkObject.Id] = networkObject;
    }

    /// <summary>Resets the counters for new ids. Called when a room has been entered.</summary>
    public void Begin() => (ownCount, lastRoomId) = (0, Protocol.FirstSpawned - 1);

    /// <summary>Forgets the spawned objects when the room is left. They stay in the scene, but are no longer shared.</summary>
    public void Forget() => spawned.Clear();

    public SceneObject Spawn(string template, Vector3 position, Quaternion rotation, bool forRoom, object?[] data)
    {
        var recipe = rooms.Templates[template];
        if (recipe.Model.Get<NetworkObject>() is null)
            throw new ArgumentException($"'{template}' has no {nameof(NetworkObject)}. Add one to its recipe.", nameof(template));
        if (!rooms.InRoom)
            return Make(recipe, position, rotation, 0, forRoom ? 0 : rooms.LocalPlayer.ActorNumber, data);
        var owner = forRoom ? 0 : rooms.LocalPlayer.ActorNumber;
        var id = forRoom ? ++lastRoomId : ((long)owner << 32) | (uint)++ownCount;
        // Tell the others first: the object may call its own remote methods in its first callbacks, and they must find it.
        Begin(ToServer.Spawn, id).Text(recipe.Path);
        message.Vector(position);
        message.Rotation(rotation);
        rooms.Values.Write(message, data);
        rooms.Send(message);
        return Make(recipe, position, rotation, id, owner, data);
    }

    public void Spawned(ref WireReader wire)
    {
        var (id, owner, path) = (wire.Long(), wire.Int(), wire.Text());
        var (position, rotation) = (wire.Vector(), wire.Rotation());
        if (rooms.Values.Read(ref wire) is not object?[] data)
            throw new WireException("The creation data is not a list.");
        if (owner == 0)
            lastRoomId = Math.Max(lastRoomId, id);
        if (!rooms.Templates.TryFind(path, out var template))
            throw new WireException($"There is no template '{path}'.");
        // Other players may only spawn templates that are meant for it, not everything that this game can create.
        if (template.Model.Get<NetworkObject>() is not { } model)
            throw new WireException($"Players can't spawn '{path}', as it has no {nameof(NetworkObject)}.");
        if (model.IsOfHost && owner != 0)
            throw new WireException($"Only the host can spawn '{path}'.");
        if (!spawned.ContainsKey(id))
            Make(template, position, rotation, id, owner, data);
    }

    public void Despawn(NetworkObject networkObject)
    {
        if (spawned.GetValueOrDefault(networkObject.Id) == networkObject)
        {
            if (!networkObject.IsMine)
            {
                rooms.Log.Warning("Only the controller of an object can despawn it.", networkObject);
                return;
            }
            End(networkObject);
        }
        networkObject.SceneObject.Destroy();
    }

    /// <summary>Stops tracking the object, and tells the others that it is gone if this player controls it.</summary>
    public void End(NetworkObject networkObject)
    {
        if (placed.GetValueOrDefault(networkObject.Id) == networkObject)
            placed.Remove(networkObject.Id);
        if (spawned.GetValueOrDefault(networkObject.Id) != networkObject)
            return;
        var mine = networkObject.IsMine;
        spawned.Remove(networkObject.Id);
        // When the game ends, the server removes the player's own objects. The others need those of the room until they know that he has
        // left.
        if (!mine || !networkObject.Engine.Running)
            return;
        Begin(ToServer.Despawn, networkObject.Id);
        rooms.Send(message);
    }

    public void Despawned(long id)
    {
        // Nobody else can remove an object of the host: the server had no space for it, and no other player has seen it.
        if (rooms is { IsMaster: true, CurrentRoom: { } room } && spawned.GetValueOrDefault(id) is { IsMine: true })
        {
            room.IsIncomplete = true;
            return;
        }
        // Destroy it at once: its callbacks may need the owner, whose leaving can be the next message.
        if (spawned.Remove(id, out var networkObject) && networkObject.IsAlive())
            networkObject.SceneObject.DestroyNow();
    }

    public void Call(NetworkObject networkObject, string method, Receivers receivers, bool buffered, object?[] arguments)
    {
        if (networkObject.Id == 0 && networkObject.SceneId > 0)
            Place(networkObject);
        if (!rooms.InRoom || Find(networkObject.Id) != networkObject)
            return;
        var runsHere = receivers == Receivers.All || (receivers == Receivers.Master && rooms.IsMaster);
        if (!runsHere || receivers == Receivers.All)
        {
            Begin(ToServer.Call, networkObject.Id).Byte((byte)receivers);
            message.Bool(buffered);
            message.Text(method);
            rooms.Values.Write(message, arguments);
            rooms.Send(message);
        }
        if (runsHere)
            Invoke(networkObject, method, arguments, new(rooms.LocalPlayer.ActorNumber, rooms.IsMaster), networkObject.IsMine);
    }

    public void Called(ref WireReader wire)
    {
        var (id, sender, standing, method) = (wire.Long(), wire.Int(), (Standing)wire.Byte(), wire.Text());
        // The object may have gone while the call was on its way.
        if (Find(id) is not { } networkObject)
            return;
        if (rooms.Values.Read(ref wire) is not object?[] arguments)
            throw new WireException("The arguments of a call are not a list.");
        Invoke(networkObject, method, arguments, new(sender, standing.HasFlag(Standing.Master)), standing.HasFlag(Standing.Controller));
    }

    public void TransferOwnership(NetworkObject networkObject, RoomPlayer player)
    {
        if (!networkObject.IsMine || networkObject.OwnerActor == 0)
            return;
        Begin(ToServer.GiveOwner, networkObject.Id).Int(player.ActorNumber);
        rooms.Send(message);
    }

    public void OwnerChanged(long id, int from, int to)
    {
        if (Find(id) is not { } networkObject)
            return;
        var before = rooms.Players.GetValueOrDefault(from);
        networkObject.SetOwner(to, rooms.Players.GetValueOrDefault(to));
        rooms.Targets.Tell<IOwnershipTarget>(target => target.OnOwnershipTransferred(networkObject, before));
    }

    public void TransferFailed(long id)
    {
        if (Find(id) is { } networkObject)
            rooms.Targets.Tell<IOwnershipTarget>(target => target.OnTransferFailed(networkObject));
    }

    private WireWriter Begin(ToServer kind, long id)
    {
        message.Clear().Byte((byte)kind);
        message.Long(id);
        return message;
    }

    private void Invoke(NetworkObject networkObject, string method, object?[] arguments, CallInfo info, bool byController)
    {
        if (RemoteCalls.Invoke(networkObject, method, arguments, info, byController) is { } fault)
            rooms.Log.Warning($"A call of player {info.Sender} was dropped: {fault}.", networkObject);
    }

    private SceneObject Make(Template template, Vector3 position, Quaternion rotation, long id, int owner, object?[] data) =>
        template.Instantiate(null, position, rotation, instance =>
        {
            var networkObject = instance.Get<NetworkObject>()!;
            networkObject.Id = id;
            networkObject.SetOwner(owner, rooms.Players.GetValueOrDefault(owner));
            networkObject.CreationData = data;
            if (id != 0)
                spawned[id] = networkObject;
        });
}
