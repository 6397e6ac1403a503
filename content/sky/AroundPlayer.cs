using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Moves its object along with the player, for things that drift through the air everywhere.</summary>
public sealed class AroundPlayer : Component
{
    private IPlayerManager playerManager = null!;

    protected override void OnEnabled() => playerManager = SceneContext.Instance.GetBean<IPlayerManager>();

    protected override void OnLateUpdate() => Transform.Position = playerManager.GetLocalPlayerPosition() + Transform.Up;
}
