using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Sky;

/// <summary>
/// Lights the spirit world around the player: with glowing mist in thickets, which would be black otherwise, and with moonlight elsewhere.
/// </summary>
public sealed class SpiritLight : Component
{
    /// <summary>Share of a change that the light catches up with in a second. The mist must not follow every jump.</summary>
    private const float Speed = 1.5f;

    private IPlayerManager playerManager = null!;
    private ITerrainManager terrainManager = null!;
    private float height;
    private float thicket;

    /// <summary>The look of the spirit world.</summary>
    public Volume Volume { get; set; } = null!;

    protected override void OnEnabled()
    {
        playerManager = SceneContext.Instance.GetBean<IPlayerManager>();
        terrainManager = SceneContext.Instance.GetBean<ITerrainManager>();
        Follow(1);
    }

    protected override void OnLateUpdate() => Follow(Speed * Engine.Clock.Delta);

    private void Follow(float share)
    {
        var place = playerManager.GetLocalPlayerPosition();
        height = Maths.Lerp(height, place.Y, share);
        thicket = Maths.Lerp(thicket, terrainManager.BiomNum(place) == (int)BiomeLayer.Thicket ? 1 : 0, share);
        Volume.Light = LightSets.SpiritAt(height, thicket);
    }
}
