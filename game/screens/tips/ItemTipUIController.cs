using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
public sealed class ItemTipUIController : BaseUIController, IItemTipUIController
{
    [Inject] private readonly IItemTipView view = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    public void ShowItemTip(string itemName, Vector2 position, bool showCurrentAmount, int neededAmount)
    {
        if (databaseManager.GetInfo<IItemInfo>(itemName) is not { } item)
            return;
        var key = item.GetDescription();
        var text = localizationManager.TryTranslate($"{key}_TIP", localizationManager.TryTranslate(key, ""));
        view.SetData(
            localizationManager.Translate(item.GetTitle()),
            showCurrentAmount ? neededAmount : 0,
            showCurrentAmount ? inventoryManager.GetItemInventoryCount(item) : 0,
            text,
            position);
        view.Open();
    }
}
