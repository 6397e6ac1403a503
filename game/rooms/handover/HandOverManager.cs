using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Saves this player's unanswered requests and, on the host, the accepted ones. A request is sent when the asker has saved it, its answer
/// when the host has, so either game may be killed at any moment. A player who left before the answer asks for it when he is back. Messages
/// arrive in order, so the host has handled the request by then.
/// </summary>
[Singleton]
[PostResolveDependency(
    typeof(IPreferenceManager), typeof(ICloudPreferenceManager), typeof(IInventoryManager), typeof(IWorldInventoryManager),
    typeof(ICurrenciesManager), typeof(IDatabaseManager))]
public sealed class HandOverManager : Component, IHandOverManager, IPostResolved, IRoomEventTarget
{
    public const string UnansweredKey = "unanswered-hand-overs";
    private const string AcceptedKey = "accepted-hand-overs";

    /// <summary>
    /// The first value of messages about requests from an earlier visit. Other messages of that event start with the prefix of a
    /// collection.
    /// </summary>
    private const string Earlier = "ho";

    /// <summary>How many accepted requests of each player the host remembers. More than a player can have unanswered at a time.</summary>
    private const int Remembered = 256;

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    /// <summary>Requests that were made during this visit by their ids, with the callbacks of their owners.</summary>
    private readonly Dictionary<string, HandOver> current = [];

    /// <summary>See <see cref="AcceptWhile"/>.</summary>
    private readonly List<(string User, string Request, Func<bool> Condition)> acceptedForNow = [];

    /// <summary>User id of the host of this world, kept after he has left. Empty in the player's own world.</summary>
    private string? world;

    private bool hasAsked;

    public event Action<HandOver>? AcceptedLater;

    private List<HandOver> Unanswered => preferenceManager.LoadValue(UnansweredKey, new List<HandOver>());

    private Dictionary<string, List<string>> AcceptedRequests =>
        cloudPreferenceManager.LoadValue(AcceptedKey, new Dictionary<string, List<string>>());

    private string World => world ??= Engine.Rooms.Master is { IsLocal: false } host ? host.UserId : "";

    public void PostResolved()
    {
        _ = World;
        Engine.Rooms.AddTarget(this);
    }

    public void Begin(string requestId, HandOver handOver)
    {
        current.Add(requestId, handOver);
        Save(requestId, World, handOver);
    }

    public void ReturnLater(HandOver handOver) => Save(Guid.NewGuid().ToString(), "", handOver);

    public void End(string requestId, bool accepted)
    {
        var unanswered = Unanswered;
        if (unanswered.FindIndex(asked => asked.id == requestId) is not (>= 0 and var at))
            return;
        var handOver = current.Remove(requestId, out var own) ? own : unanswered[at];
        unanswered.RemoveAt(at);
        SaveUnanswered();
        if (!handOver.TrySettle(accepted))
            Settle(handOver, accepted);
    }

    public void Settle(HandOver handOver, bool accepted)
    {
        foreach (var (item, count) in accepted ? handOver.wanted : handOver.given)
            if (databaseManager.GetInfo<IItemInfo>(item) is { } info && count - (TryEquip(info, count) ? 1 : 0) is > 0 and var left)
                inventoryManager.AddToInventoryOrDropAsLoot(info, left);
        if (!accepted && handOver.givenGems > 0)
            currenciesManager.AddCurrencyAmount(CurrencyType.Gems, handOver.givenGems);
    }

    public void Accepted(string userId, string requestId)
    {
        var accepted = AcceptedRequests;
        if (!accepted.TryGetValue(userId, out var ids))
            accepted.Add(userId, ids = []);
        ids.Add(requestId);
        if (ids.Count > Remembered)
            ids.RemoveAt(0);
        cloudPreferenceManager.SaveValue(AcceptedKey, accepted);
        preferenceManager.SaveSoon();
    }

    public void AcceptWhile(string userId, string requestId, Func<bool> condition) => acceptedForNow.Add((userId, requestId, condition));

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code != NetworkEventCodes.RoomPropertiesSync
            || raised.Content is not object?[] { Length: 3 } content
            || !Earlier.Equals(content[0]))
            return;
        if (content is [_, true, string[] asked] && Engine.Rooms.IsMaster)
            preferenceManager.WhenSaved(() => Engine.Rooms.RaiseTo(
                NetworkEventCodes.RoomPropertiesSync, new object[] { Earlier, false, asked.Intersect(AcceptedBy(raised.Sender)).ToArray() },
                raised.Sender));
        else if (content is [_, false, string[] accepted] && raised.SentByHost)
            foreach (var request in EarlierOnes(World))
            {
                var handOver = Unanswered.Find(asked => asked.id == request)!;
                End(request, accepted.Contains(request));
                if (accepted.Contains(request))
                    AcceptedLater?.Invoke(handOver);
            }
    }

    protected override void OnUpdate()
    {
        // Wait until the player's character is there: items that don't fit into the bag are dropped at his feet.
        if (hasAsked || !Engine.Rooms.InRoom || playerManager.GetLocalPlayerTransform() is null)
            return;
        hasAsked = true;
        foreach (var request in EarlierOnes(""))
            End(request, accepted: false);
        if (Engine.Rooms.Master is { IsLocal: false } host && host.UserId == World && EarlierOnes(World) is { Length: > 0 } asked)
            Engine.Rooms.RaiseTo(NetworkEventCodes.RoomPropertiesSync, new object[] { Earlier, true, asked }, host.ActorNumber);
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    /// <summary>
    /// Equips an item that does not fit into the bag, if its slot or a weapon tab is free. This gives the player back what he wore and his
    /// weapons when his tomb was refused, as a tomb can hold more than the bag.
    /// </summary>
    private bool TryEquip(IItemInfo item, int count)
    {
        if (item is not EquipmentItemBase wear || inventoryManager.IsCanAddToInventory(item.GetName(), count))
            return false;
        if (wear is WeaponInfo weapon)
            inventoryManager.MakeRoomFor(weapon);
        if (inventoryManager.GetEquippedItem(wear.GetSlotType()) is not null)
            return false;
        inventoryManager.EquipItem(wear);
        return true;
    }

    /// <summary>Ids of the unanswered requests to that host which were made before this visit.</summary>
    private string[] EarlierOnes(string world) =>
        [.. Unanswered.Where(asked => asked.world == world && !current.ContainsKey(asked.id)).Select(asked => asked.id)];

    private IEnumerable<string> AcceptedBy(int actor) => Engine.Rooms.Players.TryGetValue(actor, out var player)
        ? AcceptedRequests.GetValueOrDefault(player.UserId, []).Concat(
            acceptedForNow.Where(asked => asked.User == player.UserId && asked.Condition()).Select(asked => asked.Request))
        : [];

    private void Save(string requestId, string host, HandOver handOver)
    {
        // The saved request outlives the scene, so it must not keep the callbacks of its owner.
        Unanswered.Add(new()
        {
            id = requestId,
            world = host,
            wanted = new(handOver.wanted),
            given = new(handOver.given),
            givenGems = handOver.givenGems,
        });
        SaveUnanswered();
    }

    private void SaveUnanswered()
    {
        preferenceManager.SaveValue(UnansweredKey, Unanswered);
        preferenceManager.SaveSoon();
    }
}
