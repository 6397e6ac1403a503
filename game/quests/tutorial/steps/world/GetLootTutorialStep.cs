using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <param name="Count">How many of the item must be in a single slot.</param>
public sealed record TrashFindContainer(
    [property: SelectiveString("ResourceItemsTypes", "ConsumableTypes")] string ResourceType, int Count = 1);

/// <summary>Asks the player to pick up items from the ground until he has what he needs. Goes back if none are left.</summary>
public sealed class GetLootTutorialStep : WorldStep
{
    private const float Timer = 0.5f;
    private const float SkipInterval = 30;
    private const int MaximumTargets = 3;

    /// <summary>Seconds without any item in sight after which none are left, for example because a friend has taken them.</summary>
    private const float Patience = 10;

    private const string PickupLoot = "EVENT22";

    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILootMenuView lootMenuView = null!;
    [Inject] private readonly ICraftManager craftManager = null!;

    private readonly List<LootItem> targets = [];
    private float skipTimer;
    private float missing;

    public required IReadOnlyList<TrashFindContainer> FindContainer { get; init; }

    /// <summary>Whether the player needs everything in <see cref="FindContainer"/>, not just one entry.</summary>
    public bool NeedAllContainers { get; init; }

    /// <summary>Radius around the player in which items are marked, in metres.</summary>
    public float FindDistance { get; init; } = 20;

    /// <summary>Tags of the items to mark, and to point at in the loot menu.</summary>
    [SelectiveString("LootUnitItem")]
    public required IReadOnlyList<string> NeededDropItems { get; init; }

    public string HintKey { get; init; } = "";

    /// <summary>Tag of the recipe that the player learns at the end; empty for none.</summary>
    public string UnlockedCraftName { get; init; } = "";

    protected override Vector3? WayBack => targets is [var first, ..] ? first.position : null;

    public override void StartProcess()
    {
        base.StartProcess();
        targets.Clear();
        (skipTimer, missing) = (SkipInterval, 0);
        if (HasAll())
            Finish();
        else
            Poll(Timer, Look);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        targets.Clear();
    }

    protected override void FindGoals(List<Goal> found)
    {
        foreach (var target in targets)
            if (target.gameObject.IsAlive())
                found.Add(new(target.gameObject.Id, target.position, WorldTargetMarkGroup.Loot, 1));
    }

    private void Look()
    {
        if (HasAll())
        {
            Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, PickupLoot);
            Finish();
            return;
        }
        if (Question.IsActive())
            return;
        // The player can't make room himself, as the lesson has locked his bag.
        if (!FindContainer.Any(wanted => inventoryManager.IsCanAddToInventory(wanted.ResourceType, wanted.Count)))
        {
            Finish();
            return;
        }
        Search();
        missing = targets.Count > 0 ? 0 : missing + Timer;
        if (missing > Patience)
        {
            Tutorial.GoBack();
            return;
        }
        var option = lootMenuView.GetData().FirstOrDefault(pair =>
            pair.Value.CallbackData is [LootItem loot, ..] && NeededDropItems.Contains(loot.itemName)).Key;
        if (PointAtOption(option, HintKey, key: null))
            return;
        skipTimer -= Timer;
        if (!UseSkip || skipTimer > 0)
            return;
        skipTimer = SkipInterval;
        OfferSkip();
    }

    private void Finish()
    {
        if (UnlockedCraftName.Length > 0)
            craftManager.UnlockScheme(UnlockedCraftName);
        Complete();
    }

    /// <summary>Selects a few of the items nearby, preferring those straight ahead.</summary>
    private void Search()
    {
        targets.RemoveAll(target => !target.gameObject.IsAlive());
        if (targets.Count > 0)
            return;
        var (place, forward) = (Player.GetLocalPlayerPosition(), Player.GetLocalPlayerTransform()?.Forward ?? Vector3.UnitZ);
        targets.AddRange(worldInventoryManager.GetLootsWithin(FindDistance).Where(loot => NeededDropItems.Contains(loot.itemName))
            .OrderByDescending(loot => Vector3.Dot(forward, Vector3.Normalize(loot.position - place + new Vector3(0, 0.001f, 0))))
            .Take(MaximumTargets));
    }

    private bool HasAll()
    {
        var slots = Enumerable.Range(0, inventoryManager.GetInventorySize()).Where(slot => !inventoryManager.IsSlotFree(slot))
            .Select(inventoryManager.GetItem).ToArray();
        bool Has(TrashFindContainer wanted) => slots.Any(item => item?.itemId == wanted.ResourceType && item.stackSize >= wanted.Count);

        return NeedAllContainers ? FindContainer.All(Has) : FindContainer.Any(Has);
    }
}
