using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Marks a creature at the edge of the screen while it hunts the local player and he doesn't see it.</summary>
public sealed class HunterMark : Component, ISubBean
{
    /// <summary>Distance up to which the creature is marked, in metres.</summary>
    private const float MarkDistance = 12;

    /// <summary>Cosine of the largest angle to the player at which the creature runs at him, not past him.</summary>
    private const float AimCosine = 0.8f;

    /// <summary>Seconds for which the mark stays while the creature pauses.</summary>
    private const float PauseSeconds = 1.5f;

    private static readonly int move = AnimatorGraph.Id("Move");

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ITargetMarkManager targetMarkManager = null!;

    private MobBase mob = null!;
    private double lastHuntTime = float.MinValue;

    protected override void OnCreated() => mob = SceneObject.Get<MobBase>()!;

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnUpdate()
    {
        if (mob.IsDead() || playerManager.GetLocalPlayer() is not { IsLiving: true } player)
            return;
        if (IsHunting(player.Transform.Position - Transform.Position))
            lastHuntTime = Engine.Clock.Time;
        var breast = Transform.Position + Vector3.UnitY * (mob.HeadHeight / 2);
        if (Engine.Clock.Time - lastHuntTime < PauseSeconds && !cameraManager.Shows(breast, mob.HeadHeight))
            targetMarkManager.SetTarget(TargetMarkType.EnemyTarget, (int)mob.NetworkObject.Id | int.MinValue, breast);
    }

    private bool IsHunting(Vector3 way) =>
        way.LengthSquared() < MarkDistance * MarkDistance && Vector3.Dot(Maths.Normal(Maths.Flat(way)), Transform.Forward) > AimCosine
        && (mob.Animator.GetFloat(move) > 0.3f || mob.Animator.CurrentState().Tag == "Attack");
}
