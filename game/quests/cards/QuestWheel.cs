namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Arranges the cards of a strip below each other, and updates them while the strip moves.</summary>
public sealed class QuestWheel : Component
{
    private const float Gap = 6;

    private readonly HashSet<string?> shown = [];

    public SelectingScroll Strip { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var cards = Strip.GetItems();
        if (cards.Count == 0)
            return;
        Hide(cards);
        var top = 0f;
        // In reverse order: the next quest appears at the top, as the strip is dragged down.
        for (var i = cards.Count - 1; i >= 0; i--)
            if (((QuestTrackCountView)cards[i]).Face is { SceneObject.ActiveSelf: true } face)
            {
                var height = face.Place(MathF.Abs(i - cards.Count / 2 + Strip.Shift), top);
                top += height + Gap * Math.Min(1, height / Gap);
            }
    }

    /// <summary>Hides duplicates. With fewer quests than cards, several cards show the same quest.</summary>
    private void Hide(IReadOnlyList<IScrollSelectable> cards)
    {
        shown.Clear();
        for (var i = 0; i < cards.Count; i++)
        {
            // Go from the middle outwards, starting with the next card.
            var card = (QuestTrackCountView)cards[(cards.Count / 2 + (i % 2 == 1 ? (i + 1) / 2 : -i / 2) + cards.Count) % cards.Count];
            card.Face.SceneObject.SetActive(card.SceneObject.ActiveSelf && card.GetQuestId() is { } id && shown.Add(id));
        }
    }
}
