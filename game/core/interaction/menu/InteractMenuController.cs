using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// The menu of everything that the player can interact with here. It shows the options as buttons and assigns their keys.
/// </summary>
[Singleton]
public sealed class InteractMenuController : Component, IInteractMenuController
{
    /// <summary>
    /// Seconds for which options that come last stay hidden after the last other option has gone. They would take over its key at once, and
    /// a player who presses it repeatedly, as for picking flowers, would trigger them by mistake.
    /// </summary>
    private const float LastOptionsDelay = 1.5f;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<InteractOptionData> interactOptions = [];
    private readonly OptionOrder order = new();
    private readonly KeyMeanings meanings = new();
    private readonly InteractOptionData more;

    /// <summary>All offered options with their buttons, in order.</summary>
    private readonly List<KeyValuePair<InteractOptionData, InteractElementView>> shown = [];

    /// <summary>The visible options that have a key, in the order of the keys.</summary>
    private readonly List<KeyValuePair<InteractOptionData, InteractElementView>> keyed = [];
    private InteractElementView? moreButton;
    private int page;
    private int pageCount;

    /// <summary>Seconds of real time for which the menu has been visible so far. Serves as the clock of this class.</summary>
    private double seen;

    /// <summary>Until when options that come last stay hidden if there are no others, on the clock of <see cref="seen"/>.</summary>
    private double calm;
    private bool isHeldBack;
    private bool isDestroying;

    public InteractMenuController() => more = new() { OptionName = InteractOptionName.More, IsAvailable = true, Callback = _ => Turn() };

    /// <summary>The parent of the buttons.</summary>
    public SceneObject OptionsHolder { get; set; } = null!;

    /// <summary>Template of the buttons.</summary>
    public InteractElementView InteractElement { get; set; } = null!;

    /// <summary>The most options that are visible at once. If there are more, another button turns the page. 0 shows all options.</summary>
    public int Rows { get; set; }

    public void PostResolved() => isDestroying = false;

    /// <summary>Adds the options to the menu or, if <paramref name="show"/> is false, removes them.</summary>
    public void ShowInteractMenu(bool show, ICollection<InteractOptionData> options)
    {
        var isChanged = false;
        foreach (var option in options)
            isChanged |= Change(show, option);
        if (isChanged)
            Rebuild();
    }

    /// <summary>
    /// Adds an option to the menu or, if <paramref name="show"/> is false, removes it. Options are compared by reference.
    /// </summary>
    public void ShowInteractMenu(bool show, InteractOptionData option)
    {
        if (Change(show, option))
            Rebuild();
    }

    /// <summary>
    /// Forgets the place of a thing in the menu. Call it when the player has left the thing and its options are removed; until
    /// then, options that are offered again get back their old place and key.
    /// </summary>
    public void Forget(object thing) => order.Forget(thing);

    /// <summary>Creates all buttons anew, for instance after a change of language.</summary>
    public void Rebuild()
    {
        ReturnButtons();
        if (isDestroying)
            return;
        var offered = order.Sort(interactOptions).ToArray();
        isHeldBack = seen < calm && offered.All(option => option.ComesLast);
        var pages = isHeldBack ? [[]] : OptionPages.Split(offered, Rows);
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
        for (var key = 0; key < Math.Max(Rows, keyed.Count); key++)
            meanings.Set(key, key < keyed.Count ? keyed[key].Key : null, seen);
    }

    /// <summary>Turns to the page with an option of the type, if one is offered.</summary>
    public void Reveal(InteractionType interactionType)
    {
        for (var turns = 1; turns < pageCount && GetElementByInteractionType(interactionType) is { SceneObject.ActiveSelf: false }; turns++)
            Turn();
    }

    public void Open() => Show(true);

    /// <summary>Hides the menu. The options stay in it.</summary>
    public void Close() => Show(false);

    /// <summary>
    /// Returns the button that the player means with a key that he presses now, or null. Keys are counted from 0. The key after those of
    /// the options turns the page.
    /// </summary>
    public Button? GetButton(int key)
    {
        if (!SceneObject.Active)
            return null;
        if (key == Rows && moreButton is not null)
            return moreButton.GetButton();
        var option = meanings.Press(key, interactOptions, seen);
        return shown.Find(pair => pair.Key == option).Value?.GetButton();
    }

    /// <summary>Returns the world position of the thing that the option of a key acts on, or null if it has none.</summary>
    public Vector3? GetPlace(int key) => SceneObject.Active && key < keyed.Count ? keyed[key].Key.Place : null;

    public InteractElementView? GetElementByInteractionType(InteractionType interactionType)
    {
        // Lessons ask in every frame: a plain loop allocates nothing.
        foreach (var (option, element) in shown)
            if (option.InteractionType == interactionType)
                return element;
        return null;
    }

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
            if (order.Come(option, seen) && !option.ComesLast)
                page = 0;
        }
        else
        {
            interactOptions.Remove(option);
            order.Go(option, seen);
            calm = option.ComesLast ? calm : seen + LastOptionsDelay;
        }
        return true;
    }

    private void Turn()
    {
        page++;
        meanings.Clear();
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
        // Reads the callback when the button is pressed, as it may have been replaced since.
        element.GetButton().Clicked = option.IsAvailable ? () => option.Callback?.Invoke(option.CallbackData) : null;
        SetUp(element, option);
        return element;
    }

    private void SetUp(InteractElementView element, InteractOptionData option)
    {
        // An option without a database entry is shown by its name, so that the menu stays usable.
        var info = databaseManager.GetInfo<InteractOptionInfo>(option.OptionName);
        var text = localizationManager.Translate(info?.GetMessage() ?? option.OptionName) + option.AdditionalMessage;
        var color = option.IsAvailable ? info?.GetActiveColor() : info?.GetInactiveColor();
        element.SetUpInteractElement(text, color ?? Color.White, option.CustomIcon ?? info?.GetOptionSprite());
        element.FitHeight();
    }
}
