using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// The endless strip of quest cards. When it has moved by half a viewport, it jumps back by a whole one, and the tracker switches to
/// another quest. So the cards stay in place, and only their contents change.
/// </summary>
public sealed class SelectingScroll : Component, IPostInject, IBeginDrag, IDrag, IEndDrag
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestTrackManager? questTrackManager;

    private readonly List<IScrollSelectable> items = [];
    private IScrollSelectable? currentItem;
    private float viewportLength;

    /// <summary>Offset that the strip moves to. In canvas units, as the window may be resized meanwhile.</summary>
    private float target;
    private float smoothDampVelocity;
    private bool isDragging;

    public enum ScrollDirection
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>The place that the selected card is moved to.</summary>
    public RectTransform CenterPlace { get; set; } = null!;

    /// <summary>Approximate duration of the movement, in seconds.</summary>
    public float SmoothTime { get; set; } = 0.2f;

    /// <summary>
    /// Parent of the cards. Its own parent is the viewport, whose width must be the distance between two cards, even in a vertical strip.
    /// </summary>
    public RectTransform ItemsPlace { get; set; } = null!;

    public ScrollDirection Direction { get; set; }

    /// <summary>Offset of the strip from its resting place in cards, between -0.5 and 0.5.</summary>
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

    /// <summary>Scrolls to the card after the middle one.</summary>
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
        if (items.MinBy(item => Vector3.DistanceSquared(item.GetTransform().Position, CenterPlace.Position)) is { } nearest
            && nearest != currentItem)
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
        // Movements that are too small to be seen need no redraw.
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
