/*
 * Runs the large and the small map behind a single manager: it keeps one viewport, the explored
 * area and the marks, and hands mark work to a MapMarks object. PostResolved must run before most
 * members are used, since it builds the viewport and the fog and starts the marks. After that,
 * each frame either moves the viewport from stored input while the large map is open, or centres
 * it on the local player. Mark icons go to whichever controller isMapOpen selects, and physics
 * steps drive the revealing of fog.
 */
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
public sealed class MapManager : Component, IMapManager, IPostResolved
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

    private readonly MapMarks marks;
    private MapMarkUI? markUIPrefab;
    private MapViewport viewport = null!;
    /// <summary>
    /// Null until PostResolved has run, despite its type. The engine callbacks below test it to
    /// learn whether the map has started.
    /// </summary>
    private FogOfWar fog = null!;
    private SlowUpdateProc reveal = null!;
    /// <summary>
    /// The input callbacks only store the latest values here; OnUpdate applies them, and only while
    /// the large map is open.
    /// </summary>
    private float zoomInput;
    private Vector2 scrollInput;
    private bool isMapOpen;

    /// <summary>Whether the small map is shown, which is not so during the tutorial. Null until this was first checked.</summary>
    private bool? isShown;

    /// <summary>
    /// The marks get a function rather than a controller, so that they find the right map again at
    /// each call after isMapOpen changes.
    /// </summary>
    public MapManager() => marks = new(() => Current);

    public MapSight Sight { get; set; } = new();

    /// <summary>
    /// Read when PostResolved builds the fog. A later change alters what GetTilesFogsCount returns,
    /// but is not passed on to the existing fog.
    /// </summary>
    public int TilesFogsCount { get; set; } = 4;

    /// <summary>How far a player sees, in metres.</summary>
    public float FogOfWarDispelRange { get; set; } = 100;

    /// <summary>If there are more shared marks than this, players can't add any.</summary>
    public int MaxMarkCount { get; set; } = 120;

    /// <summary>Name of the template for the icons of marks.</summary>
    public string MarkUIPrefab { get; set; } = "Screens/MapMark";

    /// <summary>Marks that the host adds for all players.</summary>
    public IReadOnlyList<StaticMark> StaticMarks { get; set; } = [];

    /// <summary>
    /// Blocks zoom and scroll input and SetZoom. MoveTo still works, and the small map still
    /// follows the player.
    /// </summary>
    public bool IsLocked { get; set; }

    private IMapMarkController Current => isMapOpen ? mapController : miniMapController;

    public void PostResolved()
    {
        inputManager.SubscribeToInputEvent(InputType.MapZoom, value => zoomInput = value);
        inputManager.SubscribeToInputEvent(InputType.HorizontalScrollMap, value => scrollInput.X = value);
        inputManager.SubscribeToInputEvent(InputType.VerticalScrollMap, value => scrollInput.Y = value);
        var tileSize = GetGeneratorTileSize();
        viewport = new(Sight, tileSize);
        fog = new(tileSize, TilesFogsCount, FogOfWarDispelRange);
        fog.Start(context);
        reveal = new(() => fog.Reveal(playerManager.GetLocalPlayerPosition()), 0.1f);
        SetMapSize(MiniMapSize, MiniMapSize);
        // Marks and players that arrived earlier wait in lists inside the marks object; this call
        // adds them.
        marks.Start(context, StaticMarks);
    }

    public void SetMapSize(int w, int h) => viewport.SetSize(w, h);

    /// <summary>
    /// Starts at the player's position, which remains the view if he has no shared mark yet. It
    /// doesn't set isMapOpen itself; SetMapOpen does.
    /// </summary>
    public void OpenMapView()
    {
        viewport.Begin(playerManager.GetLocalPlayerPosition());
        mapController.Open();
        if (marks.OfPlayer(playersIdManager.GetLocalPlayerId()) is { } mark)
            MoveTo(mark, lerp: false);
    }

    public IReadOnlyDictionary<string, MapMark> GetSyncMarks() => marks.Shared;

    public IReadOnlyDictionary<string, MapMark> GetMarks() => marks.Own;

    public IReadOnlyList<MapMark> GetShownMarks() => marks.Shown;

    public float CanvasScaleFactor() => Current.CanvasScaleFactor();

    public Vector3 CanvasToWorld(Vector2 point) => viewport.PlaceAt(point);

    /// <summary>
    /// Scales the distance from the view's centre by canvas size over visible metres. With no
    /// offset, a large map of 800 by 400, Aspect 2 and HalfHeight 100, a point 50 m further along X
    /// lands at x = 400 + 50 * 800 / 400 = 500. An Aspect of 0 gives the zero point instead of a
    /// division by zero.
    /// </summary>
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

    /// <summary>
    /// The visible height measured in terrain tiles: a HalfHeight of 100 with tiles of 400 gives
    /// 0.5.
    /// </summary>
    public float GetScaledZoom() => 2 * viewport.HalfHeight / GetGeneratorTileSize();

    public void SetMapOpen(bool v)
    {
        if (isMapOpen == v)
            return;
        // Must change before ChangeView, which looks up the current controller through this field.
        // On opening, the size is set by OnUpdate instead.
        isMapOpen = v;
        if (!v)
            SetMapSize(MiniMapSize, MiniMapSize);
        marks.ChangeView();
    }

    public void AddSyncMark(MarkType markType)
    {
        // The limit is passed only when the count exceeds it: with 120 shared marks one more is
        // accepted, with 121 the dialog opens. A mark at exactly the same place is changed to the
        // new type, whatever the count.
        if (!marks.Place(new(CanvasToWorld(mapController.GetTargetPosition()), markType), MaxMarkCount))
            question.OpenWithSpecificConfig(confirmConfig);
    }

    public void AddSyncMark(MapMark mark) => marks.Add(mark);

    /// <summary>
    /// Dependencies go in first, because adding the mark creates its icon from the injected pool.
    /// An own mark with the same id is replaced.
    /// </summary>
    public void AddMark(MapMark mark) => marks.AddOwn(context.InjectDependenciesTo(mark));

    public void RemoveMark(MapMark mark) => marks.RemoveOwn(mark);

    /// <summary>
    /// Does nothing before the marks have started. Marks of players must not be updated this way:
    /// UpdateExists throws for their types.
    /// </summary>
    public void UpdateSyncMark(MapMark mark) => marks.Update(mark);

    public void RemoveSyncMark(MapMark mark) => marks.Remove(mark);

    public MarkType GetPlayersGuidMark(Guid playerId) => marks.ColourOf(playerId);

    public void RegisterPlayer(NetworkPlayer player) => marks.Register(player);

    /// <summary>
    /// On the host, this removes the player's shared marks except those of tombs.
    /// </summary>
    public void UnregisterPlayer(NetworkPlayer player) => marks.Unregister(player);

    public void MoveTo(MapMark mark, bool lerp)
    {
        // The mark should lie under the ring, which is not in the middle of the screen.
        var aside = mapController.GetTargetPosition() - viewport.Size / 2;
        // If the ring is 100 to the right of the middle, the view centres on the point 100 to the
        // left of the mark, which puts the mark under the ring.
        viewport.Go(CanvasToWorld(WorldToCanvas(mark.GetWorldPosition()) - aside), lerp, Engine.Clock.Time);
    }

    public bool IsCameraMove() => viewport.IsGliding;

    /// <summary>
    /// Looked up once and kept, so changing MarkUIPrefab after the first call has no effect.
    /// </summary>
    public MapMarkUI GetMarkUIPrefab() => markUIPrefab ??= Engine.Templates[MarkUIPrefab].Model.Get<MapMarkUI>()!;

    public void Draw(ChartView view)
    {
        (view.Explored, view.Transform.Position, view.Height) = (fog.Explored, viewport.Position, 2 * viewport.HalfHeight);
        // Packs X, Z and radius into one vector: a post at (10, 5, -20) with radius 50 becomes
        // (10, -20, 50). Only the first post counts.
        var border = buildingManager.GetBoundaryPosts() is [var post, ..]
            ? new Vector3(post.Transform.Position.X, post.Transform.Position.Z, post.Radius)
            : (Vector3?)null;
        // Assigns a new list only when the ring differs from the one shown, not at every draw.
        if (border != (view.Rings is [var shown, ..] ? shown : null))
            view.Rings = border is { } ring ? [ring] : [];
    }

    public bool IsMapOpen() => isMapOpen;

    protected override void OnPhysicsStep()
    {
        if (fog is not null && playerManager.GetLocalPlayer() is not null)
            reveal.ProceedOnFixedUpdate();
    }

    /// <summary>Moves the map. This must happen before the views place the marks, which they do in their late updates.</summary>
    protected override void OnUpdate()
    {
        if (fog is null)
            return;
        // The null in isShown differs from both true and false, so the first check always sets the
        // small map's state.
        if (!tutorialManager.IsTutorialActive() is var shows && isShown != shows)
            Show(shows);
        if (isMapOpen)
        {
            viewport.Resize(mapController.GetMapSize());
            // A locked map gets zero input, but Move still runs.
            var (zoom, drag) = IsLocked ? default : (zoomInput, scrollInput);
            viewport.Move(zoom, drag, Engine.Clock.UnscaledDelta, Engine.Clock.Time);
            mapController.SetZoomSlider(viewport.Zoom);
        }
        else
            viewport.Begin(playerManager.GetLocalPlayerPosition());
    }

    protected override void OnDestroyed()
    {
        // Without a start, the marks hold no colours or shared store, and Leave would fail on
        // them.
        if (fog is null)
            return;
        fog.Leave();
        marks.Leave();
    }

    private void Show(bool value)
    {
        isShown = value;
        hud.SetMiniMapActive(value);
    }
}
