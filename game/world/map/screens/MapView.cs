using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The large map. Its buttons change the mark under the ring in the middle, or add a new one there.</summary>
[Singleton]
public sealed class MapView : BaseView, IMapView, IBackButtonListener
{
    private const string TrackText = "MARK FOLLOW";
    private const string UntrackText = "MARK UNFOLLOW";

    [Inject] private readonly IMapController controller = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Canvas? canvas;
    private MapMark? activeMark;
    private bool isSliding;

    public MapParts Parts { get; set; } = null!;

    public ChartView Land { get; set; } = null!;

    /// <summary>How far a press on a zoom button zooms, as a share of the whole range.</summary>
    public float ZoomBtnSensitivity { get; set; } = 0.1f;

    /// <summary>A mark is selected if it is nearer than this to the ring, in canvas units.</summary>
    public float ActivateDistance { get; set; } = 50;

    public Key CloseKey { get; set; } = Key.M;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void Open()
    {
        var screen = Engine.Module<Screen>();
        mapManager.SetMapSize(screen.Width, screen.Height);
        ShowPlayers(false);
        SelectMark(null, always: true);
        base.Open();
    }

    public void BackButtonClicked(bool isSceneContext) => Close();

    public void SetZoomSlider(float v)
    {
        // Setting the slider calls back with its rounded value, which must not change the zoom again.
        isSliding = true;
        Parts.ZoomSlider.Value = 1 - v;
        isSliding = false;
        Parts.Scale.Show(mapManager.CanvasToWorld(Vector2.UnitX).X - mapManager.CanvasToWorld(Vector2.Zero).X, CanvasScaleFactor());
    }

    public Vector2 GetTargetPosition() => new(Parts.Target.Position.X, Parts.Target.Position.Y);

    public void SetMark(MapMark mark) => mark.mapMarkUI?.SetParent(Parts.MapInteract.SceneObject, isFull: true);

    public MapMark? GetActiveMark() => activeMark;

    public float CanvasScaleFactor() => (canvas ??= SceneObject.GetAbove<Canvas>())?.ScaleFactor ?? 0;

    public void SetBiomName(string text) => Parts.BiomName.Text = text;

    public void SetPlayer(PlayerListElement player)
    {
        player.SceneObject.SetParent(Parts.PlayersList, keepWorldPose: false);
        player.Transform.LocalScale = Vector3.One;
    }

    public void MarkSelect(MapMark mark) => controller.MoveTo(mark);

    public Vector2 GetMapOffset() =>
        new Vector2(Parts.MapInteract.Position.X, Parts.MapInteract.Position.Y) - Parts.MapInteract.Size * CanvasScaleFactor() / 2;

    public Vector2 GetMapSize() => Engine.Module<Screen>().Size;

    /// <param name="i">Index of the type in <see cref="MapMark.MarkTypes"/>.</param>
    public void MarkBtnClick(int i) => controller.MarkTypeSelect(MapMark.MarkTypes[i]);

    public void DeleteBtnClick()
    {
        if (activeMark is not null && MapMark.IsMark(activeMark.markType))
            controller.MarkDeleteClick(activeMark);
    }

    public void TrackBtnClick()
    {
        if (activeMark is null)
            return;
        activeMark.Track(!activeMark.IsTrack());
        activeMark.mapMarkUI?.Select(true);
        ShowTracking();
        // Save the marks of players with it, so that they are still followed in the next game.
        if (MapMark.IsMark(activeMark.markType))
            mapManager.UpdateSyncMark(activeMark.As(activeMark.markType));
    }

    public void ZoomSlider(float value)
    {
        if (!isSliding)
            controller.SetZoom(1 - value);
    }

    public void ZoomPlusBtn() => controller.SetZoom(1 - Parts.ZoomSlider.Value - ZoomBtnSensitivity);

    public void ZoomMinusBtn() => controller.SetZoom(1 - Parts.ZoomSlider.Value + ZoomBtnSensitivity);

    /// <summary>Switches between the types of marks and the list of players.</summary>
    public void PlayersBtn() => ShowPlayers(!Parts.PlayersPanel.ActiveSelf);

    /// <summary>Closes the map with the same key that opens it.</summary>
    protected override void OnUpdate()
    {
        if (HasKeys && Engine.Module<InputDevices>().Keys.Take(CloseKey))
            Close();
    }

    protected override void OnLateUpdate()
    {
        Land.Show(Parts.Land, CanvasScaleFactor());
        mapManager.Draw(Land);
        var (marks, target, reach) = (mapManager.GetShownMarks(), GetTargetPosition(), ActivateDistance * CanvasScaleFactor());
        var (chosen, least) = ((MapMark?)null, float.MaxValue);
        for (var i = 0; i < marks.Count; i++)
        {
            var icon = marks[i].mapMarkUI!;
            icon.UpdateTransform(Parts.MarksArea, isFull: true);
            var away = Vector2.Distance(new(icon.Transform.Position.X, icon.Transform.Position.Y), target);
            if (!marks[i].IsSelectable() || marks[i].taskUnit is not null || away >= reach || !icon.Seen.ActiveSelf)
                continue;
            // Prefer marks that players have set: they can lie on a building, or where the player himself stands.
            var rank = marks[i].IsMyPlayer() ? away + reach : MapMark.IsMark(marks[i].markType) ? away - 1 : away;
            if (rank < least)
                (chosen, least) = (marks[i], rank);
        }
        MarkDeclutter.Show(marks, CanvasScaleFactor(), isFull: true);
        SelectMark(chosen);
    }

    protected override void OnDisabled() => Land.Show(null, 1);

    private void SelectMark(MapMark? mark, bool always = false)
    {
        if (mark == activeMark && !always)
            return;
        if (activeMark?.mapMarkUI is { } before && before.IsAlive())
            before.Select(false);
        activeMark = mark;
        mark?.mapMarkUI?.Select(true);
        mark?.mapMarkUI?.SceneObject.SetLast();
        var type = mark?.markType ?? MarkType.None;
        var (isPlaced, isPlayer) = (MapMark.IsMark(type), MapMark.IsPlayer(type));
        for (var i = 0; i < Parts.KindsChosen.Count; i++)
            Parts.KindsChosen[i].SetActive(type == MapMark.MarkTypes[i]);
        foreach (var other in mapManager.GetShownMarks())
        {
            other.listElement?.Active.SetActive(other == mark);
            // Keep the player's own icon above those of buildings.
            if (other.IsMyPlayer() && !isPlaced)
                other.mapMarkUI?.SceneObject.SetLast();
        }
        Parts.Invitation.SetActive(mark is null || mark.IsMyPlayer());
        Parts.DeleteButton.SetActive(isPlaced);
        Parts.TrackButton.SetActive(mark?.IsTrackable() == true || (isPlayer && !mark!.IsMyPlayer()));
        ShowTracking();
    }

    private void ShowTracking()
    {
        if (activeMark is not null)
            Parts.TrackText.Text = localizationManager.Translate(activeMark.IsTrack() ? UntrackText : TrackText);
    }

    private void ShowPlayers(bool value)
    {
        Parts.PlayersPanel.SetActive(value);
        Parts.MarksPanel.SetActive(!value);
    }
}
