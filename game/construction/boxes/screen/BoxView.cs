/*
 * Holds the widgets of the box screen and fills them with what the controller computes. Show runs
 * at the end of the controller's Refresh, once the cells are filled, and ShowSelection follows the
 * selected stack. ShowUpgrade asks the controller instead of taking arguments, because a change of
 * currency triggers it too, with no box at hand. The widgets must be assigned before PostResolved,
 * which hangs the click handlers on them.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

[Singleton]
[PostResolveDependency(typeof(ICurrenciesManager))]
public sealed class BoxView : BaseView, IBackButtonListener
{
    [Inject] private readonly BoxUIController controller = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly StackSplitPopup stackSplitPopup = null!;

    public ItemGrid Box { get; set; } = null!;

    public ItemGrid Bag { get; set; } = null!;

    public Label Title { get; set; } = null!;

    /// <summary>Shows how many slots are taken.</summary>
    public Label BoxFullness { get; set; } = null!;

    /// <inheritdoc cref="BoxFullness"/>
    public Label BagFullness { get; set; } = null!;

    /// <summary>A short advice about the box.</summary>
    public Label Advice { get; set; } = null!;

    public Button TakeAllButton { get; set; } = null!;

    public Button AddSimilarButton { get; set; } = null!;

    public Button AddUpEverythingButton { get; set; } = null!;

    public Button DivideButton { get; set; } = null!;

    public Button TrashButton { get; set; } = null!;

    public Button UpgradeButton { get; set; } = null!;

    public Label UpgradePrice { get; set; } = null!;

    public SceneObject UpgradeGems { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowUpgrade(), EventContextType.Scene);
        TakeAllButton.Clicked = controller.TakeEverything;
        AddSimilarButton.Clicked = controller.AddSimilarItems;
        AddUpEverythingButton.Clicked = controller.AddUpEverything;
        UpgradeButton.Clicked = controller.UpgradeButtonClick;
        DivideButton.Clicked = () => stackSplitPopup.Open(controller);
        TrashButton.Clicked = controller.AskToDropSelectedItem;
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    /// <summary>
    /// Goes through the controller, as closing the view alone would not bring the common interface
    /// back.
    /// </summary>
    public void BackButtonClicked(bool isSceneContext) => controller.Close();

    public void Show(BoxInstance box, bool hasRoom, int boxItems, int bagItems)
    {
        Title.Text = box.TitleIn(localizationManager);
        BoxFullness.Text = $"{boxItems} / {box.size}";
        BagFullness.Text = $"{bagItems} / {Bag.Cells.Count}";
        Advice.Text = localizationManager.Translate(AdviceFor(box, hasRoom, boxItems));
        // Hidden for the types whose boxes the controller doesn't let the player fill.
        foreach (var button in new[] { AddSimilarButton, AddUpEverythingButton })
            button.SceneObject.SetActive(box.type == BoxType.Chest);
        // Empty cells have no item, so without the null check an empty bag cell would match an
        // empty box cell.
        var hasSimilar = Bag.Cells.Any(mine => mine.Item is not null && Box.Cells.Any(cell => cell.Item == mine.Item));
        (TakeAllButton.Interactable, AddSimilarButton.Interactable, AddUpEverythingButton.Interactable) =
            (boxItems > 0, hasSimilar, bagItems > 0);
        ShowUpgrade();
    }

    /// <summary>
    /// A single item can't be divided, and a null stack turns both buttons off.
    /// </summary>
    public void ShowSelection(InventoryItem? stack, bool canDrop) =>
        (DivideButton.Interactable, TrashButton.Interactable) = (stack is { stackSize: > 1 }, stack is not null && canDrop);

    /// <summary>
    /// The order of the chest cases counts: a chest without items is caught before the check for
    /// room, and the plain advice is left for one with both items and room.
    /// </summary>
    private static string AdviceFor(BoxInstance box, bool hasRoom, int items) => box.type switch
    {
        BoxType.Tomb => "TOMB LAST WORDS",
        BoxType.Chest when items == 0 => "CHEST EMPTY",
        BoxType.Chest when !hasRoom => "CHEST FULL",
        BoxType.Chest => "CHEST ADVICE",
        _ => items == 0 ? "CHEST WORKER EMPTY" : "CHEST WORKER",
    };

    private void ShowUpgrade()
    {
        // Availability decides whether the button is seen, CanBeUpgraded whether it can be
        // pressed. Without a box the controller answers false, so a currency event before the
        // first opening ends here.
        UpgradeButton.SceneObject.SetActive(controller.UpgradeAvailable());
        if (!controller.UpgradeAvailable())
            return;
        // The price is that of the next level. At 0 the caption changes and the gems are hidden.
        var price = controller.GetBoxLevelInfo().UpgradeCostHard;
        UpgradeButton.Interactable = controller.CanBeUpgraded();
        UpgradeButton.Caption()!.Text = localizationManager.Translate(price > 0 ? "CHEST LARGER" : "UPGRADE FREE");
        UpgradeGems.SetActive(price > 0);
        UpgradePrice.Text = price.ToString(CultureInfo.InvariantCulture);
    }
}
