using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.Cheats;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Where gems are spent, and the panel for those who need none.</summary>
internal static class ShopTour
{
    public static IEnumerable<Stop> Stops =>
    [
        GameScreensTour.Play("screen-developer", _ => Bean<ICheatController>().Open()),
        GameScreensTour.Play("screen-shop", _ => Bean<IInAppStoreUIController>().OpenStore()),
        GameScreensTour.Play("screen-graves", _ =>
        {
            Die();
            Bean<IInAppStoreUIController>().OpenStoreOnTab(InAppStoreTab.Graves);
        }),
        GameScreensTour.Play("screen-bought", _ => Bean<IRewardScreenUIController>().ShowRewardsFromProduct(
            Bean<IInAppStoreUIController>().GetAllProducts()[^1])),
    ];

    /// <summary>Leaves a tomb, well dressed and with full pockets.</summary>
    private static void Die()
    {
        var (bag, records) = (Bean<IInventoryManager>(), Bean<IDatabaseManager>());
        foreach (var worn in (string[])[EquipmentNames.WolfHelmet, EquipmentNames.VolkolakArmor, EquipmentNames.BoarSkinPants, EquipmentNames.BastShoes])
            bag.EquipItem(records.GetInfo<IItemInfo>(worn)!);
        foreach (var (thing, count) in new[] { (ResourceType.Log, 14), (ResourceType.Rope, 8), (ResourceType.Feathers, 11), (ResourceType.Amber, 3) })
            bag.AddToInventory(thing, count, default);
        bag.DropTomb();
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
