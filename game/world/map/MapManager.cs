using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Knows who is to be shown on the map.</summary>
[Singleton]
public sealed class MapManager : Component, IMapManager, IAbsent
{
    private readonly Dictionary<string, MapMark> marks = [];
    private readonly Dictionary<string, MapMark> syncMarks = [];

    public void SetMapSize(int w, int h) { }

    public void OpenMapView() { }

    public IReadOnlyDictionary<string, MapMark> GetSyncMarks() => syncMarks;

    public IReadOnlyDictionary<string, MapMark> GetMarks() => marks;

    public float CanvasScaleFactor() => 0;

    public Vector3 CanvasToWorld(Vector2 point) => default;

    public Vector2 WorldToCanvas(Vector3 point) => default;

    public Vector3 GetMapCameraPosition() => default;

    public TileFog? GetTileFogPrefab() => null;

    public float GetGeneratorTileSize() => 0;

    public int GetTilesFogsCount() => 1;

    public void RegisterTileFog(TileFog tileFog, TileCoord coord) { }

    public bool IsFogOpen(int x, int y) => false;

    public void SetZoom(float v) { }

    public float GetZoom() => 0;

    public float GetScaledZoom() => 1;

    public void SetMapOpen(bool v) { }

    public void AddSyncMark(MarkType markType) { }

    public void AddSyncMark(MapMark mark) => syncMarks[mark.id] = mark;

    public void AddMark(MapMark mark) => marks[mark.id] = mark;

    public void RemoveMark(MapMark mark) => marks.Remove(mark.id);

    public void UpdateSyncMark(MapMark mark) => syncMarks[mark.id] = mark;

    public void RemoveSyncMark(MapMark mark) => syncMarks.Remove(mark.id);

    public MarkType GetPlayersGuidMark(Guid playerId) => MarkType.None;

    public void RegisterPlayer(NetworkPlayer player) { }

    public void UnregisterPlayer(NetworkPlayer player) { }

    public void MoveTo(MapMark mark, bool lerp) { }

    public bool IsCameraMove() => false;

    public MapMarkUI? GetMarkUIPrefab() => null;

    public bool IsMapOpen() => false;
}
