using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>The queue on the screen of a workbench, whose batches the player can take, cancel, change and finish for gems.</summary>
/// <param name="find">Returns the workbench as it is now; null if there is none any more.</param>
internal sealed class CraftQueuePanel(IReadOnlyList<CraftQueueSlot> slots, Func<WorkbenchInstance?> find) : IPostInject
{
    [Inject] private readonly CraftUIController controller = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly StackSplitPopup amountPopup = null!;

    private int batches;

    public void PostInject()
    {
        for (var i = 0; i < slots.Count; i++)
            SetUp(slots[i], i);
    }

    public void Show(WorkbenchInstance workbench)
    {
        // A batch has left the queue, and the next one stands under the pointer.
        if (workbench.craftQueue.Count < batches)
            foreach (var slot in slots)
                slot.NoteChange();
        batches = workbench.craftQueue.Count;
        var places = controller.PlacesIn(workbench);
        for (var i = 0; i < slots.Count; i++)
        {
            slots[i].SceneObject.SetActive(i < places);
            if (workbench.ContainsIndex(i)
                && craftManager.GetCraftSchemeByName(workbench.craftQueue[i].schemeName) is { } scheme
                && scheme.GetCraftResult() is { Item: not null } result)
            {
                var item = workbench.craftQueue[i].IsCombusted() && scheme is CulinaryRecipe { CombustedItem: { } burnt }
                    ? burnt
                    : result.Item;
                slots[i].Show(workbench.craftQueue[i], item.GetIcon(), localizationManager.Translate(item.GetTitle()));
            }
            else
                slots[i].ShowEmpty();
        }
        ShowTimes(workbench);
    }

    /// <summary>Shows which batches the player can change. That depends on the components in his bag.</summary>
    public void ShowWhatCanChange()
    {
        for (var i = 0; i < slots.Count; i++)
            slots[i].AmountButton.SceneObject.SetActive(
                find()?.craftQueue.ElementAtOrDefault(i) is { completed: false } item && MostOf(item) > 1);
    }

    /// <summary>Shows how far the batches are. Called once a frame, and when the queue has changed.</summary>
    public void ShowTimes(WorkbenchInstance workbench)
    {
        for (var i = 0; i < Math.Min(slots.Count, workbench.craftQueue.Count); i++)
        {
            var (item, left) = (workbench.craftQueue[i], workbench.TimeLeftOf(i));
            slots[i].ShowTime(item, left, item.completed ? 0 : workbenchManager.GetInstaCraftCost(item.schemeName, left));
            slots[i].InstantButton.Interactable = workbenchManager.IsInstaCraftAvailable(item.schemeName, left);
        }
    }

    private void SetUp(CraftQueueSlot slot, int index)
    {
        slot.ClaimButton.Clicked = () =>
        {
            if (find() is not { } workbench)
                return;
            if (workbenchManager.CanBeClaimed(workbench, index))
                workbenchManager.ClaimItem(workbench, index, new(slot.Transform.Position.X, slot.Transform.Position.Y));
            else
                announcementsManager.ShowAnnouncement(
                    localizationManager.Translate(inventoryManager.IsInventoryFull() ? "InventoryFull" : "GRAVE NO ROOM"), Theme.LightRed);
        };
        slot.CancelButton.Clicked = () =>
        {
            if (find() is { } workbench)
                workbenchManager.RemoveCraftFromQueue(workbench, index);
        };
        slot.InstantButton.Clicked = () =>
        {
            if (find() is { } workbench && workbench.craftQueue.ElementAtOrDefault(index) is { } item)
                workbenchManager.CraftInstantly(workbench, index, item.schemeName, item.amount, workbench.TimeLeftOf(index));
        };
        slot.AmountButton.Clicked = () => AskAmount(index);
    }

    private void AskAmount(int index)
    {
        if (find()?.craftQueue.ElementAtOrDefault(index) is not { } item
            || craftManager.GetCraftSchemeByName(item.schemeName) is not { } scheme)
            return;
        amountPopup.Ask(scheme.GetCraftResult().Item, () => MostOf(item), item.amount, wanted =>
        {
            var queue = find()?.craftQueue ?? [];
            // Batches before this one may have been finished and taken meanwhile, so that its index has changed.
            var place = queue.FindLastIndex(Math.Min(index, queue.Count - 1),
                batch => batch.schemeName == item.schemeName && batch.amount == item.amount);
            if (place >= 0 && wanted != item.amount)
                workbenchManager.ChangeCraftAmount(find()!, place, wanted);
        });
    }

    /// <summary>The largest amount that a batch can be changed to.</summary>
    private int MostOf(WorkbenchCraftItem item) =>
        craftManager.GetCraftSchemeByName(item.schemeName) is { } scheme ? controller.MostAtOnce(scheme, item.amount) : 0;
}
