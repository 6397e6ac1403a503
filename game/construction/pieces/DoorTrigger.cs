using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

/// <summary>Offers to push a door to whoever stands at it.</summary>
public sealed class DoorTrigger : Component, IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly List<InteractOptionData> interactOptions = [];
    private InteractObject? interactObject;

    /// <summary>The leaf, which hangs on its hinges.</summary>
    public Body Door { get; set; } = null!;

    /// <summary>Newton seconds.</summary>
    public float PushForce { get; set; } = 10;

    /// <summary>Heard when it is pushed.</summary>
    public AudioSource? Creak { get; set; }

    public void PostInject()
    {
        interactOptions.Add(new()
        {
            OptionName = InteractOptionName.DoorPush, IsAvailable = true, InteractionType = InteractionType.Door,
            CustomIcon = buildingManager.GetBuildingIcon(SceneObject.GetAbove<AnchoredBuilding>()?.BuildingName ?? ""),
            Callback = _ => PushDoor(),
        });
        interactObject = context.InjectDependenciesTo(new InteractObject(interactOptions));
    }

    /// <summary>It swings away from the player.</summary>
    public void PushDoor()
    {
        var leaf = Door.SceneObject.Get<Collider>()!.Bounds;
        var middle = (leaf.Lowest + leaf.Highest) / 2;
        Door.AddImpulse(Maths.Normal(Maths.Flat(middle - playerManager.GetLocalPlayerPosition())) * PushForce, middle);
        Creak?.Play();
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnDisabled() => interactObject?.ClearOptions();

    protected override void OnTriggerEntered(Collider other) => interactObject?.OnTriggerEnter(other);

    protected override void OnTriggerStayed(Collider other) => interactObject?.OnTriggerStay(other);

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);
}
