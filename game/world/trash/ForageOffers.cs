using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>
/// Offers things within reach that can be picked up by hand. Each option is named after the item that the thing gives. Needs
/// <c>InjectDependenciesTo</c>.
/// </summary>
/// <param name="isFree">Whether a thing is not covered by a building, and nobody is picking it up.</param>
/// <param name="pick">Called when the player chooses to pick up a thing.</param>
internal sealed class ForageOffers<T>(
    LootGiver lootGiver, Func<T, LootInfo?> lootOf, Func<T, Vector3> placeOf, Func<T, bool> isFree, Action<T> pick) : ISubBean, IPostInject
    where T : notnull
{
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private NearbyInteractions<T> offers = null!;

    public void PostInject() => offers = new(commonGameView, MakeOption);

    /// <summary>Offers the free things within the player's reach, and withdraws all others. Spirits can't pick up anything.</summary>
    /// <param name="things">The things on each loaded tile.</param>
    public void Refresh(Dictionary<TileCoord, List<T>> things)
    {
        if (playerManager.GetLocalPlayer() is not { } player)
            return;
        var (position, tileSize) = (playerManager.GetLocalPlayerPosition(), terrainManager.GetTileSize().X);
        foreach (var (tile, near) in things)
            if (!player.IsSpirit() && NearbyInteractions<T>.IsNear(position, tile, tileSize))
                foreach (var thing in near)
                    if (isFree(thing) && NearbyInteractions<T>.IsNear(position, placeOf(thing)))
                        offers.Offer(thing);
        offers.Settle();
    }

    public void Withdraw(T thing) => offers.Withdraw(thing);

    private InteractOptionData MakeOption(T thing)
    {
        var item = lootGiver.FirstItem(lootOf(thing));
        return new()
        {
            OptionName = InteractOptionName.Empty,
            Told = () => localizationManager.Translate(item?.GetTitle() ?? ""),
            IsAvailable = true,
            InteractionType = InteractionType.Pick,
            Place = placeOf(thing),
            CustomIcon = item is null ? null : Icons.Get(item.GetIcon()),
            Callback = _ => pick(thing),
            CallbackData = [thing],
        };
    }
}
