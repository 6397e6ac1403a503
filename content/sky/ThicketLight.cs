using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Sky;

/// <summary>Brightens the shade while the player is in a thicket of the living world, see <see cref="LightSets.InThicket"/>.</summary>
public sealed class ThicketLight : Component
{
    /// <summary>Share of a change that the light catches up with in a second. Eyes take a moment to get used to the dark.</summary>
    private const float Speed = 1;

    /// <summary>
    /// Distance from the player at which the component looks for thickets, in metres. It is more than half the width of a footpath, so that
    /// paths between spruces are lit as well.
    /// </summary>
    private const float Reach = 6;

    private const int Directions = 8;

    private IPlayerManager playerManager = null!;
    private ITerrainManager terrainManager = null!;
    private float thicket;

    /// <summary>The look of the living world.</summary>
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
        thicket = Maths.Lerp(thicket, ThicketAround(playerManager.GetLocalPlayerPosition()), share);
        Volume.Light = LightSets.InThicket(Renderer.Of(Engine).Light, thicket);
    }

    /// <summary>Returns how much of the surroundings is thicket, from 0 to 1.</summary>
    private float ThicketAround(Vector3 place)
    {
        var found = 0;
        for (var i = 0; i < Directions; i++)
            if (terrainManager.BiomNum(place + LightSet.Direction(i * 360f / Directions, 0) * Reach) == (int)BiomeLayer.Thicket)
                found++;
        return found / (float)Directions;
    }
}
