using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Map;

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(IRoomPropertiesManager), typeof(IMapController), typeof(ITutorialManager))]
public sealed class MapManager : Component, IMapManager, IPostResolved, IRoomPropertiesSynchronizer<MapMark>
{
    public const string FogOfWarPreferenceKey = "fogofwar-pref";
    public const string FogOfWarCloudKey = "fogofwar-cloud";
    public const string MapMarkPreferenceKey = "mapmark-pref";
    public const string MapMarkCloudKey = "mapmark-cloud";
    public const string MapPlayerColorKey = "map-player-color";

    /// <summary>Size of the small map in pixels for all calculations, however large it is shown.</summary>
    public const int MiniMapSize = 256;

    private static readonly YesNoViewConfig confirmConfig =
        new(new(Show: true, "OK"), new(Show: false, ""), TopImage: null, "To many marks! Delete some of it first.");

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly IMapController mapController = null!;
    [Inject] private readonly IMiniMapController miniMapController = null!;
    [Inject] private readonly ICommonGameUIController hud = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IInputManager inputManager = null!;
    [Inject] private readonly IYesNoView question = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<string, MapMark> mapMarks = [];
    private readonly List<MapMark> shownMarks = [];
    private readonly List<NetworkPlayer> playersToAdd = [];
    private readonly List<MapMark> marksToAdd = [];

    /// <summary>Marks of players whose characters are not here yet, by player.</summary>
    private readonly Dictionary<Guid, MapMark> playersMarkToConstruct = [];

    private MapMarkUI? markUIPrefab;
    private MapViewport viewport = null!;
    private FogOfWar fog = null!;
    private PlayerColors colors = null!;
    private RoomPropertiesMultySync<MapMark>? marks;
    private SlowUpdateProc reveal = null!;
    private float zoomInput;
    private Vector2 scrollInput;
    private bool isMapOpen;

    /// <summary>Whether the small map is shown, which is not so during the tutorial. Null until this was first checked.</summary>
    private bool? isShown;

    public MapSight Sight { get; set; } = new();

    public int TilesFogsCount { get; set; } = 4;

    /// <summary>How far a player sees, in metres.</summary>
    public float FogOfWarDispelRange { get; set; } = 100;

    /// <summary>If there are more shared marks than this, players can't add any.</summary>
    public int MaxMarkCount { get; set; } = 120;

    /// <summary>Name of the template for the icons of marks.</summary>
    public string MarkUIPrefab { get; set; } = "Screens/MapMark";

    /// <summary>Marks that the host adds for all players.</summary>
    public IReadOnlyList<StaticMark> StaticMarks { get; set; } = [];

    public bool IsLocked { get; set; }

    private bool IsMaster => Engine.Rooms.IsMaster;

    private IMapMarkController Current => isMapOpen ? mapController : miniMapController;

    public void PostResolved()
    {
        inputManager.SubscribeToInputEvent(InputType.MapZoom, value => zoomInput = value);
        inputManager.SubscribeToInputEvent(InputType.HorizontalScrollMap, value => scrollInput.X = value);
        inputManager.SubscribeToInputEvent(InputType.VerticalScrollMap, value => scrollInput.Y = value);
        var tileSize = GetGeneratorTileSize();
        viewport = new(Sight, tileSize);
        fog = new(tileSize, TilesFogsCount, FogOfWarDispelRange);
        colors = new(ColorTombs);
        fog.Start(context);
        colors.Start(context);
        RoomPropertiesMultySync<MapMark>.Start(out marks, context, this, RoomPropPrefix.MapMark, MapMarkPreferenceKey, MapMarkCloudKey);
        reveal = new(() => fog.Reveal(playerManager.GetLocalPlayerPosition()), 0.1f);
        SetMapSize(MiniMapSize, MiniMapSize);
        foreach (var player in playersToAdd)
            GiveColourAndMark(player);
        playersToAdd.Clear();
        if (IsMaster)
            marks.AddAll(StaticMarks.Select(mark => new MapMark(mark.Position, mark.MarkType)), safe: false);
        marks.AddAll(marksToAdd, safe: false);
        marksToAdd.Clear();
    }

    public void SetMapSize(int w, int h) => viewport.SetSize(w, h);

    public void OpenMapView()
    {
        viewport.Begin(playerManager.GetLocalPlayerPosition());
        mapController.Open();
        var me = playersIdManager.GetLocalPlayerId().ToString();
        if (GetSyncMarks().Values.FirstOrDefault(mark => MapMark.IsPlayer(mark.markType) && mark.playerGuid == me) is { } mark)
            MoveTo(mark, lerp: false);
    }

    public IReadOnlyDictionary<string, MapMark> GetSyncMarks() => marks!.GetCache();

    public IReadOnlyDictionary<string, MapMark> GetMarks() => mapMarks;

    public IReadOnlyList<MapMark> GetShownMarks() => shownMarks;

    public float CanvasScaleFactor() => Current.CanvasScaleFactor();

    public Vector3 CanvasToWorld(Vector2 point) => viewport.PlaceAt(point);

    public Vector2 WorldToCanvas(Vector3 point)
    {
        if (viewport.Aspect == 0)
            return default;
        var (size, offset) = (Current.GetMapSize(), Current.GetMapOffset());
        var scale = isMapOpen ? 1 : miniMapController.CanvasScaleFactor();
        var away = new Vector2(point.X - viewport.Position.X, point.Z - viewport.Position.Z);
        return offset + size / 2 + away * scale * size / (2 * viewport.HalfHeight * new Vector2(viewport.Aspect, 1));
    }

    public Vector3 GetMapCameraPosition() => viewport.Position;

    public float GetGeneratorTileSize() => terrainManager.GetTileSize().X;

    public int GetTilesFogsCount() => TilesFogsCount;

    public void RegisterTileFog(TileFog tileFog, TileCoord coord) => fog.Register(tileFog, coord);

    public bool IsFogOpen(int x, int y) => fog.IsOpen(x, y);

    public void SetZoom(float v)
    {
        if (!IsLocked)
            viewport.Zoom = v;
    }

    public float GetZoom() => viewport.Zoom;

    public float GetScaledZoom() => 2 * viewport.HalfHeight / GetGeneratorTileSize();

    public void SetMapOpen(bool v)
    {
        if (isMapOpen == v)
            return;
        isMapOpen = v;
        if (!v)
            SetMapSize(MiniMapSize, MiniMapSize);
        foreach (var mark in shownMarks)
            Current.SetMark(mark);
    }

    public void AddSyncMark(MarkType markType)
    {
        var added = new MapMark(CanvasToWorld(mapController.GetTargetPosition()), markType);
        // On a slow connection, a player clicks again before his mark appears. This changes the mark, and adds no second one below it.
        if (marks!.GetLocalCache().Values.FirstOrDefault(mark =>
            MapMark.IsMark(mark.markType) && (mark.worldX, mark.worldZ) == (added.worldX, added.worldZ)) is { } awaited)
            UpdateSyncMark(awaited.As(markType));
        else if (GetSyncMarks().Count <= MaxMarkCount)
            AddSyncMark(added);
        else
            question.OpenWithSpecificConfig(confirmConfig);
    }

    public void AddSyncMark(MapMark mark)
    {
        if (marks is null)
            marksToAdd.Add(mark);
        else
            marks.Add(mark, safe: false);
    }

    public void AddMark(MapMark mark)
    {
        if (mapMarks.TryGetValue(mark.id, out var older) && older != mark)
            RemoveMark(older);
        mapMarks[mark.id] = mark;
        context.InjectDependenciesTo(mark);
        Show(mark);
    }

    public void RemoveMark(MapMark mark)
    {
        if (mapMarks.Remove(mark.id, out var held))
            Hide(held);
    }

    public void UpdateSyncMark(MapMark mark) => marks?.Update(mark, safe: false);

    public void RemoveSyncMark(MapMark mark)
    {
        marksToAdd.RemoveAll(other => other.id == mark.id);
        marks?.Remove(mark.id, safe: false);
    }

    public MarkType GetPlayersGuidMark(Guid playerId) => marks is null ? MarkType.None : colors.Of(playerId);

    public void RegisterPlayer(NetworkPlayer player)
    {
        if (playersMarkToConstruct.Remove(player.PlayerId, out var waiting))
            PostConstruct(waiting);
        if (marks is null)
            playersToAdd.Add(player);
        else
            GiveColourAndMark(player);
    }

    public void UnregisterPlayer(NetworkPlayer player)
    {
        playersToAdd.Remove(player);
        if (marks is null || !IsMaster || !Engine.Rooms.InRoom)
            return;
        colors.Take(player.PlayerId);
        var id = player.PlayerId.ToString();
        marks.RemoveAll(
            GetSyncMarks().Values.Where(mark => mark.markType != MarkType.Tomb && mark.playerGuid == id).Select(mark => mark.id).ToArray(),
            safe: false);
    }

    public void MoveTo(MapMark mark, bool lerp)
    {
        // The mark should lie under the ring, which is not in the middle of the screen.
        var aside = mapController.GetTargetPosition() - viewport.Size / 2;
        viewport.Go(CanvasToWorld(WorldToCanvas(mark.GetWorldPosition()) - aside), lerp, Engine.Clock.Time);
    }

    public bool IsCameraMove() => viewport.IsGliding;

    public MapMarkUI GetMarkUIPrefab() => markUIPrefab ??= Engine.Templates[MarkUIPrefab].Model.Get<MapMarkUI>()!;

    public void Draw(ChartView view)
    {
        (view.Explored, view.Transform.Position, view.Height) = (fog.Explored, viewport.Position, 2 * viewport.HalfHeight);
        var border = buildingManager.GetBoundaryPosts() is [var post, ..]
            ? new Vector3(post.Transform.Position.X, post.Transform.Position.Z, post.Radius)
            : (Vector3?)null;
        if (border != (view.Rings is [var shown, ..] ? shown : null))
            view.Rings = border is { } ring ? [ring] : [];
    }

    public bool IsMapOpen() => isMapOpen;

    public void PostConstruct(MapMark t)
    {
        if (t.IsVoid())
            return;
        if (MapMark.IsPlayer(t.markType) && t.Player is null && Guid.TryParse(t.playerGuid, out var player))
        {
            playersMarkToConstruct[player] = t;
            return;
        }
        Show(t);
    }

    public void PreDestroy(MapMark t)
    {
        if (Guid.TryParse(t.playerGuid, out var player) && playersMarkToConstruct.GetValueOrDefault(player)?.id == t.id)
            playersMarkToConstruct.Remove(player);
        Hide(t);
    }

    public void UpdateExists(MapMark oldT, MapMark newT)
    {
        if (MapMark.IsPlayer(oldT.markType) || MapMark.IsPlayer(newT.markType))
            throw new InvalidOperationException("update player type");
        newT.TakeOver(oldT);
        if (shownMarks.IndexOf(oldT) is >= 0 and var place)
            shownMarks[place] = newT;
        Current.UpdateMark(oldT, newT);
    }

    public bool CheckConcurrentRequest(MapMark[]? ts) => true;

    public void ExecuteConcurrentRequest(MapMark[] ts) => marks!.DefaultExecuteRequest(ts);

    protected override void OnPhysicsStep()
    {
        if (marks is not null && playerManager.GetLocalPlayer() is not null)
            reveal.ProceedOnFixedUpdate();
    }

    /// <summary>Moves the map. This must happen before the views place the marks, which they do in their late updates.</summary>
    protected override void OnUpdate()
    {
        if (marks is null)
            return;
        if (!tutorialManager.IsTutorialActive() is var shows && isShown != shows)
            Show(shows);
        if (isMapOpen)
        {
            viewport.Resize(mapController.GetMapSize());
            var (zoom, drag) = IsLocked ? default : (zoomInput, scrollInput);
            viewport.Move(zoom, drag, Engine.Clock.UnscaledDelta, Engine.Clock.Time);
            mapController.SetZoomSlider(viewport.Zoom);
        }
        else
            viewport.Begin(playerManager.GetLocalPlayerPosition());
    }

    protected override void OnDestroyed()
    {
        if (marks is null)
            return;
        fog.Leave();
        colors.Leave();
        marks.Stop();
    }

    private void Show(MapMark mark)
    {
        mark.CreateUI();
        if (!mark.mapMarkUI.IsAlive())
            return;
        shownMarks.Add(mark);
        Current.SetMark(mark);
    }

    private void Hide(MapMark mark)
    {
        shownMarks.Remove(mark);
        Current.RemoveMark(mark);
    }

    private void Show(bool value)
    {
        isShown = value;
        hud.SetMiniMapActive(value);
    }

    /// <summary>Gives a player his colour and his mark. Does nothing unless this player is the host.</summary>
    private void GiveColourAndMark(NetworkPlayer player)
    {
        if (!IsMaster || !player.IsAlive())
            return;
        var color = colors.Give(player.PlayerId);
        var id = player.PlayerId.ToString();
        if (GetSyncMarks().Values.All(mark => !MapMark.IsPlayer(mark.markType) || mark.playerGuid != id))
            AddSyncMark(new MapMark(player.Transform.Position, color, player.PlayerId));
    }

    private void ColorTombs()
    {
        foreach (var mark in shownMarks)
            if (mark.markType == MarkType.Tomb)
                mark.mapMarkUI!.Init(mark);
    }
}
