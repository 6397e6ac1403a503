namespace Drelan.Kesh.Mission.Building;

/// <summary>The widgets of the placement screen.</summary>
public sealed class PlacingParts
{
    public Button Apply { get; set; } = null!;

    public Button Rotate { get; set; } = null!;

    public Button Remove { get; set; } = null!;

    /// <summary>Shown while a building is being placed.</summary>
    public SceneObject BuildContent { get; set; } = null!;

    /// <summary>Says how to turn a piece; shown for pieces that can be turned.</summary>
    public SceneObject TurnHint { get; set; } = null!;

    /// <summary>
    /// Says how to take buildings down; hidden when that is not possible: during the tutorial, and while the boundary post is moved.
    /// </summary>
    public SceneObject RemoveHint { get; set; } = null!;

    /// <summary>Shown while buildings are taken down.</summary>
    public SceneObject RemoveContent { get; set; } = null!;

    public Image Picture { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public BuildingCostList Costs { get; set; } = null!;

    /// <summary>Separates the name of the building from what it costs.</summary>
    public SceneObject Seam { get; set; } = null!;

    /// <summary>Shows why the building can't stand there.</summary>
    public SceneObject Reason { get; set; } = null!;

    public Label ReasonText { get; set; } = null!;
}
