using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

/// <summary>Lets players near a door push it open or closed.</summary>
public sealed class DoorTrigger : Component, IPostInject
{
    /// <summary>From this many degrees on, a door is pulled closed instead of pushed.</summary>
    private const float WideOpen = 50;

    /// <summary>A door that is open by less than this many degrees falls shut within a moment.</summary>
    private const float NearlyClosed = 5;

    /// <summary>Degrees that a door swings when it is pushed at a right angle.</summary>
    private const float Swing = 88;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly List<InteractOptionData> interactOptions = [];
    private InteractObject? interactObject;
    private Hinge? hinge;
    private bool isOpen;

    /// <summary>The leaf of the door, which hangs on a hinge.</summary>
    public Body Door { get; set; } = null!;

    /// <summary>Impulse of a push, in newton seconds.</summary>
    public float PushForce { get; set; } = 10;

    /// <summary>Plays when the door is pushed, or when somebody walks against it.</summary>
    public AudioSource? Creak { get; set; }

    /// <summary>Played when the door falls shut.</summary>
    public Sound? Closes { get; set; }

    private Vector3 MiddleOfLeaf => Door.SceneObject.Get<Collider>()!.Bounds is var leaf ? (leaf.Lowest + leaf.Highest) / 2 : default;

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

    /// <summary>
    /// Pushes the door away from the player. A wide-open door is pulled closed, as there would be no other way to close it.
    /// </summary>
    public void PushDoor()
    {
        var middle = MiddleOfLeaf;
        var push = Maths.Normal(Maths.Flat(middle - playerManager.GetLocalPlayerPosition())) * PushForce;
        if (hinge is not null && MathF.Abs(hinge.Angle) > WideOpen)
            push = Maths.Normal(Vector3.Cross(Maths.Flat(middle - Door.Transform.Position), Vector3.UnitY))
                * PushForce * hinge.Angle / Swing;
        Door.AddImpulse(push, middle);
        Creak?.Play();
    }

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        hinge = Door.SceneObject.Get<Hinge>();
    }

    protected override void OnUpdate()
    {
        var angle = MathF.Abs(hinge?.Angle ?? 0);
        if (isOpen && angle < NearlyClosed && Closes is { } sound)
            Creak?.PlayOnce(sound);
        var wasOpen = isOpen;
        isOpen = angle > (isOpen ? NearlyClosed : 2 * NearlyClosed);
        if (isOpen && !wasOpen && Creak is { IsPlaying: false })
            Creak.Play();
    }

    protected override void OnDisabled() => interactObject?.ClearOptions();

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other) => interactObject?.OnTriggerStay(other, MiddleOfLeaf);

    protected override void OnTriggerLeft(Collider other) => interactObject?.OnTriggerExit(other);
}
