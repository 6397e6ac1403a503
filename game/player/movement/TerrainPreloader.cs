using System.Numerics;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Holds the player in place and shows the loading screen while the terrain below him isn't loaded.</summary>
internal sealed class TerrainPreloader(
    NetworkPlayer player, ITerrainManager terrainManager, IGPUDrawer grass, ILoadingUIController loadingUIController,
    IPlayerManager playerManager)
{
    /// <summary>Distance beyond the last complete tile, in metres, up to which the player can still walk.</summary>
    private const float TileBorder = 5;

    private LandTile? lastTile;
    private bool isPreloading = true;
    private bool isBehindLoading = true;

    /// <summary>Whether the loading screen stays open although the terrain is loaded, as the player is about to be moved.</summary>
    public bool KeepsLoading { get; set; }

    public bool IsTerrainLoaded(Vector3 position)
    {
        if (terrainManager.GetTile(position) is not { } tile)
        {
            lastTile = null;
            Switch(true);
            return false;
        }
        if (terrainManager.IsMainTile(position))
            lastTile = tile;
        else if (lastTile is not { } last || last.Coord == tile.Coord || !IsNear(last.Rect, position))
            return false;
        Switch(false);
        // Close the loading screen only when the grass has grown as well, so that the land looks complete.
        if (isBehindLoading && !KeepsLoading && !grass.IsGrowingAt(position))
        {
            isBehindLoading = false;
            loadingUIController.CloseLoading();
        }
        return true;
    }

    private static bool IsNear(LandRect rect, Vector3 position) =>
        position.X > rect.X - TileBorder && position.X < rect.EndX + TileBorder
        && position.Z > rect.Z - TileBorder && position.Z < rect.EndZ + TileBorder;

    private void Switch(bool preloading)
    {
        if (isPreloading == preloading)
            return;
        isPreloading = preloading;
        player.GetRigidbody().IsKinematic = preloading;
        if (preloading)
        {
            isBehindLoading = true;
            loadingUIController.OpenLoading();
        }
        else
            playerManager.PlaceOnTerrain();
    }
}
