using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>The buttons for all that the player can do where he stands. It knows nothing of what they do.</summary>
[Singleton]
public sealed class InteractMenuController : Component, IInteractMenuController
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<InteractOptionData> interactOptions = [];

    /// <summary>The options with their buttons, as they were last built.</summary>
    private readonly List<KeyValuePair<InteractOptionData, InteractElementView>> shown = [];
    private bool isDestroying;

    /// <summary>What the buttons are put under.</summary>
    public SceneObject OptionsHolder { get; set; } = null!;

    /// <summary>The button's template.</summary>
    public InteractElementView InteractElement { get; set; } = null!;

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

    /// <summary>Makes all buttons anew, as for another language.</summary>
    public void Rebuild()
    {
        ReturnButtons();
        if (isDestroying)
            return;
        // Keys stand for the first ones.
        foreach (var option in interactOptions.OrderByDescending(option => option.IsAvailable))
            shown.Add(new(option, Build(option)));
    }

    public void Open() => Show(true);

    /// <summary>Hides the menu; what is offered stays offered.</summary>
    public void Close() => Show(false);

    /// <summary>The button in that place of the menu, for the keys that stand for the first ones.</summary>
    public Button? GetButton(int index) => SceneObject.Active && index < shown.Count ? shown[index].Value.GetButton() : null;

    /// <summary>Where the thing is that the option in that place of the menu acts on.</summary>
    public Vector3? GetPlace(int index) => SceneObject.Active && index < shown.Count ? shown[index].Key.Place : null;

    public InteractElementView? GetElementByInteractionType(InteractionType interactionType) =>
        shown.Find(pair => pair.Key.InteractionType == interactionType).Value;

    public List<KeyValuePair<InteractOptionData, InteractElementView>> GetElementListByInteractionType(InteractionType interactionType) =>
        shown.FindAll(pair => pair.Key.InteractionType == interactionType);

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
        if (!show)
            return interactOptions.Remove(option);
        if (interactOptions.Contains(option))
            return false;
        var aside = option.IsAside ? -1 : interactOptions.FindIndex(other => other.IsAside);
        interactOptions.Insert(aside < 0 ? interactOptions.Count : aside, option);
        return true;
    }

    private void ReturnButtons()
    {
        foreach (var (_, element) in shown)
            if (element.IsAlive())
            {
                element.GetButton().Clicked = null;
                poolManager.ReturnToPool(element);
            }
        shown.Clear();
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
