namespace Drelan.Kesh.Mission.Map;

/// <summary>The elements that the whole map works with.</summary>
public sealed class MapParts
{
    public TexturePicture Land { get; set; } = null!;

    /// <summary>The marks lie in it, and it hears the mouse.</summary>
    public RectTransform MapInteract { get; set; } = null!;

    /// <summary>Marks beyond the map wait at its edge.</summary>
    public RectTransform MarksArea { get; set; } = null!;

    /// <summary>The ring in the middle.</summary>
    public RectTransform Target { get; set; } = null!;

    public Slider ZoomSlider { get; set; } = null!;

    public ScaleBar Scale { get; set; } = null!;

    public Label BiomName { get; set; } = null!;

    public SceneObject MarksPanel { get; set; } = null!;

    public SceneObject PlayersPanel { get; set; } = null!;

    /// <summary>The rows of the players lie in it.</summary>
    public SceneObject PlayersList { get; set; } = null!;

    /// <summary>Below each kind of mark, while the chosen one is of it.</summary>
    public List<SceneObject> KindsChosen { get; } = [];

    /// <summary>Tells where new marks are set, while none is chosen.</summary>
    public SceneObject Invitation { get; set; } = null!;

    public SceneObject DeleteButton { get; set; } = null!;

    public SceneObject TrackButton { get; set; } = null!;

    public Label TrackText { get; set; } = null!;
}
