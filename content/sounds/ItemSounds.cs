using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// Plays a sound when the player picks something up, eats it, or puts it on or away. What he picks up in the same frame is heard once.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IInventoryManager))]
public sealed class ItemSounds : Component, IPostResolved
{
    [Inject] private readonly AnnouncementsManager announcements = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ScreenSounds screenSounds = null!;

    private bool hasPicked;

    public void PostResolved()
    {
        announcements.PickedUp = () => hasPicked = true;
        inventoryManager.AddListener<OnInventoryItemEvent>(OnItem, EventContextType.Scene);
    }

    protected override void OnLateUpdate()
    {
        if (hasPicked)
            playerManager.GetLocalPlayer()?.SceneObject.Get<FigureSounds>()?.Pick();
        hasPicked = false;
    }

    private void OnItem(OnInventoryItemEventParameters told)
    {
        if (told.Action is InventoryAction.ItemUsed && told.Item is ConsumableItemInfo item && item.GetFoodType() != FoodType.None)
            screenSounds.Play(InterfaceSounds.Eat);
        else if (told.Action is InventoryAction.ItemUsed or InventoryAction.ItemEquipped or InventoryAction.ItemUnequipped)
            screenSounds.Play(InterfaceSounds.Cloth);
    }
}
