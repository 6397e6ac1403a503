using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// Offers the options of a door, bed or box while the local player stands in its trigger. The owner has the context inject it,
/// hands it the trigger's reports, and calls <see cref="ClearOptions"/> when it is disabled or destroyed.
/// </summary>
/// <param name="canInteract">Asked while the player is there and nothing is offered yet; none means always.</param>
public sealed class InteractObject(IEnumerable<InteractOptionData> value, Func<bool>? canInteract = null) : ISubBean
{
    private const string DefaultColliderTag = "Player";

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    private readonly List<InteractOptionData> interactOptions = [.. value];
    private bool entered;

    /// <summary>The options are in the menu, whatever the owner has said since about the player.</summary>
    private bool isOffered;

    private InteractMenuController Menu => commonGameView.GetInteractMenuController();

    /// <summary>Replaces its own list. While the player may be there, <see cref="ClearOptions"/> comes first.</summary>
    public void SetOptions(IEnumerable<InteractOptionData> value)
    {
        interactOptions.Clear();
        interactOptions.AddAll(value);
    }

    /// <summary>Withdraws everything; the next report that the player is there offers it again.</summary>
    public void ClearOptions()
    {
        if (isOffered && commonGameView.IsAlive())
            Menu.ShowInteractMenu(false, interactOptions);
        entered = isOffered = false;
    }

    /// <summary>Offers anew what is offered now, since something about it has changed.</summary>
    public void Renew()
    {
        if (isOffered)
            ClearOptions();
    }

    public void SetEntered(bool value) => entered = value;

    public void OnTriggerEnter(Collider other) => OnTriggerStay(other);

    public void OnTriggerStay(Collider other)
    {
        if (entered || !IsLocalPlayer(other) || canInteract?.Invoke() == false)
            return;
        entered = isOffered = true;
        foreach (var option in interactOptions)
            option.Thing = this;
        Menu.ShowInteractMenu(true, interactOptions);
    }

    public void OnTriggerExit(Collider other)
    {
        if (!IsLocalPlayer(other))
            return;
        ClearOptions();
        if (commonGameView.IsAlive())
            Menu.Forget(this);
    }

    private bool IsLocalPlayer(Collider other) =>
        other.SceneObject.Tag == DefaultColliderTag && other.Transform == playerManager.GetLocalPlayerTransform();
}
