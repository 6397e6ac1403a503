using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>
/// Offers an option in the menu of items while the local player is in the trigger of an object. The owner injects this class through the
/// context, forwards the trigger's events, and calls <see cref="ClearOptions"/> when it is disabled or destroyed.
/// </summary>
/// <param name="canInteract">
/// Whether to offer the option. Asked in every physics step while the player is in the trigger. Null means always.
/// </param>
public sealed class LootObject(LootOptionData option, Func<bool>? canInteract = null) : ISubBean
{
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ILootMenuController lootMenuController = null!;

    private LootOptionData option = option;

    /// <summary>Replaces the option. The new one is offered with the next event of the trigger.</summary>
    public void SetOptions(LootOptionData value)
    {
        ClearOptions();
        option = value;
    }

    /// <summary>
    /// Removes the option from the menu. It returns with the next event of the trigger while the player is still in it.
    /// </summary>
    public void ClearOptions()
    {
        if (lootMenuController.IsAlive())
            lootMenuController.ShowLootMenu(false, option);
    }

    public void OnTriggerEnter(Collider other) => OnTriggerStay(other);

    public void OnTriggerStay(Collider other)
    {
        if (IsLocalPlayer(other))
            lootMenuController.ShowLootMenu(canInteract?.Invoke() != false, option);
    }

    public void OnTriggerExit(Collider other)
    {
        if (IsLocalPlayer(other))
            ClearOptions();
    }

    private bool IsLocalPlayer(Collider other) =>
        other.SceneObject.Tag == ObjectTags.Player && other.Transform == playerManager.GetLocalPlayerTransform();
}
