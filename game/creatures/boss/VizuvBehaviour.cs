using System.Numerics;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The lord of the pond. In his first phase, he slides from eye to eye of his pond, throws mud and strikes players who are near. When half
/// his health is gone, he dives, leaps out of the water where a player stands, and stays in the fight from then on.
/// </summary>
public sealed class VizuvBehaviour : BossBehaviour
{
    private const float WhirlPeriod = 20;
    private const float ThrowPeriod = 2;

    /// <summary>Seconds for which Vizuv lies still below the place where he will come up.</summary>
    private const float DiveSeconds = 1.4f;

    /// <summary>Seconds after which the leap out of the water ends, even if the animation clip hasn't reported its end.</summary>
    private const float LongestLeap = 4;

    private const float EmergeRadius = 3;

    private Stage stage;
    private float timeToDash;
    private float timeToWhirl;
    private float timeToThrow;
    private float stageTime;
    private int lastDashPoint;
    private Vector3 dashPos;
    private Vector3 divePos;

    private enum Stage
    {
        Fights,
        Slides,
        SlidesToDive,
        Dives,
        Emerges,
    }

    /// <summary>Shortest and longest time between two slides, in seconds.</summary>
    public float DashIntervalMin { get; set; } = 10;

    public float DashIntervalMax { get; set; } = 15;

    /// <summary>Number of players who have to be near Vizuv before he whirls.</summary>
    public int MeleePlayersToSwirl { get; set; } = 2;

    /// <summary>Probability that another slide follows at once, 0 to 1.</summary>
    public float NextSlideChance { get; set; } = 0.5f;

    /// <summary>Seconds that Vizuv spends under water.</summary>
    public float TransitionTime { get; set; } = 5;

    /// <summary>Damage to players near the place where Vizuv comes up.</summary>
    public (float Min, float Max) EmergeDamage { get; set; } = (24, 32);

    private IReadOnlyList<Transform> DashPoints => ArenaInstance?.GetInteractivePoints() ?? [];

    protected override void OnStart()
    {
        base.OnStart();
        timeToDash = Random.Shared.Range(DashIntervalMin, DashIntervalMax);
    }

    protected override void DoPhaseChangeLogics()
    {
        if (CurrentPhaseNumber != 1 || DashPoints.Count == 0)
            return;
        (stage, dashPos, LockSkills) = (Stage.SlidesToDive, DashPoints.Random()!.Position, true);
        Legs.BeginMove();
    }

    protected override void DoPhaseLogics()
    {
        stageTime += Engine.Clock.Delta;
        switch (stage)
        {
            case Stage.SlidesToDive:
                if (!Casting.IsCastingSkill && Legs.DashTo(dashPos, reach: 1, longest: 3))
                    Dive();
                return;
            case Stage.Dives:
                Transform.Position = Vector3.Lerp(divePos, dashPos, Maths.Between(1.5f, TransitionTime - DiveSeconds, stageTime));
                if (stageTime > TransitionTime)
                    Emerge();
                return;
            case Stage.Emerges:
                if (stageTime > LongestLeap)
                    OnTransitionJumpEnd();
                return;
            case Stage.Slides:
                if (Legs.DashTo(dashPos, reach: 1, longest: 1))
                    EndSlide();
                return;
        }
        (timeToDash, timeToWhirl, timeToThrow) =
            (timeToDash - Engine.Clock.Delta, timeToWhirl - Engine.Clock.Delta, timeToThrow - Engine.Clock.Delta);
        if (Casting.IsCastingSkill)
            return;
        if (timeToWhirl <= 0)
            CheckWhirlPossibility();
        if (timeToThrow <= 0)
            CheckThrowPossibility();
        if (CurrentPhaseNumber == 0 && timeToDash <= 0)
            SlideToEye();
        else if (IsTargetReached())
            DoBaseAttack();
        else
            MoveToTarget();
    }

    private void DoBaseAttack()
    {
        Legs.Stop();
        if (CurrentTargetTransform is { } target)
            Legs.TurnTo(target.Position);
        Casting.UseSkill(SkillName.VizuvSwipe);
    }

    private void CheckWhirlPossibility()
    {
        timeToWhirl = WhirlPeriod;
        if (GetPlayersWithinRadius(MeleeRadius).Count >= MeleePlayersToSwirl)
            Casting.UseSkill(SkillName.VizuvWhirl);
    }

    private void CheckThrowPossibility()
    {
        timeToThrow = ThrowPeriod;
        if (CurrentPhaseNumber == 0)
            Casting.UseSkill(SkillName.VizuvThrow);
    }

    /// <summary>Slides to a random eye of the pond, except the last one.</summary>
    private void SlideToEye()
    {
        var points = DashPoints;
        if (Casting.IsCastingSkill || points.Count < 2)
            return;
        timeToDash = Random.Shared.Range(DashIntervalMin, DashIntervalMax);
        lastDashPoint = (lastDashPoint + Random.Shared.Next(1, points.Count)) % points.Count;
        (stage, dashPos, LockSkills) = (Stage.Slides, points[lastDashPoint].Position, true);
        Legs.BeginMove();
    }

    private void EndSlide()
    {
        (stage, LockSkills) = (Stage.Fights, false);
        Legs.Stop();
        if (Random.Shared.NextSingle() < NextSlideChance)
            SlideToEye();
    }

    private void Dive()
    {
        Legs.Stop();
        SetCarried(true);
        Animator.SetBool("PhaseChange", true);
        var target = CurrentTargetTransform?.Position ?? dashPos;
        (stage, stageTime, divePos) = (Stage.Dives, 0, Transform.Position);
        dashPos = DashPoints.Select(point => point.Position).MinBy(point => Vector3.DistanceSquared(point, target)) with { Y = divePos.Y };
    }

    /// <summary>Lets Vizuv leap out of the water and damages the players near him. The arena plays the effects of the new phase.</summary>
    private void Emerge()
    {
        (stage, stageTime) = (Stage.Emerges, 0);
        OnPhaseSwitched();
        EndPhaseChange();
        foreach (var player in GetPlayersWithinRadius(EmergeRadius))
            player.ApplyDamage(new()
            {
                DamageAmount = Random.Shared.Range(EmergeDamage.Min, EmergeDamage.Max), DamageDealerPosition = Transform.Position,
            });
    }

    /// <summary>Called by the animation clips when Vizuv is under water and when he comes up again.</summary>
    private void OnDivingStart() => SetVisible(false);

    private void OnDivingEnd() => SetVisible(true);

    private void OnTransitionJumpEnd()
    {
        if (stage != Stage.Emerges)
            return;
        (stage, LockSkills) = (Stage.Fights, false);
        SetCarried(false);
    }
}
