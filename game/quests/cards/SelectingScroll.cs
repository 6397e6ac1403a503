using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// The strip of quest cards, which never ends: drawn half a viewport away, it jumps back by a whole one, and the tracker follows
/// another quest instead. So the cards stay where they are, and only what they show goes round.
/// </summary>
public sealed class SelectingScroll : Component, IPostInject, IBeginDrag, IDrag, IEndDrag
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestTrackManager? questTrackManager;

    private readonly List<IScrollSelectable> items = [];
    private IScrollSelectable? currentItem;
    private float viewportLength;

    /// <summary>Where the strip glides to, in canvas units: the window may change its size meanwhile.</summary>
    private float target;
    private float smoothDampVelocity;
    private bool isDragging;

    public enum ScrollDirection
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>Where the current card is drawn to.</summary>
    public RectTransform CenterPlace { get; set; } = null!;

    /// <summary>Seconds.</summary>
    public float SmoothTime { get; set; } = 0.2f;

    /// <summary>Holds the cards. Its parent is the viewport: as wide as the cards are apart, also when they run up and down.</summary>
    public RectTransform ItemsPlace { get; set; } = null!;

    public ScrollDirection Direction { get; set; }

    /// <summary>How many card lengths the strip is away from its rest: between -0.5 and 0.5.</summary>
    public float Shift => viewportLength > 0 ? Along(ItemsPlace.LocalPosition) / viewportLength : 0;

    private float Scale => ItemsPlace.Scale.X;

    private Vector3 ItemDirection => Direction == ScrollDirection.Vertical ? Vector3.UnitY : Vector3.UnitX;

    public void PostInject()
    {
        ClearItems();
        var cards = ItemsPlace.SceneObject.AllBelow<QuestTrackCountView>();
        foreach (var card in cards)
            context.InjectDependenciesTo(card);
        SetItems(cards);
        viewportLength = ((RectTransform)ItemsPlace.Parent!).Width;
        if (items.Count > 0)
            SetSelectedItem(items[items.Count / 2]);
        questTrackManager?.UpdateTrackCountView();
    }

    /// <summary>Draws the card after the middle one there.</summary>
    public void SetNext()
    {
        if (items.Count > 2)
            StartSmooth(items[2]);
    }

    public void SetSelectedItem(IScrollSelectable item)
    {
        Select(item, callOnClick: false);
        StartSmooth(item);
    }

    public void SetItems(IEnumerable<IScrollSelectable> items)
    {
        this.items.AddRange(items);
        currentItem = this.items.FirstOrDefault();
    }

    public void ClearItems()
    {
        items.Clear();
        currentItem = null;
        ItemsPlace.LocalPosition = default;
    }

    public IScrollSelectable? GetSelected() => currentItem;

    public IReadOnlyList<IScrollSelectable> GetItems() => items;

    public void OnBeginDrag(Pointer pointer) => isDragging = true;

    public void OnDrag(Pointer pointer)
    {
        ItemsPlace.LocalPosition += ItemDirection * Along(new(pointer.Delta, 0)) / Scale;
        if (items.MinBy(item => Vector3.DistanceSquared(item.GetTransform().Position, CenterPlace.Position)) is { } nearest && nearest != currentItem)
            Select(nearest, callOnClick: true);
    }

    public void OnEndDrag(Pointer pointer)
    {
        if (currentItem is not null)
            StartSmooth(currentItem);
        isDragging = false;
    }

    protected override void OnDisabled() => isDragging = false;

    protected override void OnUpdate()
    {
        if (items.Count == 0 || viewportLength <= 0)
            return;
        if (!isDragging)
            Glide();
        JumpBack();
    }

    private float Along(Vector3 position) => Vector3.Dot(position, ItemDirection);

    private void Select(IScrollSelectable item, bool callOnClick)
    {
        currentItem?.SetSelected(false, false);
        currentItem = item;
        item.SetSelected(true, callOnClick);
    }

    private void StartSmooth(IScrollSelectable item) =>
        target = Along(ItemsPlace.LocalPosition + (CenterPlace.Position - item.GetTransform().Position) / Scale);

    private void Glide()
    {
        var offset = Along(ItemsPlace.LocalPosition);
        var next = Maths.SmoothDamp(offset, target, ref smoothDampVelocity, SmoothTime, Engine.Clock.UnscaledDelta);
        // What nobody sees any more needs no drawing.
        if (MathF.Abs(next - offset) > 0.005f)
            ItemsPlace.LocalPosition += ItemDirection * (next - offset);
    }

    private void JumpBack()
    {
        var steps = (int)MathF.Round(Along(ItemsPlace.LocalPosition) / viewportLength, MidpointRounding.AwayFromZero);
        if (steps == 0)
            return;
        ItemsPlace.LocalPosition -= ItemDirection * (viewportLength * steps);
        questTrackManager?.ShiftTrack(-steps);
        currentItem = items[items.Count / 2];
        StartSmooth(currentItem);
    }
}
