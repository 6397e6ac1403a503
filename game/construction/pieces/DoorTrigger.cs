using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

/// <summary>Offers to push a door to whoever stands at it.</summary>
public sealed class DoorTrigger : Component, IPostInject
{
    /// <summary>Degrees from which on it can only be pulled to.</summary>
    private const float WideOpen = 50;

    /// <summary>Degrees that it swings when it is pushed right across.</summary>
    private const float Swing = 88;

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

    /// <summary>It swings away from the player. One that stands wide open already is pulled to: it could not be closed else.</summary>
    public void PushDoor()
    {
        var leaf = Door.SceneObject.Get<Collider>()!.Bounds;
        var middle = (leaf.Lowest + leaf.Highest) / 2;
        var push = Maths.Normal(Maths.Flat(middle - playerManager.GetLocalPlayerPosition())) * PushForce;
        if (Door.SceneObject.Get<Hinge>() is { } hinge && MathF.Abs(hinge.Angle) > WideOpen)
            push = Maths.Normal(Vector3.Cross(Maths.Flat(middle - Door.Transform.Position), Vector3.UnitY)) * PushForce * hinge.Angle / Swing;
        Door.AddImpulse(push, middle);
        Creak?.Play();
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnDisabled() => interactObject?.ClearOptions();

    protected override void OnTriggerEntered(Collider other) => interactObject?.OnTriggerEnter(other);

    protected override void OnTriggerStayed(Collider other) => interactObject?.OnTriggerStay(other);

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);
}
