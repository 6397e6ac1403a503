using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Boss;

/// <summary>Marks a boss at the edge of the screen while the local player fights it but doesn't see it.</summary>
public sealed class BossMark : Component, ISubBean
{
    /// <summary>Distance in metres up to which the boss is marked. It covers the boss's arena.</summary>
    private const float MarkDistance = 45;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ITargetMarkManager targetMarkManager = null!;

    private BossBehaviour boss = null!;

    protected override void OnCreated() => boss = SceneObject.Get<BossBehaviour>()!;

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnUpdate()
    {
        var breast = Transform.Position + Vector3.UnitY * (boss.HeadHeight / 2);
        if (boss.IsInSight && playerManager.GetLocalPlayer() is { IsLiving: true } player
            && Vector3.Distance(player.Transform.Position, Transform.Position) < MarkDistance
            && !cameraManager.Shows(breast, boss.HeadHeight))
            targetMarkManager.SetTarget(TargetMarkType.EnemyTarget, (int)boss.NetworkObject.Id | int.MinValue, breast);
    }
}
