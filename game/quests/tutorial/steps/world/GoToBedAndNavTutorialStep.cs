using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Leads the player to a bed, and from there into the spirit world. Goes back if the bed was taken down.</summary>
public sealed class GoToBedAndNavTutorialStep : WorldStep
{
    private const float Interval = 0.1f;
    private const float SkipInterval = 30;
    private const string GoToNavEvent = "EVENT31";

    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private float timer;

    public string SleepInBedHintKey { get; init; } = "";

    /// <summary>Tag of the bed that the player has built.</summary>
    public required string BedType { get; init; }

    protected override Vector3? WayBack =>
        Tutorial.GetBedsList().MinBy(bed => SqrDistance(PlaceOf(bed))) is { } nearest ? PlaceOf(nearest) : null;

    public override void StartProcess()
    {
        base.StartProcess();
        timer = SkipInterval;
        Poll(Interval, Look);
    }

    protected override void FindGoals(List<Goal> found)
    {
        foreach (var bed in Tutorial.GetBedsList())
            found.Add(new(bed.SceneObject.Id, PlaceOf(bed), WorldTargetMarkGroup.Bed, 1));
    }

    private static Vector3 PlaceOf(BedController bed) => bed.SleepPivot.Position;

    private void Look()
    {
        if (sleepManager.IsNavWalking())
        {
            Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, GoToNavEvent);
            Overlay.ToggleDescription(false);
            Complete();
            return;
        }
        if (Question.IsActive())
            return;
        if (!buildingManager.HasBuilding(BedType))
        {
            Tutorial.GoBack();
            return;
        }
        if (PointAtOption(Offered(InteractionType.GoToNav), SleepInBedHintKey))
        {
            timer = SkipInterval;
            return;
        }
        timer -= Interval;
        if (!UseSkip || timer >= 0)
            return;
        timer = SkipInterval;
        OfferSkip();
    }
}

/// <summary>Waits until the player has entered the spirit world, or has left it.</summary>
public sealed class WorldStateStep : PolledStep
{
    private const float Timer = 1;
    private const float SkipInterval = 30;

    [Inject] private readonly ISleepManager sleepManager = null!;

    private float skipTimer;

    public bool NavWalking { get; init; }

    public override void StartProcess()
    {
        skipTimer = SkipInterval;
        Poll(Timer, Look);
    }

    private void Look()
    {
        if (Question.IsActive())
            return;
        if (sleepManager.IsNavWalking() == NavWalking)
        {
            Complete();
            return;
        }
        skipTimer--;
        if (!UseSkip || skipTimer > 0)
            return;
        skipTimer = SkipInterval;
        OfferSkip();
    }
}
