using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// The map of the explored land: the whole one on its screen, the small one in the game's corner, and the marks on both. Shared
/// marks are seen by all players of the room, local ones by this player alone.
/// </summary>
public interface IMapManager : IBean
{
    /// <summary>The size in pixels of the screen that shows the map. It shows as much land as a tile is wide then.</summary>
    void SetMapSize(int w, int h);

    /// <summary>Opens the whole map, with the player in its middle.</summary>
    void OpenMapView();

    /// <summary>The shared marks, by id.</summary>
    IReadOnlyDictionary<string, MapMark> GetSyncMarks();

    /// <summary>The local marks, by id.</summary>
    IReadOnlyDictionary<string, MapMark> GetMarks();

    /// <summary>All marks that have an icon, shared and local.</summary>
    IReadOnlyList<MapMark> GetShownMarks();

    /// <summary>Pixels in a unit of the screen that shows the map.</summary>
    float CanvasScaleFactor();

    /// <summary>The place in the world that is shown at a pixel.</summary>
    Vector3 CanvasToWorld(Vector2 point);

    /// <summary>The pixel at which a place in the world is shown, or would be.</summary>
    Vector2 WorldToCanvas(Vector3 point);

    /// <summary>The place in the map's middle.</summary>
    Vector3 GetMapCameraPosition();

    /// <summary>Metres along a side of a tile.</summary>
    float GetGeneratorTileSize();

    /// <summary>Cells of fog along a side of a tile.</summary>
    int GetTilesFogsCount();

    /// <summary>From now on, that fog lies over this tile and no other.</summary>
    void RegisterTileFog(TileFog tileFog, TileCoord coord);

    /// <summary>Somebody of the room has been near that cell.</summary>
    bool IsFogOpen(int x, int y);

    /// <param name="v">0 shows the least land, 1 the most.</param>
    void SetZoom(float v);

    /// <inheritdoc cref="SetZoom"/>
    float GetZoom();

    /// <summary>How many tiles are shown from the lower to the upper edge.</summary>
    float GetScaledZoom();

    /// <summary>Told by the whole map: all marks move to it, or back to the small one.</summary>
    void SetMapOpen(bool v);

    /// <summary>Puts a shared mark where the whole map is centred, unless there are too many.</summary>
    void AddSyncMark(MarkType markType);

    /// <summary>Shares a mark, however many there are.</summary>
    void AddSyncMark(MapMark mark);

    /// <summary>Shows a mark to this player alone.</summary>
    void AddMark(MapMark mark);

    /// <summary>Takes a local mark away.</summary>
    void RemoveMark(MapMark mark);

    /// <summary>Tells the others what has changed about a shared mark.</summary>
    void UpdateSyncMark(MapMark mark);

    void RemoveSyncMark(MapMark mark);

    /// <summary>The colour of a player, <see cref="MarkType.None"/> while he has none.</summary>
    MarkType GetPlayersGuidMark(Guid playerId);

    void RegisterPlayer(NetworkPlayer player);

    void UnregisterPlayer(NetworkPlayer player);

    /// <summary>Moves the whole map until a mark lies in its middle.</summary>
    /// <param name="lerp">Glide there, if it is not far.</param>
    void MoveTo(MapMark mark, bool lerp);

    /// <summary>The map is gliding.</summary>
    bool IsCameraMove();

    MapMarkUI GetMarkUIPrefab();

    /// <summary>Lets a view show what the map shows now.</summary>
    void Draw(ChartView view);

    /// <summary>The whole map is open.</summary>
    bool IsMapOpen();
}
