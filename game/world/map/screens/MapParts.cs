namespace Drelan.Kesh.Mission.Map;

/// <summary>The elements of the large map.</summary>
public sealed class MapParts
{
    public TexturePicture Land { get; set; } = null!;

    /// <summary>Contains the icons of the marks, and receives the mouse input.</summary>
    public RectTransform MapInteract { get; set; } = null!;

    /// <summary>The area in which the icons of marks beyond the map are held.</summary>
    public RectTransform MarksArea { get; set; } = null!;

    /// <summary>The ring in the middle. The buttons apply to the mark under it.</summary>
    public RectTransform Target { get; set; } = null!;

    public Slider ZoomSlider { get; set; } = null!;

    public ScaleBar Scale { get; set; } = null!;

    public Label BiomName { get; set; } = null!;

    public SceneObject MarksPanel { get; set; } = null!;

    public SceneObject PlayersPanel { get; set; } = null!;

    /// <summary>Contains the rows of the players.</summary>
    public SceneObject PlayersList { get; set; } = null!;

    /// <summary>One highlight for each type of mark, shown while the selected mark is of that type.</summary>
    public List<SceneObject> KindsChosen { get; } = [];

    /// <summary>Explains where new marks are added. Shown while no mark is selected.</summary>
    public SceneObject Invitation { get; set; } = null!;

    public SceneObject DeleteButton { get; set; } = null!;

    public SceneObject TrackButton { get; set; } = null!;

    public Label TrackText { get; set; } = null!;
}
