using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Fits the light of a world to the place where the player is, and follows him gradually.</summary>
/// <param name="speed">Share of a change that the light catches up with in a second.</param>
public abstract class LightAroundPlayer(float speed) : Component
{
    private IPlayerManager playerManager = null!;
    private ITerrainManager terrainManager = null!;

    /// <summary>The volume whose light is changed in every frame.</summary>
    public Volume Volume { get; set; } = null!;

    protected override void OnEnabled()
    {
        playerManager = SceneContext.Instance.GetBean<IPlayerManager>();
        terrainManager = SceneContext.Instance.GetBean<ITerrainManager>();
        Follow(1);
    }

    protected override void OnLateUpdate() => Follow(speed * Engine.Clock.Delta);

    /// <summary>Brings the light closer to the one that suits a place, and returns it.</summary>
    /// <param name="place">Position of the player.</param>
    /// <param name="share">Share of the remaining change, from 0 to 1.</param>
    protected abstract LightSet Approach(Vector3 place, float share);

    protected bool IsThicket(Vector3 place) => terrainManager.BiomNum(place) == (int)BiomeLayer.Thicket;

    private void Follow(float share) => Volume.Light = Approach(playerManager.GetLocalPlayerPosition(), share);
}
