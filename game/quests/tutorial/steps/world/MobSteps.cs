using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Spawns a creature a few metres in front of the player.</summary>
public sealed class MobSpawnTutorialStep : WorldStep
{
    private const float MobDistance = 3;
    private const float Timer = 0.1f;
    private const float MaxRayDistance = 30;
    private const float RayHeight = 20;
    private const float UpShift = 1.2f;
    private const int MaxAttempts = 2;

    /// <summary>Degrees by which the camera turns to the left, so that the player's figure doesn't hide the creature.</summary>
    private const float Aside = 45;

    private static readonly Vector3[] sides = [default, Vector3.UnitX, -Vector3.UnitX];

    [Inject] private readonly IMobManager mobManager = null!;

    private float delayTimer;
    private int attempt;

    /// <summary>Seconds until the creature is spawned.</summary>
    public float Delay { get; init; } = 1;

    [SelectiveString("MobTypes")]
    public required string MobType { get; init; }

    /// <summary>Whether the player loses no health or stamina from now on, so that he can't die in his first fight.</summary>
    public bool FreezePlayerStats { get; init; }

    public Vector3 FoxHalfVolume { get; init; } = Vector3.One;

    protected override Vector3? WayBack => null;

    public override void StartProcess()
    {
        base.StartProcess();
        (delayTimer, attempt) = (Delay, 0);
        Poll(Timer, Look);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        if (!FreezePlayerStats || Player.GetLocalPlayer() is not { } player || !Tutorial.IsTutorialActive())
            return;
        player.SetFreezeHP(true);
        player.SetFreezeStamina(true);
    }

    private void Look()
    {
        delayTimer -= Timer;
        // Health that is frozen at zero would keep a dead player from coming back to life.
        if (delayTimer > 0 || Player.GetLocalPlayer() is { IsLiving: false })
            return;
        var ahead = Maths.Flat(Camera.GetGameCameraForward());
        var place = Player.GetLocalPlayerPosition() + ahead * (MobDistance + attempt);
        foreach (var side in sides)
            if (GameEngine.Current.Physics.Raycast(place + side + Vector3.UnitY * RayHeight, -Vector3.UnitY, out var hit, MaxRayDistance))
            {
                StopPolling();
                var spawn = hit.Point + new Vector3(0, FoxHalfVolume.Y * UpShift, 0);
                mobManager.SpawnRandomMob(MobType, spawn, Maths.Look(-ahead), spawnNearPlayer: false);
                LookAside(-Aside);
                Complete();
                return;
            }
        attempt = Math.Min(attempt + 1, MaxAttempts);
    }
}

/// <summary>Keeps the player at the fight until a creature has died. Goes back if the creature is gone.</summary>
public sealed class MobKillTutorialStep : WorldStep
{
    private const float SkipTimerInterval = 10;
    private const float Timer = 1;
    private const float SearchDistance = 20;
    private const string MobDied = "EVENT21";

    [Inject] private readonly IMobManager mobManager = null!;

    private MobBase? tracked;
    private float skipTimer;

    [SelectiveString("MobTypes")]
    public required string MobType { get; init; }

    /// <summary>Whether the player can lose health and stamina again afterwards.</summary>
    public bool UnfreezePlayerStats { get; init; }

    protected override Vector3? WayBack => tracked.IsAlive() ? tracked.Transform.Position : null;

    public override void StartProcess()
    {
        base.StartProcess();
        mobManager.AddListener<MobEvent>(OnDeath, EventContextType.Scene);
        (tracked, skipTimer) = (null, 0);
        Poll(Timer, Look);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        mobManager?.RemoveListener<MobEvent>(OnDeath, EventContextType.Scene);
        tracked = null;
        if (!UnfreezePlayerStats || Player?.GetLocalPlayer() is not { } player)
            return;
        player.SetFreezeHP(false);
        player.SetFreezeStamina(false);
    }

    private void Look()
    {
        tracked ??= mobManager.GetNearMobs(SearchDistance).Find(mob => mob.GetMobName() == MobType && !mob.IsDead());
        if (tracked is null || Question.IsActive() || (tracked.IsAlive() && SqrDistance(tracked.Transform.Position) < SqrFar))
            return;
        if (!UseSkip || !tracked.IsAlive())
            Tutorial.GoBack();
        else if (skipTimer > 0)
            skipTimer--;
        else
        {
            skipTimer = SkipTimerInterval;
            OfferSkip();
        }
    }

    private void OnDeath(MobEventParameters death)
    {
        Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, MobDied);
        Complete();
    }
}
