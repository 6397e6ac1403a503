using System.Numerics;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>
/// The lord of the pond. At first he slides from eye to eye of his pond, throws mud and strikes who is near. With half his health
/// gone he dives, comes up where somebody stands, and never goes away again.
/// </summary>
public sealed class VizuvBehaviour : BossBehaviour
{
    private const float WhirlPeriod = 20;
    private const float ThrowPeriod = 2;

    /// <summary>Seconds for which he lies still under the place where he will come up.</summary>
    private const float Ambush = 1.4f;

    /// <summary>Seconds of his leap out of the water, and a few more in which its clip should have told of its end.</summary>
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

    /// <summary>Seconds between two slides are drawn between these.</summary>
    public float DashIntervalMin { get; set; } = 10;

    public float DashIntervalMax { get; set; } = 15;

    /// <summary>So many have to stand near him before he whirls.</summary>
    public int MeleePlayersToSwirl { get; set; } = 2;

    /// <summary>How often one slide follows another, 0 to 1.</summary>
    public float DashToPlayerChance { get; set; } = 0.5f;

    /// <summary>Seconds under water.</summary>
    public float TransitionTime { get; set; } = 5;

    /// <summary>What his coming up does to who stands there.</summary>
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
                Transform.Position = Vector3.Lerp(divePos, dashPos, Maths.Between(1.5f, TransitionTime - Ambush, stageTime));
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

    /// <summary>To any eye of the pond but the last one.</summary>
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
        if (Random.Shared.NextSingle() < DashToPlayerChance)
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

    /// <summary>The arena answers by ending the change of phase, which lets him leap out.</summary>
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

    /// <summary>Told by the clips when he is under water, and when he comes up again.</summary>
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
