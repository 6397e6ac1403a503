using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// Registers a button, a cell or an object in the world by name, so that the quest tracker can highlight it or mark it as new. Several
/// elements may share a name. Elements of a scene register themselves; others must be injected by whoever creates them.
/// </summary>
public sealed class TrackedElement : Component, IPostInject, IInitable
{
    private const int TimeToLayOut = 3;

    [Inject] private readonly IQuestTrackManager? questTrackManager;

    private string? name;

    /// <summary>Name from the template. Registered again each time that the object comes from its pool.</summary>
    private string? ownName;

    /// <summary>The scroll view that contains the element, or null.</summary>
    private ScrollView? list;
    private RectTransform? window;

    /// <summary>Frames until a highlighted element is scrolled into view, as its list has to be laid out first.</summary>
    private int toReveal;

    /// <summary>
    /// One of <see cref="TrackUIElement"/>, or the tag of a recipe, building or villager. Without a name, the element is not registered.
    /// </summary>
    [SelectiveString(
        nameof(SelectiveStringTagsContainer.TrackedElement), nameof(SelectiveStringTagsContainer.CraftSchemes),
        nameof(SelectiveStringTagsContainer.BuildingTypes), nameof(SelectiveStringTagsContainer.NPCNames))]
    public string? Name
    {
        get => name;
        set => SetName(value);
    }

    /// <summary>Shown while the element is highlighted.</summary>
    public SceneObject? Track { get; set; }

    /// <summary>Shown while the element is marked as new.</summary>
    public SceneObject? New { get; set; }

    /// <summary>Whether to update all highlights and badges when the element is registered.</summary>
    public bool UpdateAfterRegister { get; set; }

    /// <summary>
    /// Whether the full height of the element's left or right edge is visible in its list. Updated only while the element is marked as new.
    /// </summary>
    public bool IsVisible { get; private set; }

    public string? GetName() => name;

    public void SetName(string? n)
    {
        if (n != name)
            toReveal = TimeToLayOut;
        Leave();
        name = n;
        Register();
    }

    public void SetTrack(bool enable) => Switch(Track, enable);

    public void SetNew(bool enable) => Switch(New, enable);

    /// <summary>Reports that the player has seen the new recipe or plan.</summary>
    public void TellSeen()
    {
        if (!string.IsNullOrEmpty(name))
            questTrackManager?.NewSchemeExpired(name);
    }

    public void PostInject()
    {
        list = SceneObject.GetAbove<ScrollView>();
        window = list?.SceneObject.AllBelow<Mask>(inactiveToo: true).FirstOrDefault()?.Rect();
        Register();
    }

    public void Init() => SetName(ownName);

    public void DeInit() => SetName(null);

    protected override void OnCreated()
    {
        ownName = name;
        if (questTrackManager is null)
            SceneContext.Instance.InjectDependenciesTo(this);
    }

    protected override void OnEnabled() => toReveal = TimeToLayOut;

    protected override void OnUpdate()
    {
        // Only once, so that the player can scroll away.
        if (toReveal > 0 && --toReveal == 0 && Track is { ActiveSelf: true })
            list?.Reveal(this.Rect());
        if (New is { ActiveSelf: true })
            IsVisible = window is null || SeesAnEdge(window.ScreenRect, this.Rect().ScreenRect);
    }

    protected override void OnDestroyed() => DeInit();

    private static bool SeesAnEdge(Rect window, Rect element) =>
        element.Bottom >= window.Bottom && element.Top <= window.Top
        && ((element.Left >= window.Left && element.Left <= window.Right)
            || (element.Right >= window.Left && element.Right <= window.Right));

    private void Register()
    {
        if (!string.IsNullOrEmpty(name))
            questTrackManager?.RegisterElement(this, UpdateAfterRegister);
    }

    private void Leave()
    {
        if (string.IsNullOrEmpty(name))
            return;
        questTrackManager?.UnregisterElement(this);
        SetNew(false);
    }

    private static void Switch(SceneObject? shown, bool enable)
    {
        if (shown.IsAlive() && shown.ActiveSelf != enable)
            shown.SetActive(enable);
    }
}
