using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// Offers the interaction options of an object, such as a door or a box, while the local player is in its trigger. The owner
/// injects this class through the context, forwards the trigger's events, and calls <see cref="ClearOptions"/> when it is disabled
/// or destroyed.
/// </summary>
/// <param name="canInteract">
/// Whether to offer the options. Asked in every physics step while the player is in the trigger. Null means always.
/// </param>
public sealed class InteractObject(IEnumerable<InteractOptionData> value, Func<bool>? canInteract = null) : ISubBean
{
    private const string DefaultColliderTag = ObjectTags.Player;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    private readonly List<InteractOptionData> interactOptions = [.. value];
    private bool entered;

    /// <summary>Whether the options are in the menu. Unlike <see cref="entered"/>, the owner can't change this.</summary>
    private bool isOffered;

    private InteractMenuController Menu => commonGameView.GetInteractMenuController();

    /// <summary>Replaces the options. If they may be in the menu, call <see cref="ClearOptions"/> first.</summary>
    public void SetOptions(IEnumerable<InteractOptionData> value)
    {
        interactOptions.Clear();
        interactOptions.AddAll(value);
    }

    /// <summary>
    /// Removes the options from the menu. They return with the next event of the trigger while the player is still in it.
    /// </summary>
    public void ClearOptions()
    {
        if (isOffered && commonGameView.IsAlive())
            Menu.ShowInteractMenu(false, interactOptions);
        entered = isOffered = false;
    }

    /// <summary>Offers the options again if they are in the menu, because something about them has changed.</summary>
    public void Renew()
    {
        if (isOffered)
            ClearOptions();
    }

    public void SetEntered(bool value) => entered = value;

    public void OnTriggerEnter(Collider other) => OnTriggerStay(other);

    /// <param name="place">
    /// Where to show the key of the option, for things that often stand side by side, such as chests. Null to show it only in the menu.
    /// </param>
    public void OnTriggerStay(Collider other, Vector3? place = null)
    {
        // The owner has called SetEntered: nothing is offered until the player has left.
        if (entered && !isOffered || !IsLocalPlayer(other))
            return;
        if (canInteract?.Invoke() == false)
        {
            ClearOptions();
            return;
        }
        if (entered)
            return;
        entered = isOffered = true;
        foreach (var option in interactOptions)
            (option.Thing, option.Place) = (this, place);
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
