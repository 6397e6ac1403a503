using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Lays the mist of the spirit world on the ground on which the player stands, so that it is as thick on hills as in valleys.</summary>
public sealed class MistAtFeet : Component
{
    /// <summary>Share of the way to the player's height that the mist covers in a second. It must not follow every jump.</summary>
    private const float Speed = 1.5f;

    private IPlayerManager playerManager = null!;
    private float height;

    /// <summary>The look of the spirit world.</summary>
    public Volume Volume { get; set; } = null!;

    protected override void OnEnabled()
    {
        playerManager = SceneContext.Instance.GetBean<IPlayerManager>();
        height = playerManager.GetLocalPlayerPosition().Y;
    }

    protected override void OnLateUpdate()
    {
        height = Maths.Lerp(height, playerManager.GetLocalPlayerPosition().Y, Math.Min(Speed * Engine.Clock.Delta, 1));
        Volume.Light = LightSets.SpiritAt(height);
    }
}
