using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Reports changes of the inventory to listeners, announcements and analytics.</summary>
internal sealed class InventoryEvents : ISubBean, IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private AnalyticsCounter itemsCounter = null!;

    public EventController<OnInventoryItemEvent, OnInventoryItemEventParameters> Events { get; private set; } = null!;

    public void PostInject()
    {
        Events = new(loadSceneManager, autoUnloadSceneEvents: true);
        itemsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_ITM, [1, 5, 10, 20, 50]));
    }

    /// <summary>Raises an event. Exceptions of listeners are logged, so that they can't interrupt a change.</summary>
    public void Tell(IItemInfo? item, int amount, int slot, InventoryAction action, InventoryState? inventory = null) =>
        GameEngine.Current.Log.Guard(this, () => Events.RaiseEvent<OnInventoryItemEvent>(new(item, amount, slot, action, inventory)));

    public void TellUnequipped(IReadOnlyList<EquipmentItemBase> items)
    {
        foreach (var item in items)
            Tell(item, 1, 0, InventoryAction.ItemUnequipped);
    }

    /// <summary>Tells the player that the bag is full, because something that he wore or held is about to fall to the ground.</summary>
    public void TellFull() => announcementsManager.ShowAnnouncement(localizationManager.Translate("InventoryFull"), Theme.LightRed);

    /// <summary>Reports added items, and lets their icon fly from the given place.</summary>
    public void TellAdded(IItemInfo item, AddedItems added, Vector3 worldPos, bool sendEvent = true)
    {
        if (sendEvent)
            Tell(item, added.Count, added.Slot, InventoryAction.ItemAdded);
        announcementsManager.ShowInventoryItemAnnouncement(item, added.Count, worldPos);
        itemsCounter.Event(item.GetCode(), added.Count, EventProcessType.Sum);
    }
}
