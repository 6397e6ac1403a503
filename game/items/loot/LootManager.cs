using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Global.Tutorial;

namespace Drelan.Kesh.Mission.Loot;

/// <summary>Drops the loot of creatures. Only the host rolls it, so that it is dropped once.</summary>
[Singleton]
[PostResolveDependency]
public sealed class LootManager : Component, ILootManager, IPostResolved, IRoomEventTarget
{
    /// <summary>Larger than any multiplier in normal play. Limits what other clients can ask for.</summary>
    private const float MaxMultiplier = 10;

    /// <summary>More requests than a player can cause in a second. The host ignores further ones.</summary>
    private const int MostInASecond = 20;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IMobManager mobManager = null!;

    /// <summary>The creatures whose loot has been dropped.</summary>
    private readonly HashSet<long> looted = [];

    /// <summary>How many requests each player has sent within the current second.</summary>
    private readonly Dictionary<int, int> asked = [];
    private int second;

    public void PostResolved() => Engine.Rooms.AddTarget(this);

    public void Add(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier)
    {
        if (databaseManager.FindInfo<LootInfo>(lootName) is not { } loot)
            return;
        var items = tutorialManager.IsTutorialActive()
            ? loot.GetOneRandomItem(databaseManager)
            : loot.GetRandomItems(databaseManager, lootMultiplier);
        worldInventoryManager.AddAll(items, place, rotation);
    }

    public void SendLootEvent(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier, long creature = 0)
    {
        if (Engine.Rooms.Master is { } master)
            Engine.Rooms.RaiseTo(NetworkEventCodes.SpawnLoot, new object[] { lootName, place, rotation, lootMultiplier, creature },
                master.ActorNumber);
    }

    public void DropOnce(string lootName, Vector3 place, Quaternion rotation, float lootMultiplier, long creature)
    {
        if (Engine.Rooms.IsMaster && float.IsFinite(lootMultiplier) && looted.Add(creature))
            Add(lootName, place, rotation, Math.Clamp(lootMultiplier, 0, MaxMultiplier));
    }

    public void OnEvent(RoomEvent raised)
    {
        if (Engine.Rooms.IsMaster && raised is { Code: NetworkEventCodes.SpawnLoot, Content: object?[] content }
            && content is [string lootName, Vector3 place, Quaternion rotation, float multiplier, long creature, ..]
            && float.IsFinite(multiplier) && float.IsFinite(place.LengthSquared()) && IsInPace(raised.Sender)
            && (creature == 0 || Owns(raised.Sender, creature) && looted.Add(creature)))
            Add(lootName, place, rotation, Math.Clamp(multiplier, 0, MaxMultiplier));
    }

    /// <summary>
    /// Whether a player owns a creature. Otherwise, a tampered game could ask for the loot of living creatures, which would then leave
    /// nothing when they die.
    /// </summary>
    private bool Owns(int player, long creature) => mobManager.GetNearMobs(float.PositiveInfinity)
        .Exists(mob => mob.NetworkObject.Id == creature && mob.NetworkObject.OwnerActor == player);

    private bool IsInPace(int player)
    {
        if ((int)Engine.Clock.RealTime != second)
            asked.Clear();
        second = (int)Engine.Clock.RealTime;
        asked[player] = asked.GetValueOrDefault(player) + 1;
        return asked[player] <= MostInASecond && Engine.Rooms.Players.GetValueOrDefault(player)?.MayAdd(1) == true;
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);
}
