using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>What the local player can do with a pet beside him.</summary>
internal sealed class PetOptions(PetController pet, IPetInfo info, bool isOwner) : ISubBean, IPostInject
{
    /// <summary>Seconds in which the pose of a player far away has to arrive.</summary>
    private const float Patience = 1;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    private readonly InteractOptionData[] options =
    [
        new() { OptionName = InteractOptionName.Pet, Callback = _ => pet.Pet() },
        new() { OptionName = InteractOptionName.PetFeed, Callback = _ => pet.Feed() },
        new() { OptionName = InteractOptionName.PetPickup, Callback = _ => pet.PickUp() },
        new() { OptionName = InteractOptionName.PetDismiss, Callback = _ => pet.Dismiss(), IsAvailable = isOwner },
    ];

    private readonly List<string> food = info.GetFoodTypes();
    private InteractObject offer = null!;
    private float awaited;

    public void PostInject() => offer = context.InjectDependenciesTo(new InteractObject(options));

    public void OnTriggerStay(Collider other) => offer.OnTriggerStay(other);

    public void OnTriggerExit(Collider other) => offer.OnTriggerExit(other);

    public void Withdraw() => offer.ClearOptions();

    /// <summary>Offers them anew when something else has become possible.</summary>
    public void Refresh()
    {
        var (isFree, canFeed) = (!pet.IsPetting, !pet.IsPetting && inventoryManager.HasAnyFood(food, out _));
        if (options[0].IsAvailable == isFree && options[1].IsAvailable == canFeed)
            return;
        (options[0].IsAvailable, options[1].IsAvailable, options[2].IsAvailable) = (isFree, canFeed, isFree);
        Withdraw();
    }

    public void ExpectPose() => awaited = Patience;

    /// <summary>Whether he still bends to the pet. A player elsewhere gets some time to begin with it.</summary>
    public bool IsPoseHeld(NetworkPlayer friend, float seconds)
    {
        awaited -= seconds;
        return friend.PetCloseInteractActive || awaited > 0;
    }
}
