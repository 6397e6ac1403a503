using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>The options that the local player has for a pet beside him.</summary>
internal sealed class PetOptions(PetController pet, IPetInfo info, bool isOwner) : ISubBean, IPostInject
{
    /// <summary>Seconds within which the pose of a player on another machine has to arrive.</summary>
    private const float PoseTimeout = 1;

    /// <summary>Number of refreshes after the last hit, dealt or taken, before the options are offered again.</summary>
    private const int CalmRefreshes = 12;

    /// <summary>
    /// Seconds for which a hit that the player takes counts as a fight. This is longer than the time between two refreshes, so that none is
    /// missed.
    /// </summary>
    private const float HitSeconds = 0.5f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<string> food = info.GetFoodTypes();
    private InteractOptionData[] options = [];
    private InteractObject offer = null!;
    private float awaited;

    /// <summary>
    /// Number of refreshes for which the player has stood still and looked at the pet. Negative after a fight. A pet is always near, and
    /// would fill the screen with its options otherwise.
    /// </summary>
    private int still;

    public void PostInject()
    {
        options =
        [
            new() { OptionName = InteractOptionName.Pet, Callback = _ => pet.Pet(), ComesLast = true },
            new() { OptionName = InteractOptionName.PetFeed, Callback = _ => pet.Feed(), ComesLast = true, Told = TellMissingFood },
            new() { OptionName = InteractOptionName.PetPickup, Callback = _ => pet.PickUp(), ComesLast = true },
            new() { OptionName = InteractOptionName.PetDismiss, Callback = _ => pet.Dismiss(), IsAvailable = isOwner, ComesLast = true },
        ];
        // While somebody strokes the pet, no options are offered: a second press would dismiss it.
        offer = context.InjectDependenciesTo(new InteractObject(options, () => still > 1 && !pet.IsPetting));
    }

    public void OnTriggerStay(Collider other) => offer.OnTriggerStay(other);

    public void OnTriggerExit(Collider other) => offer.OnTriggerExit(other);

    public void Withdraw() => offer.ClearOptions();

    /// <summary>Called several times a second. Offers the options again when other ones have become available.</summary>
    public void Refresh()
    {
        // A spirit gets no options, as the pet only cries beside him.
        var isStill = playerManager.GetMovementSpeed() < PetWalk.StandingPace
            && IsLookedAt()
            && playerManager.GetLocalPlayer()?.IsSpirit() == false;
        still = IsFighting() ? -CalmRefreshes : Math.Min(still + 1, isStill ? 2 : 0);
        if (still <= 0)
            Withdraw();
        var (isFree, canFeed) = (!pet.IsPetting, !pet.IsPetting && inventoryManager.HasAnyFood(food, out _));
        if (options[0].IsAvailable == isFree && options[1].IsAvailable == canFeed)
            return;
        (options[0].IsAvailable, options[1].IsAvailable, options[2].IsAvailable) = (isFree, canFeed, isFree);
        Withdraw();
    }

    public void ExpectPose() => awaited = PoseTimeout;

    /// <summary>Whether a player still holds his pose with the pet. One on another machine gets some time to begin with it.</summary>
    public bool IsPoseHeld(NetworkPlayer friend, float seconds)
    {
        awaited -= seconds;
        return friend.PetCloseInteractActive || awaited > 0;
    }

    private string TellMissingFood() => inventoryManager.HasAnyFood(food, out _) ? ""
        : localizationManager.Fill(MissingTool.Needs, localizationManager.Translate(food[0]));

    private bool IsFighting() =>
        playerManager.IsInAttack() || pet.Engine.Clock.Time - playerManager.GetLocalPlayer()?.LastBlowTime < HitSeconds;

    private bool IsLookedAt() => Vector3.Dot(Maths.Normal(Maths.Flat(cameraManager.GetGameCameraForward())),
        Maths.Normal(Maths.Flat(pet.Transform.Position - playerManager.GetLocalPlayerPosition()))) > 0.25f;
}
