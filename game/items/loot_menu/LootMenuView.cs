/*
 * Draws the options of the loot menu as pooled buttons. SetLootOptions first returns the old
 * buttons to the pool, then Add takes one for each option, styles it from the database and
 * connects its click. The list of elements and the dictionary by button are filled and cleared
 * together.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
public sealed class LootMenuView : BaseView, ILootMenuView
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly Dictionary<Button, LootOptionData> optionsData = [];
    private readonly List<InteractElementView> optionsButtons = [];

    public SceneObject OptionsHolder { get; set; } = null!;

    /// <summary>Template of a button.</summary>
    public InteractElementView InteractElement { get; set; } = null!;

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    /// <summary>The menu is always open, and must not take the focus from other screens.</summary>
    public override bool IsOverlapFocus() => false;

    /// <summary>
    /// Returns the live dictionary, so its content changes with the next SetLootOptions.
    /// </summary>
    public IReadOnlyDictionary<Button, LootOptionData> GetData() => optionsData;

    public void SetLootOptions(IList<LootOptionData> options)
    {
        ReturnButtons();
        foreach (var option in options)
            Add(option);
    }

    protected override void OnDestroyed() => ReturnButtons();

    private void ReturnButtons()
    {
        // Elements may already be destroyed when this runs from OnDestroyed, and those are
        // skipped. The click handler is removed before the return, so that a pooled button doesn't
        // keep its old option.
        foreach (var element in optionsButtons)
            if (element.IsAlive())
            {
                element.GetButton().Clicked = null;
                poolManager.ReturnToPool(element);
            }
        optionsButtons.Clear();
        optionsData.Clear();
    }

    private void Add(LootOptionData option)
    {
        var style = databaseManager.GetInfo<LootOptionInfo>(option.OptionName);
        var element = poolManager.GetFromPool(InteractElement);
        // A pooled element may come with another parent, scale or position among its siblings.
        // Moving each one to the end makes the buttons follow the order of the options.
        element.SceneObject.SetParent(OptionsHolder, keepWorldPose: false);
        element.Transform.LocalScale = Vector3.One;
        element.SceneObject.SetLast();
        // An unavailable option stays visible in its inactive colour, but its click does nothing.
        element.GetButton().Clicked = option.IsAvailable ? () => option.Callback?.Invoke(option.CallbackData) : null;
        var color = option.IsAvailable ? style?.ActiveColor : style?.InactiveColor;
        // Without a style or a message key, the additional message is shown alone. It is read anew
        // on each rebuild, so a Told function can follow the language.
        var text = style is { LootOptionMessage.Length: > 0 }
            ? localizationManager.Fill(style.LootOptionMessage, option.AdditionalMessage)
            : option.AdditionalMessage;
        // The option's own icon takes precedence over the one of its kind.
        var icon = option.Icon ?? style?.ItemSprite;
        element.SetUpInteractElement(text, color ?? Color.White, icon is null ? null : Icons.Get(icon),
            option.RarityColor);
        optionsButtons.Add(element);
        optionsData[element.GetButton()] = option;
    }
}
