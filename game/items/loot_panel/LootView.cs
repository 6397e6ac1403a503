using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
public sealed class LootView : BaseView, IBackButtonListener
{
    [Inject] private readonly LootUIController controller = null!;
    [Inject] private readonly StackSplitPopup stackSplitPopup = null!;

    public ItemGrid Bag { get; set; } = null!;

    public ItemGrid Ground { get; set; } = null!;

    public Button TakeAllButton { get; set; } = null!;

    public Button TrashButton { get; set; } = null!;

    public Button DivideButton { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        TakeAllButton.Clicked = controller.TakeEverything;
        DivideButton.Clicked = () => stackSplitPopup.Open(controller);
        TrashButton.Clicked = controller.AskToDropSelectedItem;
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void BackButtonClicked(bool isSceneContext) => Close();

    public void RefreshItemButtons(InventoryItem? selectedItem)
    {
        TrashButton.SceneObject.SetActive(selectedItem is not null);
        DivideButton.SceneObject.SetActive(selectedItem is { stackSize: > 1 });
    }
}
