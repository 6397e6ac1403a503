using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.Sources;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>
/// Offers things within reach that can be picked up by hand. Each option is named after the item that the thing gives. Needs
/// <c>InjectDependenciesTo</c>.
/// </summary>
internal sealed class ForageOffers<T>(LootGiver lootGiver, Func<T, LootInfo?> lootOf, Func<T, Vector3> placeOf, Action<T> pick) : ISubBean, IPostInject
    where T : notnull
{
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private NearbyInteractions<T> offers = null!;

    public void PostInject() => offers = new(commonGameView, MakeOption);

    public void Offer(T thing) => offers.Offer(thing);

    public void Settle() => offers.Settle();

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
