using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The items that a player needs to call a boss. They are taken from him when the boss appears. If the world ends before the boss dies or
/// leaves, he gets them back in the next world. If a guest leaves, his connection breaks or his game is killed, his friends may fight on: the
/// host decides whether he gets them back when he is there again.
/// </summary>
internal sealed class BossPayment(BossArena arena) : IPostInject, IRoomEventTarget, IInRoomTarget
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IHandOverManager handOverManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly IRoomsClient rooms = arena.Engine.Rooms;

    /// <summary>Id of the payment for the boss whom the local player has called, until a boss comes. Otherwise null.</summary>
    private string? promised;

    /// <summary>What the local player has last paid for a boss in a friend's world, until that boss is gone; otherwise null.</summary>
    private HandOver? paidAsGuest;

    /// <summary>What the local player has paid for the present boss in a friend's world, or null.</summary>
    private HandOver? PaidForPresentBoss =>
        arena.Boss is { } boss && paidAsGuest?.id.StartsWith(PaymentsOf(CallerOf(boss)), StringComparison.Ordinal) == true
            ? paidAsGuest : null;

    public void PostInject()
    {
        handOverManager.AcceptedLater += Resume;
        rooms.AddTarget(this);
    }

    public void Dispose()
    {
        handOverManager.AcceptedLater -= Resume;
        rooms.RemoveTarget(this);
    }

    /// <summary>Whether the local player has all items.</summary>
    public bool IsAffordable()
    {
        // Asked in every physics step: a loop by index allocates nothing.
        for (var i = 0; i < arena.ItemsNeeded.Count; i++)
            if (CountOf(arena.ItemsNeeded[i]) < arena.ItemsNeeded[i].NeededAmount)
                return false;
        return true;
    }

    /// <summary>Lists the items that the player lacks, with the number that he has and the number needed.</summary>
    public string TellMissing()
    {
        var missing = arena.ItemsNeeded.Where(need => CountOf(need) < need.NeededAmount)
            .Select(need => $"{localizationManager.Translate(need.Item.GetTitle())} {CountOf(need)}/{need.NeededAmount}");
        return string.Join(", ", missing) is { Length: > 0 } list ? $" ({list})" : "";
    }

    /// <summary>Called when the local player calls the boss. Returns the id of his payment, which the host has to know.</summary>
    public string Promise() => promised = PaymentsOf(rooms.LocalPlayer.ActorNumber) + Guid.NewGuid();

    /// <summary>Called when a boss has come. Takes the items from the local player if he has called it.</summary>
    public void Take(BossBehaviour boss)
    {
        if (promised is { } id && CallerOf(boss) == rooms.LocalPlayer.ActorNumber)
            Pay(boss, id);
        promised = null;
    }

    /// <summary>Called on the host when a player's call has brought the boss.</summary>
    /// <param name="id">The id from that player's <see cref="Promise"/>.</param>
    public void Accept(RoomPlayer caller, string id, BossBehaviour boss)
    {
        // While the boss fights, a guest who comes back can fight on, so his payment stands.
        handOverManager.AcceptWhile(caller.UserId, id, () => boss.IsAlive());
        boss.OnDeath += (_, _, _) => handOverManager.Accepted(caller.UserId, id);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code == NetworkEventCodes.LeaveRoom)
            EndWorld();
    }

    public void OnMasterSwitched(RoomPlayer master) => EndWorld();

    /// <summary>Called while there is no boss any more. A guest gets nothing back then.</summary>
    public void End()
    {
        if (paidAsGuest is { } price)
            handOverManager.End(price.id, accepted: true);
        paidAsGuest = null;
    }

    /// <summary>Returns the number of the player who has called a boss; 0 if nobody has.</summary>
    private static int CallerOf(BossBehaviour boss) => boss.NetworkObject.CreationData is [int caller] ? caller : 0;

    private void Pay(BossBehaviour boss, string id)
    {
        // The player may have put some of the items away since he called the boss.
        var price = new HandOver
        {
            id = id,
            given = arena.ItemsNeeded.ToDictionary(need => need.Item.GetName(), need => Math.Min(need.NeededAmount, CountOf(need))),
        };
        handOverManager.Begin(id, price);
        if (rooms.IsMaster)
            EndWith(boss, id);
        else
            paidAsGuest = price;
        foreach (var (item, amount) in arena.ItemsNeeded)
            inventoryManager.RemoveInventoryItem(item, amount);
    }

    /// <summary>Ends the host's own payment when the boss dies or leaves.</summary>
    private void EndWith(BossBehaviour boss, string id)
    {
        boss.OnDeath += (_, _, _) => handOverManager.End(id, accepted: true);
        boss.OnDespawn += (_, _) =>
        {
            // While the host closes his world, his friends go home, so the boss may leave because nobody fights him any more.
            if (rooms.CurrentRoom is { IsOpen: true })
                handOverManager.End(id, accepted: true);
        };
    }

    /// <summary>
    /// If the host leaves or closes the world during the fight, a guest gets back what he has paid. He gets it in the next world, as what
    /// doesn't fit into his bag would be left in this one.
    /// </summary>
    private void EndWorld()
    {
        if (PaidForPresentBoss is { } price)
            handOverManager.ReturnLater(price);
        End();
    }

    /// <summary>
    /// Called when a guest is back whose connection broke during the fight. If that happens again, or if the host ends the fight, he still
    /// gets back what he has paid.
    /// </summary>
    private void Resume(HandOver accepted)
    {
        if (accepted.id.StartsWith(arena.BossName, StringComparison.Ordinal))
            handOverManager.Begin(accepted.id, paidAsGuest = accepted);
    }

    /// <summary>Returns how the ids of all payments for this boss begin that a player makes during his visit.</summary>
    private string PaymentsOf(int player) => $"{arena.BossName}/{player}/";

    private int CountOf(CraftComponentInfo need) => inventoryManager.GetItemInventoryCount(need.Item.GetName());
}
