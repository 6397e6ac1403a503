using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// The map of the explored land, with a large view over the whole screen and a small one in its corner. Shared marks are seen by all
/// players of the room, local marks by this player alone.
/// </summary>
public interface IMapManager : IBean
{
    /// <summary>Whether the large map ignores drags and zooms, as a lesson waits for a click on it.</summary>
    bool IsLocked { get; set; }

    /// <summary>
    /// Sets the size in pixels of the view that shows the map. The zoom is reset, so that the map's height shows the length of a tile.
    /// </summary>
    void SetMapSize(int w, int h);

    /// <summary>Opens the large map, with the player in its middle.</summary>
    void OpenMapView();

    /// <summary>The shared marks, by id.</summary>
    IReadOnlyDictionary<string, MapMark> GetSyncMarks();

    /// <summary>The local marks, by id.</summary>
    IReadOnlyDictionary<string, MapMark> GetMarks();

    /// <summary>All marks that have an icon, shared and local.</summary>
    IReadOnlyList<MapMark> GetShownMarks();

    /// <summary>How many pixels a canvas unit has on the view that shows the map.</summary>
    float CanvasScaleFactor();

    /// <summary>The place in the world that the map shows at a pixel.</summary>
    Vector3 CanvasToWorld(Vector2 point);

    /// <summary>The pixel at which the map shows a place in the world. It may lie beyond the edge of the map.</summary>
    Vector2 WorldToCanvas(Vector3 point);

    /// <summary>The place in the world that is in the middle of the map.</summary>
    Vector3 GetMapCameraPosition();

    /// <summary>Length of a tile's side in metres.</summary>
    float GetGeneratorTileSize();

    /// <summary>Number of fog cells along a tile's side.</summary>
    int GetTilesFogsCount();

    /// <summary>Makes a fog cover this tile, and no other.</summary>
    void RegisterTileFog(TileFog tileFog, TileCoord coord);

    /// <summary>Whether any player of the room has been near this cell.</summary>
    bool IsFogOpen(int x, int y);

    /// <param name="v">0 shows the least land, 1 the most.</param>
    void SetZoom(float v);

    /// <inheritdoc cref="SetZoom"/>
    float GetZoom();

    /// <summary>How many tiles the map shows from its lower to its upper edge.</summary>
    float GetScaledZoom();

    /// <summary>Moves all marks to the large map, or back to the small one. Called by the large map when it opens or closes.</summary>
    void SetMapOpen(bool v);

    /// <summary>Adds a shared mark under the ring of the large map. If there are too many marks, a message is shown instead.</summary>
    void AddSyncMark(MarkType markType);

    /// <summary>Adds a shared mark, however many there are.</summary>
    void AddSyncMark(MapMark mark);

    /// <summary>Adds a mark that only this player sees.</summary>
    void AddMark(MapMark mark);

    /// <summary>Removes a local mark.</summary>
    void RemoveMark(MapMark mark);

    /// <summary>Sends the changes of a shared mark to the other players.</summary>
    void UpdateSyncMark(MapMark mark);

    void RemoveSyncMark(MapMark mark);

    /// <summary>The mark type that stands for a player's colour; <see cref="MarkType.None"/> while he has none.</summary>
    MarkType GetPlayersGuidMark(Guid playerId);

    void RegisterPlayer(NetworkPlayer player);

    void UnregisterPlayer(NetworkPlayer player);

    /// <summary>Moves the large map until its ring is over a mark.</summary>
    /// <param name="lerp">Whether to glide there. If the mark is far away, the map jumps all the same.</param>
    void MoveTo(MapMark mark, bool lerp);

    /// <summary>Whether the map is gliding to a mark.</summary>
    bool IsCameraMove();

    MapMarkUI GetMarkUIPrefab();

    /// <summary>Makes a view show the same land as the map.</summary>
    void Draw(ChartView view);

    /// <summary>Whether the large map is open.</summary>
    bool IsMapOpen();
}
