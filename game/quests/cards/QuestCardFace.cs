namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>The visible part of a quest card. Open cards show the tasks, folded ones only the name.</summary>
public sealed class QuestCardFace : Component
{
    private const float FoldedHeight = 44;

    public Group Open { get; set; } = null!;

    /// <summary>The content of the open card, which determines its height.</summary>
    public RectTransform Content { get; set; } = null!;

    public Label Title { get; set; } = null!;

    /// <summary>Parent of the rows for the tasks.</summary>
    public SceneObject ItemsContainer { get; set; } = null!;

    public Button RewardButton { get; set; } = null!;

    public Button NextButton { get; set; } = null!;

    public Group Folded { get; set; } = null!;

    public Button FoldedButton { get; set; } = null!;

    public Image FoldedIcon { get; set; } = null!;

    public Label FoldedTitle { get; set; } = null!;

    /// <summary>Shown while a reward can be claimed.</summary>
    public SceneObject FoldedPresent { get; set; } = null!;

    /// <summary>
    /// Places the card below the others. It is open in the middle of the strip, folded beside it, and hidden beyond that.
    /// </summary>
    /// <param name="distance">Distance from the middle of the strip, in cards.</param>
    /// <param name="top">Distance from the upper edge, in canvas units.</param>
    /// <returns>The height of the card, in canvas units.</returns>
    public float Place(float distance, float top)
    {
        var openness = Math.Clamp(1 - distance, 0, 1);
        var presence = Math.Clamp(2 * (1.5f - distance), 0, 1);
        var height = Maths.Lerp(FoldedHeight, Content.Height, openness) * presence;
        var (rect, inset) = (this.Rect(), 16 * (1 - openness));
        rect.SetOffsets(new(inset, -top - height), new(-inset, -top));
        (Open.Alpha, Open.IsHit) = (Ease(openness), openness > 0.5f);
        (Folded.Alpha, Folded.IsHit) = ((1 - Ease(openness)) * presence, openness <= 0.5f);
        return height;
    }

    private static float Ease(float share) => share * share * (3 - 2 * share);
}
