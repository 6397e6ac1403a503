using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// Puts a button, a cell or a thing in the world under a name, by which the quest tracker lights it and badges it as new. Several
/// may share a name. One that belongs to a scene registers by itself; who makes others injects them.
/// </summary>
public sealed class TrackedElement : Component, IPostInject, IInitable
{
    private const int TimeToLayOut = 3;

    [Inject] private readonly IQuestTrackManager? questTrackManager;

    private string? name;

    /// <summary>What its recipe calls it: so it is named each time it comes from the pool.</summary>
    private string? ownName;

    /// <summary>The list that it lies in, if it does.</summary>
    private ScrollView? list;
    private RectTransform? window;

    /// <summary>Frames until it is drawn into sight, should it be lit: its list has to be laid out first.</summary>
    private int toReveal;

    /// <summary>One of <see cref="TrackUIElement"/>, or the tag of a recipe, a building or a villager. An empty one is not registered.</summary>
    [SelectiveString(
        nameof(SelectiveStringTagsContainer.TrackedElement), nameof(SelectiveStringTagsContainer.CraftSchemes),
        nameof(SelectiveStringTagsContainer.BuildingTypes), nameof(SelectiveStringTagsContainer.NPCNames))]
    public string? Name
    {
        get => name;
        set => SetName(value);
    }

    /// <summary>Seen while it is lit.</summary>
    public SceneObject? Track { get; set; }

    /// <summary>Seen while it is new.</summary>
    public SceneObject? New { get; set; }

    /// <summary>Lights and badges everything anew when it is registered.</summary>
    public bool UpdateAfterRegister { get; set; }

    /// <summary>A whole upright edge of it can be seen in its list. Known while it is new.</summary>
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

    /// <summary>The player has seen what is new here.</summary>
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
        // Once: whoever goes on to look elsewhere is left in peace.
        if (toReveal > 0 && --toReveal == 0 && Track is { ActiveSelf: true })
            list?.Reveal(this.Rect());
        if (New is { ActiveSelf: true })
            IsVisible = window is null || SeesAnEdge(window.ScreenRect, this.Rect().ScreenRect);
    }

    protected override void OnDestroyed() => DeInit();

    private static bool SeesAnEdge(Rect window, Rect element) =>
        element.Bottom >= window.Bottom && element.Top <= window.Top
        && ((element.Left >= window.Left && element.Left <= window.Right) || (element.Right >= window.Left && element.Right <= window.Right));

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
