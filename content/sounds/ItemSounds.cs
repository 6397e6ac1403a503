using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Sounds;

/// <summary>
/// Plays a sound when the player picks something up, eats or drinks it, or puts it on or away. What he picks up in the same frame is heard
/// once.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IInventoryManager))]
public sealed class ItemSounds : Component, IPostResolved
{
    private static readonly string[] drinks =
        [ConsumableType.HealingInfusion, ConsumableType.BerryCompote, ConsumableType.FreshSoup, ConsumableType.DuckSoup];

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
        if (told.Action is InventoryAction.ItemUsed)
            screenSounds.Play(SoundOf(told.Item));
        else if (told.Action is InventoryAction.ItemEquipped or InventoryAction.ItemUnequipped)
            screenSounds.Play(InterfaceSounds.Cloth);
    }

    private static Sound SoundOf(IItemInfo? used) => used switch
    {
        ConsumableItemInfo drink when drinks.Contains(drink.ConsumableType) => InterfaceSounds.Drink,
        ConsumableItemInfo { Category: ConsumableCategory.Food } => InterfaceSounds.Eat,
        _ => InterfaceSounds.Cloth,
    };
}
