using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The tombs that hold the belongings of dead players. A tomb is hidden after a while, but keeps its contents.</summary>
internal sealed class Tombs(BoxManager boxes) : ISubBean
{
    /// <summary>Separates the user id of a tomb's owner from the rest of the tomb's id.</summary>
    private const char OwnerEnd = '/';

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly IMapManager mapManager = null!;

    private IEnumerable<BoxInstance> Mine => boxes.All.Where(IsMine);

    public bool IsMine(BoxInstance box) => box.type == BoxType.Tomb && box.ownerId == playersIdManager.GetLocalPlayerId();

    /// <summary>
    /// Whether a tomb belongs to a guest. Its id begins with the user id of its owner: unlike a player id, nobody else can claim that. True
    /// for all tombs from earlier versions, whose ids don't tell.
    /// </summary>
    public static bool IsOf(RoomPlayer guest, BoxInstance tomb) =>
        tomb.id.IndexOf(OwnerEnd) is var end && (end < 0 || tomb.id[..end] == guest.UserId);

    public string? Make(InventoryState state, Vector3 position, Quaternion rotation, Guid ownerId)
    {
        var player = GameEngine.Current.Rooms.LocalPlayer;
        var tomb = new BoxInstance($"{player.UserId}{OwnerEnd}{Guid.NewGuid()}")
        {
            type = BoxType.Tomb,
            title = $"{player.Nickname} {BoxInstance.TombWord} {playerManager.GetDeathCount()}",
            ownerId = ownerId,
            markId = Guid.NewGuid(),
            createTime = boxes.Now,
            visible = true,
            position = position,
            rotation = rotation,
            currentWeaponIndex = state.currentWeapon,
        };
        var content = TombContent.Of(state, tomb.id);
        if (content.Items.Count == 0)
            return null;
        (tomb.size, tomb.savedWeapons) = (content.Size, content.SavedWeapons);
        boxes.UpdateBox(tomb);
        // If the host has no such tomb, the player wears and carries everything again. If he has left meanwhile, it goes into his bag.
        foreach (var some in content.Items.Chunk(RoomPropertiesMultySync<InventoryItem>.MostRequested))
            boxes.ConcurrentChange(
                [.. some.Select(item => new InventoryItem("") { stackSize = 0, boxId = tomb.id, slot = item.slot })], some, null,
                new() { given = Sums(some), TakeBack = () => inventoryManager.TakeTomb(tomb, some) });
        return tomb.id;
    }

    /// <summary>Takes contents of the tomb. If they are asked for twice, the second request finds them gone and is refused.</summary>
    public void Take(BoxInstance tomb, InventoryItem[] content)
    {
        // An empty tomb needs a request too, as the answer removes it.
        foreach (var some in content.Chunk(RoomPropertiesMultySync<InventoryItem>.MostRequested).DefaultIfEmpty([]))
            boxes.ConcurrentChange(some, [.. some.Select(item => new InventoryItem(item) { stackSize = 0 })], null, new()
            {
                wanted = Sums(some),
                Receive = () =>
                {
                    inventoryManager.TakeTomb(tomb, some);
                    // Items that were still on their way into the tomb when it was opened stay for the next time.
                    if (!boxes.GetBoxItems(tomb.id).Any())
                        boxes.Forget(tomb);
                },
            });
    }

    public void Summon()
    {
        var here = playerManager.GetLocalPlayerPosition();
        boxes.UpdateBoxes(Mine.Select(tomb => new BoxInstance(tomb) { visible = true, createTime = boxes.Now, position = here }));
    }

    public void SetTimer(long milliSec)
    {
        var time = boxes.Now + milliSec - boxes.TombLiveTimeMilliSec();
        boxes.UpdateBoxes(Mine.Where(tomb => tomb.IsVisible()).Select(tomb => new BoxInstance(tomb) { createTime = time }));
    }

    public Dictionary<BoxInstance, int> WithPrices() => Mine.ToDictionary(tomb => tomb, tomb => (int)MathF.Ceiling(
        boxes.GetBoxItems(tomb.id).Sum(item => databaseManager.GetInfo<IItemInfo>(item.itemId)!.GetCost() * item.stackSize)));

    public bool IsOneWaiting() => Mine.Any(tomb => tomb.IsVisible() && boxes.GetBoxItems(tomb.id).Any());

    /// <summary>Called once a second: on the host, hides the tombs whose time is over.</summary>
    public void HideOld()
    {
        if (GameEngine.Current.Rooms.IsMaster && timeManager.GetServerTime(out var now))
            boxes.UpdateBoxes(boxes.All
                .Where(box => box.type == BoxType.Tomb && box.IsVisible() && box.createTime + boxes.TombLiveTimeMilliSec() < now)
                .Select(tomb => new BoxInstance(tomb) { visible = false }));
    }

    /// <summary>Keeps a mark on the shared map for every visible tomb.</summary>
    public void Mark(BoxInstance? old, BoxInstance? tomb)
    {
        // All players see the same tombs, so only the host marks them.
        if ((tomb ?? old)!.type != BoxType.Tomb || !GameEngine.Current.Rooms.IsMaster)
            return;
        var (was, isSeen) = (old?.IsVisible() == true, tomb?.IsVisible() == true);
        if (isSeen && !was)
            mapManager.AddSyncMark(new MapMark(tomb!));
        else if (isSeen && tomb!.position != old!.position)
            mapManager.UpdateSyncMark(new MapMark(tomb));
        else if (was && !isSeen)
            mapManager.RemoveSyncMark(new MapMark(old!));
    }

    internal static Dictionary<string, int> Sums(IEnumerable<InventoryItem> items) =>
        items.GroupBy(item => item.itemId).ToDictionary(group => group.Key, group => group.Sum(item => item.stackSize));
}
