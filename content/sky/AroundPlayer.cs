using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Goes with the player, for what drifts through the air wherever he is.</summary>
public sealed class AroundPlayer : Component
{
    private IPlayerManager playerManager = null!;

    protected override void OnEnabled() => playerManager = SceneContext.Instance.GetBean<IPlayerManager>();

    protected override void OnLateUpdate() => Transform.Position = playerManager.GetLocalPlayerPosition() + Transform.Up;
}
