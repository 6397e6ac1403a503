using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Lets players near a workbench use it. Belongs on the object that has the workbench's trigger.</summary>
public class WorkbenchController : Component, ISubBean
{
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly ICraftUIController craftUIController = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private InteractObject? interactObject;

    /// <summary>The record that the object shows.</summary>
    public WorkbenchInstance? WorkbenchInstance { get; private set; }

    /// <summary>Shown above the workbench while a finished batch waits. Red if a dish has burnt.</summary>
    public MeshRenderer? ReadySign { get; set; }

    protected virtual string OptionName => InteractOptionName.UseWorkbench;

    /// <summary>Text that follows the name of the interaction.</summary>
    protected virtual string Advice => "";

    /// <summary>Whether the player can use the workbench. Spirits can't, and neither can players who craft by hand at the moment.</summary>
    private bool CanInteract =>
        WorkbenchInstance is not null && !craftUIController.IsActive() && playerManager.GetLocalPlayer()?.IsSpirit() != true;

    public void SetInstance(WorkbenchInstance instance) => WorkbenchInstance = instance;

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        interactObject = SceneContext.Instance.InjectDependenciesTo(new InteractObject(
            [
                new()
                {
                    OptionName = OptionName, IsAvailable = true, InteractionType = InteractionType.Workbench,
                    CustomIcon = buildingManager.GetBuildingIcon(WorkbenchInstance?.buildingName ?? ""), Told = () => Advice,
                    Callback = _ => workbenchCraftManager.UseWorkbench(WorkbenchInstance!),
                },
            ], () => CanInteract));
    }

    protected override void OnUpdate()
    {
        if (ReadySign is not { } sign)
            return;
        var queue = WorkbenchInstance?.craftQueue;
        sign.SceneObject.Parent!.SetActive(queue?.Exists(static item => item.completed) == true);
        sign.Tint = queue?.Exists(static item => item.IsCombusted()) == true ? Theme.LightRed : Color.White;
    }

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other) => interactObject?.OnTriggerStay(other, Transform.Position);

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);

    protected override void OnDisabled() => interactObject?.ClearOptions();

    /// <summary>Updates the interaction, because the advice may have changed.</summary>
    protected void Renew() => interactObject?.Renew();
}

/// <summary>Lets players near a cooking place use it. Tells players without ingredients what to bring.</summary>
public sealed class CookingPlaceController : WorkbenchController
{
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>Whether this is the oven of the village's cook.</summary>
    public bool IsCookOven { get; set; }

    protected override string OptionName => InteractOptionName.Cook;

    protected override string Advice => WorkbenchInstance is { craftQueue.Count: 0 } && !craftManager.CanCook()
        ? $"\n{localizationManager.Translate("BRING_RAW_FOOD")}" : "";

    protected override void OnStart()
    {
        base.OnStart();
        inventoryManager.AddListener<OnInventoryItemEvent>(OnBag, EventContextType.Scene);
    }

    protected override void OnDestroyed() => inventoryManager?.RemoveListener<OnInventoryItemEvent>(OnBag, EventContextType.Scene);

    private void OnBag(OnInventoryItemEventParameters changed) => Renew();
}
