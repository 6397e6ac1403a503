using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>The buttons for all that the player can do where he stands. It knows nothing of what they do.</summary>
[Singleton]
public sealed class InteractMenuController : Component, IInteractMenuController
{
    /// <summary>
    /// Seconds for which options that stand aside wait when the last other one has gone. They would take its key at once, and who picks
    /// flowers presses once too often.
    /// </summary>
    private const float Pause = 1.5f;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<InteractOptionData> interactOptions = [];
    private readonly OfferOrder order = new();
    private readonly InteractOptionData more;

    /// <summary>The options with their buttons, as they were last built.</summary>
    private readonly List<KeyValuePair<InteractOptionData, InteractElementView>> shown = [];

    /// <summary>Those among them that have a key, in the order of the keys.</summary>
    private readonly List<KeyValuePair<InteractOptionData, InteractElementView>> keyed = [];
    private InteractElementView? moreButton;
    private int page;
    private int pageCount;

    /// <summary>Seconds for which the menu has been seen.</summary>
    private float seen;

    /// <summary>On the same clock: until when options that stand aside are held back, if there are no others.</summary>
    private float calm;
    private bool isHeldBack;
    private bool isDestroying;

    public InteractMenuController() => more = new() { OptionName = InteractOptionName.More, IsAvailable = true, Callback = _ => Turn() };

    /// <summary>What the buttons are put under.</summary>
    public SceneObject OptionsHolder { get; set; } = null!;

    /// <summary>The button's template.</summary>
    public InteractElementView InteractElement { get; set; } = null!;

    /// <summary>The most options that are seen at once; one more button leads to the others. 0 shows them all.</summary>
    public int Rows { get; set; }

    public void PostResolved() => isDestroying = false;

    /// <summary>Offers the options, or withdraws them, all at once.</summary>
    public void ShowInteractMenu(bool show, ICollection<InteractOptionData> options)
    {
        var isChanged = false;
        foreach (var option in options)
            isChanged |= Change(show, option);
        if (isChanged)
            Rebuild();
    }

    /// <summary>Offers the option, or withdraws it. Only the very record that was offered counts.</summary>
    public void ShowInteractMenu(bool show, InteractOptionData option)
    {
        if (Change(show, option))
            Rebuild();
    }

    /// <summary>
    /// To be called when the player has left a thing and its options are withdrawn: should he come back, it stands last. As long as he
    /// has not left it, its options come back to their old place and keys.
    /// </summary>
    public void Forget(object thing) => order.Forget(thing);

    /// <summary>Makes all buttons anew, as for another language.</summary>
    public void Rebuild()
    {
        ReturnButtons();
        if (isDestroying)
            return;
        var offered = order.Sort(interactOptions).ToArray();
        isHeldBack = seen < calm && offered.All(option => option.IsAside);
        var pages = isHeldBack ? [[]] : OfferPages.Split(offered, Rows);
        pageCount = pages.Count;
        page = page < pageCount ? page : 0;
        foreach (var option in offered)
            shown.Add(new(option, Build(option)));
        foreach (var (option, element) in shown)
            element.SceneObject.SetActive(pages[page].Contains(option));
        keyed.AddRange(shown.Where(pair => pair.Key.HasKey && pair.Value.SceneObject.ActiveSelf));
        foreach (var (option, element) in shown)
            SetKey(element, keyed.FindIndex(pair => pair.Key == option));
        if (pageCount > 1)
            SetKey(moreButton = Build(more), Rows);
    }

    /// <summary>Turns to a page with an option of that kind, if one is offered.</summary>
    public void Reveal(InteractionType interactionType)
    {
        for (var turns = 1; turns < pageCount && GetElementByInteractionType(interactionType) is { SceneObject.ActiveSelf: false }; turns++)
            Turn();
    }

    public void Open() => Show(true);

    /// <summary>Hides the menu; what is offered stays offered.</summary>
    public void Close() => Show(false);

    /// <summary>The button for that key, counted from 0; the key behind those of the options turns the page.</summary>
    public Button? GetButton(int key) =>
        !SceneObject.Active ? null : key < keyed.Count ? keyed[key].Value.GetButton() : key == Rows ? moreButton?.GetButton() : null;

    /// <summary>Where the thing is that the option of that key acts on.</summary>
    public Vector3? GetPlace(int key) => SceneObject.Active && key < keyed.Count ? keyed[key].Key.Place : null;

    public InteractElementView? GetElementByInteractionType(InteractionType interactionType) =>
        shown.Find(pair => pair.Key.InteractionType == interactionType).Value;

    public List<KeyValuePair<InteractOptionData, InteractElementView>> GetElementListByInteractionType(InteractionType interactionType) =>
        shown.FindAll(pair => pair.Key.InteractionType == interactionType);

    protected override void OnUpdate()
    {
        seen += Engine.Clock.UnscaledDelta;
        if (isHeldBack && seen >= calm)
            Rebuild();
    }

    protected override void OnDestroyed()
    {
        ReturnButtons();
        isDestroying = true;
    }

    private void Show(bool isShown)
    {
        if (!isDestroying && this.IsAlive())
            SceneObject.SetActive(isShown);
    }

    private bool Change(bool show, InteractOptionData option)
    {
        if (show == interactOptions.Contains(option))
            return false;
        if (show)
        {
            interactOptions.Add(option);
            if (order.Come(option, seen) && !option.IsAside)
                page = 0;
        }
        else
        {
            interactOptions.Remove(option);
            order.Go(option, seen);
            calm = option.IsAside ? calm : seen + Pause;
        }
        return true;
    }

    private void Turn()
    {
        page++;
        Rebuild();
    }

    private static void SetKey(InteractElementView element, int key)
    {
        if (element.SceneObject.Get<KeyCap>() is { } cap)
            cap.Place = key;
    }

    private void ReturnButtons()
    {
        foreach (var element in shown.Select(pair => pair.Value).Append(moreButton))
            if (element is not null && element.IsAlive())
            {
                element.GetButton().Clicked = null;
                poolManager.ReturnToPool(element);
            }
        moreButton = null;
        shown.Clear();
        keyed.Clear();
    }

    private InteractElementView Build(InteractOptionData option)
    {
        var element = poolManager.GetFromPool(InteractElement);
        element.SceneObject.SetParent(OptionsHolder, keepWorldPose: false);
        element.Transform.LocalScale = Vector3.One;
        element.SceneObject.SetLast();
        element.SceneObject.SetActive(true);
        // Read at the press: whoever offers the option may have changed it since.
        element.GetButton().Clicked = option.IsAvailable ? () => option.Callback?.Invoke(option.CallbackData) : null;
        SetUp(element, option);
        return element;
    }

    private void SetUp(InteractElementView element, InteractOptionData option)
    {
        // An option without an entry is shown by its key, and the others stay usable.
        var info = databaseManager.GetInfo<InteractOptionInfo>(option.OptionName);
        var text = localizationManager.Translate(info?.GetMessage() ?? option.OptionName) + option.AdditionalMessage;
        var color = option.IsAvailable ? info?.GetActiveColor() : info?.GetInactiveColor();
        element.SetUpInteractElement(text, color ?? Color.White, option.CustomIcon ?? info?.GetOptionSprite());
    }
}
