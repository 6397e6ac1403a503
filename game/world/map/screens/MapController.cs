using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Map;

[Singleton]
public sealed class MapController : BaseUIController, IMapController
{
    /// <summary>Shown for explored land that is not loaded, as its biome is known only near the player.</summary>
    private const string FarBiomName = "???";

    [Inject] private readonly IMapView view = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private string? shownBiome;

    public PlayerListElement? PlayerListElementPrefab { get; set; }

    /// <summary>Shown as the name of land that no player has been near.</summary>
    public string UnknownBiomName { get; set; } = FarBiomName;

    public void Open() => view.Open();

    /// <summary>Turns the game's camera off: the map hides the whole world, so nothing of it has to be drawn.</summary>
    public override void OnOpen()
    {
        base.OnOpen();
        shownBiome = null;
        cameraManager.SetCameraState(false);
        mapManager.SetMapOpen(true);
    }

    public override void OnClose()
    {
        base.OnClose();
        cameraManager.SetCameraState(true);
        mapManager.SetMapOpen(false);
    }

    public bool IsOpen() => IsOpened;

    public Vector2 GetMapOffset() => view.GetMapOffset();

    public Vector2 GetMapSize() => view.GetMapSize();

    public float CanvasScaleFactor() => view.CanvasScaleFactor();

    public void SetMapSize(int w, int h) => mapManager.SetMapSize(w, h);

    public void SetZoom(float v) => mapManager.SetZoom(v);

    public void SetZoomSlider(float v) => view.SetZoomSlider(v);

    public Vector2 GetTargetPosition() => view.GetTargetPosition();

    public PlayerListElement? GetPlayerListElementPrefab() => PlayerListElementPrefab;

    public void MoveTo(MapMark mark) => mapManager.MoveTo(mark, lerp: true);

    public void SetMark(MapMark mark)
    {
        view.SetMark(mark);
        if (mark.listElement.IsAlive())
            view.SetPlayer(mark.listElement);
    }

    public void UpdateMark(MapMark oldMark, MapMark newMark) => newMark.mapMarkUI?.Select(view.GetActiveMark()?.id == newMark.id);

    public void RemoveMark(MapMark mark) => mark.DestroyUI();

    public void MarkTypeSelect(MarkType markType)
    {
        if (mapManager.IsCameraMove())
            return;
        if (view.GetActiveMark() is { } active && MapMark.IsMark(active.markType))
            mapManager.UpdateSyncMark(active.As(markType));
        else
            mapManager.AddSyncMark(markType);
    }

    public void MarkDeleteClick(MapMark mark) => mapManager.RemoveSyncMark(mark);

    protected override void OnUpdate()
    {
        if (!IsOpened)
            return;
        var place = mapManager.CanvasToWorld(view.GetTargetPosition());
        var biome = terrainManager.GetBiom(place)?.GetTitle() ?? (IsExplored(place) ? FarBiomName : UnknownBiomName);
        if (biome != shownBiome)
            view.SetBiomName(localizationManager.Translate(shownBiome = biome));
    }

    private bool IsExplored(Vector3 place)
    {
        var cell = mapManager.GetGeneratorTileSize() / mapManager.GetTilesFogsCount();
        return mapManager.IsFogOpen((int)MathF.Floor(place.X / cell), (int)MathF.Floor(place.Z / cell));
    }
}
