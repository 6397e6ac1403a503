namespace Drelan.Kesh.Mission.Building;

/// <summary>The parts of the placement screen.</summary>
public sealed class PlacingParts
{
    public Button Apply { get; set; } = null!;

    public Button Rotate { get; set; } = null!;

    public Button Remove { get; set; } = null!;

    /// <summary>Seen while something is placed.</summary>
    public SceneObject BuildContent { get; set; } = null!;

    /// <summary>Says how to turn a piece; seen for those that turn.</summary>
    public SceneObject TurnHint { get; set; } = null!;

    /// <summary>Seen while others are taken down.</summary>
    public SceneObject RemoveContent { get; set; } = null!;

    public Image Picture { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public BuildingCostList Costs { get; set; } = null!;

    /// <summary>Why it can't stand there.</summary>
    public SceneObject Reason { get; set; } = null!;

    public Label ReasonText { get; set; } = null!;
}
