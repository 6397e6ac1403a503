using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Lets players near a box open it. Belongs on the object that has the box's trigger.</summary>
public abstract class BoxController : Component, ISubBean, IPostInject
{
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IBoxUIController boxUIController = null!;

    private BoxInstance? boxInstance;
    private InteractObject? interactObject;

    public string? BoxID => boxInstance?.id;

    /// <summary>Whether any player looks into the box.</summary>
    public bool IsOpen => BoxID is { } id && boxManager?.IsLookedInto(id) == true;

    public BoxInstance? GetBoxInstance() => boxInstance;

    public void SetBoxInstance(BoxInstance value)
    {
        boxInstance = value;
        if (SceneObject.GetAbove<AnchoredBuilding>() is { } piece)
            piece.BuildingName = value.buildingName ?? "";
    }

    public virtual void PostInject() =>
        interactObject = SceneContext.Instance.InjectDependenciesTo(new InteractObject(InteractOptions(), CanInteract()));

    public void Open(object[]? obj)
    {
        if (BoxID is { } id)
            boxManager.BoxInteractClick(id);
    }

    /// <summary>Puts items into the box, if they fit as a whole.</summary>
    /// <returns>Whether the items are in the box now. Always false on guests, who get the host's answer later.</returns>
    public bool AddItem(string itemType, int itemAmount)
    {
        var isAdded = false;
        boxInstance?.AddItem(new() { itemId = itemType, stackSize = itemAmount }, accepted => isAdded = accepted);
        return isAdded;
    }

    /// <inheritdoc cref="BoxInstance.AddItems"/>
    public void AddItems(Dictionary<string, int> items) =>
        boxInstance?.AddItems([.. items.Select(item => new InventoryItem { itemId = item.Key, stackSize = item.Value })]);

    /// <summary>Removes the box from the interaction menu.</summary>
    public void ClearOptions() => interactObject?.ClearOptions();

    /// <summary>Returns a test for who may use the box; null lets everybody.</summary>
    protected virtual Func<bool>? CanInteract() => null;

    protected abstract List<InteractOptionData> InteractOptions();

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other)
    {
        if (boxInstance is null)
            return;
        // While the player looks into a box, no other one can be opened.
        if (boxUIController.IsActive())
            interactObject!.ClearOptions();
        else
            interactObject!.OnTriggerStay(other, Transform.Position);
    }

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);

    protected override void OnDisabled() => ClearOptions();
}
