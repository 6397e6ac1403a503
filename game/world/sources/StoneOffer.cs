using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Offers to break the stone at which the player stands.</summary>
internal sealed class StoneOffer(Action<SourceUnit, NotRefreshableSourceInfo> gather) : ISubBean
{
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private (SourceUnit Unit, NotRefreshableSourceInfo Info)? selected;
    private InteractOptionData? shown;
    private bool isGathering;

    /// <summary>
    /// Offers to break this stone instead of the previous one; null offers nothing. Work on the previous stone is interrupted.
    /// </summary>
    public void Select(SourceUnit? stone, NotRefreshableSourceInfo? info)
    {
        var hasLeft = selected is { } before && before.Unit.Guid != stone?.Guid;
        selected = stone is null || info is null ? null : (stone, info);
        if (hasLeft && isGathering)
            playerManager.GetLocalPlayer()?.InterruptCollectState();
        Refresh();
    }

    public void SetGathering(bool value)
    {
        isGathering = value;
        Refresh();
    }

    private void Refresh()
    {
        var option = selected is { } stone ? MakeOption(stone.Unit, stone.Info) : null;
        if (option is not null && shown is not null && option.IsAvailable == shown.IsAvailable
            && option.AdditionalMessage == shown.AdditionalMessage
            && option.CustomIcon == shown.CustomIcon)
            return;
        var menu = option is null && shown is null ? null : commonGameView.GetInteractMenuController();
        if (shown is not null)
            menu?.ShowInteractMenu(false, shown);
        if (option is null)
            menu?.Forget(this);
        else
            menu?.ShowInteractMenu(true, option);
        shown = option;
    }

    private InteractOptionData MakeOption(SourceUnit unit, NotRefreshableSourceInfo info)
    {
        var needsNoTool = info.NeededToolType == NotRefreshableSourceInfo.Fist;
        var hasTool = needsNoTool || inventoryManager.IsItemEquipped(info.NeededToolType);
        var pictured = needsNoTool ? info.ResourceType : info.NeededToolType;
        return new()
        {
            OptionName = InteractOptionName.Pick,
            Thing = this,
            Told = () => hasTool || isGathering ? "" : localizationManager.TellMissing(
                databaseManager.GetInfo<IItemInfo>(info.NeededToolType), inventoryManager, item => item == info.NeededToolType),
            IsAvailable = hasTool && !isGathering && playerManager.GetLocalPlayer()?.IsCombatStance() != true,
            IsUnderWay = isGathering,
            InteractionType = InteractionType.Pick,
            Place = unit.WorldPosition,
            CustomIcon = databaseManager.GetInfo<IItemInfo>(pictured) is { } item ? Icons.Get(item.GetIcon()) : null,
            // Break the stone that is nearest when the option is chosen.
            Callback = _ =>
            {
                if (selected is { } stone)
                    gather(stone.Unit, stone.Info);
            },
        };
    }
}
