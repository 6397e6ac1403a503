using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Quests;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The icon of a mark. It lies on the large or the small map, and moves from one to the other.</summary>
public sealed partial class MapMarkUI : Component, ISubBean
{
    [Inject] private readonly IMapView mapView = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;

    /// <summary>The highest <see cref="Rank"/>, which the least important icons have.</summary>
    public const int LeastRank = 4;

    /// <summary>Seconds before a tomb's end from which on its time is shown.</summary>
    private const long LastWeek = 7 * 24 * 3600;

    private int rank;
    private bool isMine;
    private bool isTracked;
    private long shownSeconds = -1;

    public MarkLooks Looks { get; set; } = null!;

    /// <summary>
    /// The parent of all visible parts. Inactive while the mark is beyond the edge of the small map, or more important icons cover it.
    /// </summary>
    public SceneObject Seen { get; set; } = null!;

    public Image Icon { get; set; } = null!;

    /// <summary>Lies below the icon while the mark is selected on the large map.</summary>
    public SceneObject IconOn { get; set; } = null!;

    /// <summary>Points from the icon to its place while that is beyond the edge of the large map.</summary>
    public SceneObject Beyond { get; set; } = null!;

    /// <summary>Shown while the local player follows the mark.</summary>
    public SceneObject TrackIcon { get; set; } = null!;

    public Label Label { get; set; } = null!;

    /// <summary>Shows the title of the mark when the pointer is over the icon.</summary>
    public Tooltip Tooltip { get; set; } = null!;

    public MapMark Mark { get; private set; } = null!;

    /// <summary>
    /// Decides which icons of buildings are hidden where they would cover each other: 1 is the most important. Icons with 0 are always
    /// visible.
    /// </summary>
    public int Rank => isTracked ? 0 : rank;

    /// <summary>Whether the map shows the place where the icon lies.</summary>
    public bool IsInSight { get; private set; } = true;

    /// <summary>Width of the icon in canvas units.</summary>
    public float Width => SceneObject.Rect().Size.X * Transform.LocalScale.X;

    public void Init(MapMark mark)
    {
        Mark = mark;
        isMine = mark.IsMyPlayer();
        Icon.Color = Color.White;
        Icon.Transform.LocalScale = System.Numerics.Vector3.One;
        Icon.Transform.LocalRotation = System.Numerics.Quaternion.Identity;
        // The pool may return the icon of a friend whose name was lowered.
        if (ownNamePlace is { } own)
            Label.Rect().AnchoredPosition = own.Anchored;
        Icon.Sprite = mark.markType switch
        {
            MarkType.NPC => mark.IsSearched ? Looks.Area : Looks.Somebody(IconOf(mark.taskUnit?.GetName())),
            MarkType.Tomb => Looks.Tomb,
            MarkType.Building => Looks.Home(IconOf(mark.buildingName)),
            MarkType.StartPoint => Looks.StartPoint,
            _ when MapMark.IsMark(mark.markType) => Looks.Marks[(int)mark.markType - 1],
            _ => Looks.Player,
        };
        if (MapMark.IsPlayer(mark.markType))
        {
            Icon.Color = ColorOf(mark.markType);
            Icon.Transform.LocalScale = new(isMine ? 1.3f : 1);
            Label.Text = mark.GetName();
        }
        else if (mark.markType == MarkType.Tomb && Guid.TryParse(mark.playerGuid, out var owner))
            Icon.Color = ColorOf(mapManager.GetPlayersGuidMark(owner));
        rank = mark.markType switch
        {
            MarkType.Building => Math.Clamp(1 + Looks.Homes.IndexOf(IconOf(mark.buildingName)), 1, LeastRank),
            MarkType.StartPoint => LeastRank,
            _ => 0,
        };
        shownSeconds = -1;
        Tooltip.Text = TitleOf(mark);
        Label.SceneObject.SetActive((MapMark.IsPlayer(mark.markType) && !isMine) || mark.GetTomb()?.IsVisible() == true);
        Select(false);
    }

    public void Select(bool value)
    {
        isTracked = !isMine && Mark.IsTrack();
        IconOn.SetActive(value && !isMine);
        TrackIcon.SetActive(!value && isTracked);
    }

    /// <summary>
    /// Moves the icon to a view, below all other icons. Tombs go on top instead, as many players die where a quest sends them, and the
    /// icons of players go above the tombs.
    /// </summary>
    public void SetParent(SceneObject place, bool isFull)
    {
        SceneObject.SetParent(place, keepWorldPose: false);
        if (MapMark.IsPlayer(Mark.markType) || Mark.markType == MarkType.Tomb)
            SceneObject.SetLast();
        else
            SceneObject.SetFirst();
        if (Mark.markType == MarkType.Tomb)
            foreach (var other in mapManager.GetShownMarks())
                if (MapMark.IsPlayer(other.markType))
                    other.mapMarkUI?.SceneObject.SetLast();
        Transform.LocalScale = System.Numerics.Vector3.One;
        // Translate the title again, as the language may have changed.
        Tooltip.Text = TitleOf(Mark);
        Label.Transform.LocalScale = new(!isFull && MapMark.IsPlayer(Mark.markType) ? 1.5f : 1);
    }

    /// <summary>Called by the icon's button.</summary>
    public void Click()
    {
        if (mapManager.IsMapOpen() && Mark.IsSelectable())
            mapView.MarkSelect(Mark);
    }

    private Color ColorOf(MarkType player) => MapMark.IsPlayer(player) ? Looks.Players[player - MarkType.Player1] : Color.White;

    /// <summary>
    /// Returns the text that appears while the cursor rests on the icon. The player's own icon has none: it lies in the middle of the
    /// opened map, where the cursor appears, and the text would cover friends and marks beside him.
    /// </summary>
    private string TitleOf(MapMark mark) => isMine ? "" : mark.title ?? (MapMark.IsPlayer(mark.markType)
        ? mark.GetName()
        : localizationManager.Translate(
            mark.taskUnit?.GetName()
                ?? mark.buildingName
                ?? (mark.markType == MarkType.Tomb ? BuildingType.Tomb : $"MARK_{mark.GetName()}".ToUpperInvariant())));

    private string IconOf(string? tag) => tag is null ? "" : (databaseManager.GetInfo(tag) as IQuestedInfo)?.GetMapIcon() ?? "";

    /// <summary>
    /// Shows how long the tomb stays: the days or hours or, within the last hour, the minutes and seconds. Until its last week, it shows
    /// nothing, as players would take hundreds of days for a distance.
    /// </summary>
    private void ShowTime()
    {
        var seconds = (Mark.GetTomb()?.TimeLeft() ?? 0) / 1000;
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        Label.Text = seconds switch
        {
            > LastWeek => "",
            >= 3600 => localizationManager.TranslateTime(timeManager.GetTimeString((int)seconds)),
            _ => string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:D2}:{seconds % 60:D2}"),
        };
    }
}
