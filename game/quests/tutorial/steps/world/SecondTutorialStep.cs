using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Trash;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>An item that the player gets in a lesson.</summary>
public sealed record LessonGift([property: SelectiveString("ResourceItemsTypes")] string Item, int Amount);

/// <summary>Asks the player to pick something up, and gives him what he needs for the next lesson.</summary>
public sealed class SecondTutorialStep : WorldStep
{
    /// <summary>Seconds between two checks. Short, as the key of an option changes when others appear beside it.</summary>
    private const float Timer = 0.2f;

    private const float SkipInterval = 30;

    private const int MaximumTrashTargets = 3;

    private const string StartStep = "EVENT6", PickUp = "EVENT10", ViewHint = "EVENT5", Skip = "EVENT7", SkipYes = "EVENT8",
        SkipNo = "EVENT9";

    [Inject] private readonly ITrashManager trashManager = null!;
    [Inject] private readonly IRefreshableSourcesManager sourcesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;

    private readonly List<TrashData> targets = [];
    private float skipTimer;

    /// <summary>Radius around the player in which things to pick up are marked, in metres.</summary>
    public float FindDistance { get; init; } = 15;

    /// <summary>Items that the player gets at the end, up to the given amounts.</summary>
    public IReadOnlyList<LessonGift> Gifts { get; init; } = [];

    [SelectiveString("CraftSchemes")]
    public string UnlockedCraftName { get; init; } = "";

    public string HintKey { get; init; } = "";

    /// <summary>Middle of the box in which things to pick up are marked.</summary>
    public Vector3 VolumeCenter { get; init; }

    public Vector3 VolumeHalfSize { get; init; } = new(15);

    protected override Vector3? WayBack => targets.MinBy(target => SqrDistance(target.info.WorldPosition))?.info.WorldPosition;

    public override void StartProcess()
    {
        base.StartProcess();
        targets.Clear();
        skipTimer = SkipInterval;
        trashManager.AddListener<OnTrashEvent>(PickedUp, EventContextType.Scene);
        sourcesManager.AddListener<OnRefreshableSourcesEvent>(Gathered, EventContextType.Scene);
        Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, StartStep);
        Poll(Timer, Look);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        trashManager?.RemoveListener<OnTrashEvent>(PickedUp, EventContextType.Scene);
        sourcesManager?.RemoveListener<OnRefreshableSourcesEvent>(Gathered, EventContextType.Scene);
        targets.Clear();
    }

    /// <summary>Adds the things to pick up, or the place of the lesson while there are none around the player.</summary>
    protected override void FindGoals(List<Goal> found)
    {
        foreach (var target in targets)
            found.Add(new(target.GetId(), target.info.WorldPosition, WorldTargetMarkGroup.Loot, 1));
        if (targets.Count == 0)
            found.Add(new(0, VolumeCenter, WorldTargetMarkGroup.Target, 2));
    }

    private void Look()
    {
        if (Question.IsActive())
            return;
        Search();
        if (PointAtOption(Offered(InteractionType.Pick), HintKey))
        {
            Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, PickUp);
            Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, ViewHint);
            return;
        }
        skipTimer -= Timer;
        if (!UseSkip || skipTimer > 0)
            return;
        skipTimer = SkipInterval;
        Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, Skip);
        OfferSkip(
            () => Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, SkipYes),
            () => Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, SkipNo));
    }

    /// <summary>Selects a few of the nearest things to pick up.</summary>
    private void Search()
    {
        targets.RemoveAll(target => !IsThere(target));
        if (targets.Count >= MaximumTrashTargets || trashManager.GetTrashByPlayerPosition(FindDistance, "") is not { } found)
            return;
        targets.AddRange(found.Where(one => IsThere(one) && IsInside(one.info.WorldPosition) && !targets.Contains(one))
            .OrderBy(one => SqrDistance(one.info.WorldPosition)).Take(MaximumTrashTargets - targets.Count).ToArray());
    }

    private static bool IsThere(TrashData trash) => trash.info is { Enabled: true, IsFull: true };

    private bool IsInside(Vector3 place)
    {
        var from = Vector3.Abs(place - VolumeCenter);
        return from.X <= VolumeHalfSize.X && from.Y <= VolumeHalfSize.Y && from.Z <= VolumeHalfSize.Z;
    }

    private void PickedUp(OnTrashEventParameters picked)
    {
        if (picked.TrashData is not null)
            Learned();
    }

    /// <summary>Harvesting counts, too, for example of mushrooms.</summary>
    private void Gathered(OnRefreshableSourcesEventParameters gathered) => Learned();

    /// <summary>Ends the lesson, whatever the player has picked up.</summary>
    private void Learned()
    {
        foreach (var (item, amount) in Gifts)
            if (databaseManager.GetInfo(item) is IItemInfo info && amount > inventoryManager.GetItemInventoryCount(item))
                inventoryManager.AddToInventoryOrDropAsLoot(info, amount - inventoryManager.GetItemInventoryCount(item));
        if (UnlockedCraftName.Length > 0)
            craftManager.UnlockScheme(UnlockedCraftName);
        Complete();
    }
}
