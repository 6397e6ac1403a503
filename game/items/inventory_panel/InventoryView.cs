/*
 * Shows the inventory screen, and leaves the decisions about items to InventoryUIController.
 * PostResolved connects the buttons, whose clicks go to the controller or to the popup that splits
 * stacks. The card is filled through ShowSelection, for a selected stack, or ShowWorn, for an item
 * in use; both set the same card and buttons, so each must set every state that the other may have
 * changed. Open and Close also show and close the shared toolbar, which keeps the two in step.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
[PostResolveDependency(typeof(ICurrenciesManager), typeof(ILoadSceneManager))]
public sealed class InventoryView : BaseView, IBackButtonListener
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly InventoryUIController controller = null!;
    [Inject] private readonly IPanelSwitcherToolBar toolBar = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly StackSplitPopup stackSplitPopup = null!;

    public ItemGrid Bag { get; set; } = null!;

    /// <summary>Shows how many slots are taken.</summary>
    public Label Fullness { get; set; } = null!;

    public IReadOnlyList<EquipmentUISlot> EquipmentSlots { get; set; } = [];

    public IReadOnlyList<WeaponTabView> WeaponTabs { get; set; } = [];

    public TexturePicture Preview { get; set; } = null!;

    public PreviewTurning Turning { get; set; } = null!;

    public ItemCard Card { get; set; } = null!;

    /// <summary>The page with the player's stats, shown while nothing is selected.</summary>
    public SceneObject StatsPage { get; set; } = null!;

    public StatRows Stats { get; set; } = null!;

    public Label Nickname { get; set; } = null!;

    public Button ApplyButton { get; set; } = null!;

    public Button DivideButton { get; set; } = null!;

    public Button TrashButton { get; set; } = null!;

    public Label Gems { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        // Card and Turning arrive through settable properties, so the context is asked here to
        // fill their dependencies.
        context.InjectDependenciesTo(Card);
        context.InjectDependenciesTo(Turning);
        // Keeps the gem count current after a change; Open calls ShowGems too, so the label
        // doesn't wait for the first event.
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowGems(), EventContextType.Scene);
        ApplyButton.Clicked = controller.UseSelectedItem;
        DivideButton.Clicked = () => stackSplitPopup.Open(controller);
        TrashButton.Clicked = controller.AskToDropSelectedItem;
        // Index counts from 0, so the first tab asks for weapon 0. Each pass has its own number,
        // which the lambda keeps for later clicks.
        foreach (var (number, tab) in WeaponTabs.Index())
            tab.Button.Clicked = () => controller.SwitchWeapon(number);
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        Nickname.Text = Engine.Rooms.LocalPlayer.Nickname;
        toolBar.ShowToolBar(ToolBarCategory.Inventory);
        ShowGems();
    }

    public override void Close()
    {
        base.Close();
        toolBar.Close();
    }

    /// <summary>
    /// Leaves through the controller instead of calling this view's own Close.
    /// </summary>
    public void BackButtonClicked(bool isSceneContext) => controller.Close();

    public void ShowSelection(InventoryItem? stack, IItemInfo? item, bool canUse, bool canDrop)
    {
        Card.SceneObject.SetActive(item is not null);
        StatsPage.SetActive(item is null);
        if (item is null || stack is null)
            return;
        Card.Show(item);
        // Items that are neither equipment nor consumables get no apply button at all; canUse only
        // enables or disables it for the others.
        ApplyButton.SceneObject.SetActive(item is EquipmentItemBase or ConsumableItemInfo);
        // A stack of 1 has nothing to split off, so 2 is the smallest that can be divided.
        DivideButton.Interactable = stack.stackSize > 1;
        (ApplyButton.Interactable, TrashButton.Interactable) = (canUse, canDrop);
        // The first matching case wins, so food must come before the general consumable case: food
        // gives "EAT", another consumable "USE". The last case also sets "EQUIP" for items that
        // can't be equipped, but their button is hidden above.
        ApplyButton.Caption()!.Text = localizationManager.Translate(item switch
        {
            ConsumableItemInfo { Category: ConsumableCategory.Food } => "EAT",
            ConsumableItemInfo => "USE",
            _ => "EQUIP",
        });
    }

    /// <summary>Shows the card of an item that the player wears or holds.</summary>
    public void ShowWorn(IItemInfo item)
    {
        Card.SceneObject.SetActive(true);
        StatsPage.SetActive(false);
        Card.Show(item);
        // ShowSelection may have hidden the button for an earlier item, so it must be shown again
        // here.
        ApplyButton.SceneObject.SetActive(true);
        (ApplyButton.Interactable, DivideButton.Interactable, TrashButton.Interactable) = (true, false, false);
        ApplyButton.Caption()!.Text = localizationManager.Translate("TAKE OFF");
    }

    private void ShowGems() => Gems.Text = currenciesManager.GetCurrencyAmount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);
}

/// <summary>The button of a weapon tab, with a picture of its weapon.</summary>
public sealed record WeaponTabView(Button Button, ItemSlot Face);
