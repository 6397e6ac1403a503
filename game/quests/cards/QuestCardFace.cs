namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>The two sides of a quest card: open with its tasks, and folded to its name.</summary>
public sealed class QuestCardFace : Component
{
    private const float FoldedHeight = 44;

    public Group Open { get; set; } = null!;

    /// <summary>As high as the open card has to be.</summary>
    public RectTransform Content { get; set; } = null!;

    public Label Title { get; set; } = null!;

    /// <summary>Holds the rows of the tasks.</summary>
    public SceneObject ItemsContainer { get; set; } = null!;

    public Button RewardButton { get; set; } = null!;

    public Button NextButton { get; set; } = null!;

    public Group Folded { get; set; } = null!;

    public Button FoldedButton { get; set; } = null!;

    public Image FoldedIcon { get; set; } = null!;

    public Label FoldedTitle { get; set; } = null!;

    /// <summary>Seen while a reward waits.</summary>
    public SceneObject FoldedPresent { get; set; } = null!;

    /// <summary>Opens it as far as it is near the middle of the strip, and lets it go beyond the card beside the middle.</summary>
    /// <param name="distance">From the middle, in cards.</param>
    /// <param name="top">Canvas units below the upper edge.</param>
    /// <returns>The room that it takes.</returns>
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
