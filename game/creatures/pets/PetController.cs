using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>
/// A dog or cat that goes with its owner. He alone moves it; every player can stroke, feed and lift it, and says so to all. Players
/// are told apart by the ids of their installations.
/// </summary>
public sealed class PetController : Component, ISubBean, IPostInject
{
    private const float StepTime = 0.25f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPetsManager petsManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private NetworkObject networkObject = null!;
    private Animator animator = null!;
    private Body body = null!;
    private Collider[] solids = [];
    private PetInfo petInfo = null!;
    private PetOptions options = null!;
    private PetWalk walk = null!;
    private PetNap nap = null!;
    private GroundFitter.GroundFitter? groundFitter;
    private SlowUpdateProc slowUpdateProc = null!;
    private PetState petInteractCallback;
    private string interactPlayerId = "";
    private bool inited;

    /// <summary>Tag of its record.</summary>
    public string PetType { get; set; } = "";

    public PetWalkSettings Settings { get; set; } = new();

    public PetSensors Sensors { get; set; } = null!;

    public PetState State { get; private set; }

    /// <summary>It is with somebody who has called it, or on its way to him.</summary>
    public bool IsPetting { get; private set; }

    /// <summary>Who strokes, feeds or lifts it; none once he has left.</summary>
    private NetworkPlayer? Friend =>
        interactPlayerId.Length > 0 && Guid.TryParse(interactPlayerId, out var id) ? playersIdManager.GetPlayerInstance(id) : null;

    private bool IsDog => PetType.Contains("Dog", StringComparison.Ordinal);

    /// <summary>The ground is deeper than its head is high.</summary>
    private bool IsSwimming => Transform.Position.Y <= Settings.Afloat;

    private string LocalId => playersIdManager.GetLocalPlayerId().ToString();

    public void PostInject()
    {
        petInfo = databaseManager.GetInfo<PetInfo>(PetType) ?? throw new InvalidOperationException($"{PetType} has no record.");
        options = context.InjectDependenciesTo(new PetOptions(this, petInfo, networkObject.IsMine));
        (walk, nap) = (new(Settings, Transform, Engine.Random), new(animator));
        if (!petInfo.CanFlight())
            groundFitter = new(body, Transform);
        slowUpdateProc = new(() =>
        {
            groundFitter?.UpdatePosition();
            options.Refresh();
        }, StepTime);
        (body.IsKinematic, animator.AppliesMotion) = (!networkObject.IsMine, networkObject.IsMine);
        SetPetting(false);
        inited = true;
    }

    public void Pet() => networkObject.Call(nameof(Pet_RPC), Receivers.All, LocalId);

    public void Feed() => networkObject.Call(nameof(Feed_RPC), Receivers.All, LocalId);

    public void PickUp() => networkObject.Call(nameof(PetPickup_RPC), Receivers.All, LocalId);

    public void Dismiss()
    {
        if (networkObject.IsMine)
            petsManager.DismissPet(saveState: true);
    }

    public void CloseInteractMenu() => options?.Withdraw();

    protected override void OnCreated()
    {
        (networkObject, animator, body) = (SceneObject.Get<NetworkObject>()!, SceneObject.Get<Animator>()!, SceneObject.Get<Body>()!);
        solids = [.. SceneObject.Components.OfType<Collider>().Where(solid => !solid.IsTrigger)];
        body.IsKinematic = true;
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnTriggerEntered(Collider other) => OnTriggerStayed(other);

    protected override void OnTriggerStayed(Collider other) => options?.OnTriggerStay(other);

    protected override void OnTriggerLeft(Collider other) => options?.OnTriggerExit(other);

    protected override void OnDisabled()
    {
        CloseInteractMenu();
        // Whoever bends to it would go on with empty hands.
        if (IsPetting)
            Me(interactPlayerId)?.PetEndInteract();
    }

    protected override void OnUpdate()
    {
        if (!inited)
            return;
        slowUpdateProc.ProceedOnFixedUpdate();
        if (!networkObject.IsMine || playerManager.GetLocalPlayer() is not { } owner)
            return;
        if (owner.IsDead() || owner.IsSpirit())
            ChangeState(PetState.Crying);
        else if (playerManager.IsInAttack())
            ChangeState(PetState.Aggressive);
        else if (IsHeld(State))
            StayWithFriend();
        else if (State is PetState.Crying or PetState.Aggressive || State == PetState.Run && walk.Amount < PetWalk.Standing)
            ChangeState(PetState.Idle);
    }

    protected override void OnPhysicsStep()
    {
        if (!inited || !networkObject.IsMine || playerManager.GetLocalPlayer() is not { } owner)
            return;
        var seconds = Engine.Clock.Delta;
        // Where the land is not there yet it would fall for ever.
        body.IsKinematic = IsPetting || terrainManager.GetTile(Transform.Position) is not { IsReady: true };
        walk.Feel(Sensors);
        if (IsHeld(State))
            return;
        if (IsSwimming)
            (Transform.Position, body.Velocity) = (Transform.Position with { Y = Settings.Afloat }, Maths.Flat(body.Velocity));
        if (State == PetState.MoveToPlayerHands)
            GoToFriend(owner, seconds);
        else
            Follow(owner, seconds);
        animator.SetFloat(PetAnimations.Move, walk.Amount);
    }

    private static bool IsHeld(PetState state) => state is PetState.Pet or PetState.PickedUp or PetState.Eating;

    private void Follow(NetworkPlayer owner, float seconds)
    {
        var isOwnerWalking = playerManager.GetMovementSpeed() >= PetWalk.Standing;
        if (isOwnerWalking || State is not (PetState.Idle or PetState.Run))
            nap.End();
        else
            nap.Wait(owner.Transform.Position, seconds);
        if (State == PetState.Crying)
            walk.Stop();
        else if (State == PetState.Aggressive)
            walk.Guard(owner.Transform.Forward, seconds);
        else if (walk.Follow(owner.Transform, isOwnerWalking, nap.Fire, seconds))
            ChangeState(PetState.Run);
        else if (State == PetState.Idle && !IsSwimming)
            nap.LieDown();
        if (State != PetState.Crying && walk.CatchUp(owner.Transform.Position) is { } place)
        {
            if (terrainManager.TryGetPointOnTerrain(place, out var ground) && ground.Y > place.Y)
                place = ground;
            Transform.Position = place;
        }
    }

    private void GoToFriend(NetworkPlayer owner, float seconds)
    {
        if (Friend?.PetInteractPivot is not { Transform: var place })
        {
            EndInteraction();
            return;
        }
        // Whoever goes on is followed: there will be another time for stroking.
        if (playerManager.GetMovementSpeed() >= PetWalk.Standing && owner.IsMine)
        {
            ChangeState(PetState.Run);
            return;
        }
        if (!walk.GoTo(place.Position, seconds))
            return;
        walk.Stop();
        ChangeState(petInteractCallback);
    }

    /// <summary>Until its own act is over, or he has had enough.</summary>
    private void StayWithFriend()
    {
        var act = ActOf(State);
        var isActing = animator.IsTriggerSet(act) || animator.CurrentState().Name == act;
        if (!isActing || Friend is not { } friend || !options.IsPoseHeld(friend, Engine.Clock.Delta))
        {
            EndInteraction();
            return;
        }
        if (friend.PetInteractPivot is { Transform: var place })
        {
            var arms = Vector3.UnitY * Settings.LiftHeight - friend.Transform.Forward * Settings.HoldDistance;
            Transform.SetPose(place.Position + (State == PetState.PickedUp ? arms * walk.Lift(Engine.Clock.Delta) : default), place.Rotation);
        }
    }

    private void ChangeState(PetState next)
    {
        if (next == State || !IsHeld(next) && !IsPetting && animator.IsFading())
            return;
        if (IsPetting && next != PetState.MoveToPlayerHands && !IsHeld(next))
            LetGo();
        State = next;
        animator.SetBool(PetAnimations.Aggressive, next == PetState.Aggressive);
        animator.SetBool(PetAnimations.Crying, next == PetState.Crying);
        if (!IsHeld(next))
            return;
        animator.SetFloat(PetAnimations.Move, 0);
        animator.SetTrigger(ActOf(next));
        options.ExpectPose();
        networkObject.Call(next switch
        {
            PetState.Pet => nameof(PetInteractStart_RPC),
            PetState.PickedUp => nameof(PetPickupStart_RPC),
            _ => nameof(FeedInteractStart_RPC),
        }, Receivers.All, interactPlayerId);
    }

    private void EndInteraction()
    {
        LetGo();
        State = PetState.Idle;
        animator.CrossFade("Idle", 0.25f, 0);
    }

    /// <summary>Back on its feet, and free for the next.</summary>
    private void LetGo()
    {
        if (Friend?.PetInteractPivot is { Transform.Position: var place } && IsHeld(State))
            Transform.Position = place;
        walk.Rest();
        networkObject.Call(nameof(PetInteractEnd_RPC), Receivers.All, interactPlayerId);
    }

    private void SetPetting(bool value)
    {
        IsPetting = value;
        // Only who moves it can make room for others: a copy would stand in their way like a stone.
        foreach (var solid in solids)
            solid.IsTrigger = value || !networkObject.IsMine;
        options.Refresh();
    }

    private void Come(string playerId, PetState then, CallInfo call)
    {
        // Nobody calls it in another's name.
        if (!inited || !Guid.TryParse(playerId, out var id) || playersIdManager.GetPlayerInstance(id)?.NetworkObject.OwnerActor != call.Sender)
            return;
        _ = Join(playerId);
        SetPetting(true);
        if (!networkObject.IsMine)
            return;
        petInteractCallback = then;
        walk.Rest();
        State = PetState.MoveToPlayerHands;
    }

    /// <returns>The local player, if it is him that the pet is with.</returns>
    private NetworkPlayer? Me(string playerId) => inited && playerId == LocalId ? playerManager.GetLocalPlayer() : null;

    /// <summary>It goes with that player. Whom it leaves for him stands up.</summary>
    /// <returns>The same as <see cref="Me"/>.</returns>
    private NetworkPlayer? Join(string playerId)
    {
        if (playerId != interactPlayerId)
            Me(interactPlayerId)?.PetEndInteract();
        interactPlayerId = playerId;
        return Me(playerId);
    }

    /// <summary>Trigger and state of the animator go by the same name.</summary>
    private static string ActOf(PetState state) => state switch
    {
        PetState.Pet => "Pet",
        PetState.PickedUp => "Pickup",
        _ => "Eat",
    };

    [RemoteCall(SentBy.Anyone)]
    private void Pet_RPC(string playerId, CallInfo call) => Come(playerId, PetState.Pet, call);

    [RemoteCall(SentBy.Anyone)]
    private void Feed_RPC(string playerId, CallInfo call) => Come(playerId, PetState.Eating, call);

    [RemoteCall(SentBy.Anyone)]
    private void PetPickup_RPC(string playerId, CallInfo call) => Come(playerId, PetState.PickedUp, call);

    [RemoteCall(SentBy.Owner)]
    private void PetInteractStart_RPC(string playerId) => Join(playerId)?.PetCloseInteract(IsDog);

    [RemoteCall(SentBy.Owner)]
    private void PetPickupStart_RPC(string playerId) => Join(playerId)?.PetPickupInteract(IsDog);

    [RemoteCall(SentBy.Owner)]
    private void FeedInteractStart_RPC(string playerId)
    {
        if (Join(playerId) is not { } me)
            return;
        if (inventoryManager.HasAnyFood(petInfo.GetFoodTypes(), out var food))
            inventoryManager.RemoveRandomFoodOfType(food!);
        options.Refresh();
        me.PetFeedInteract(IsDog);
    }

    [RemoteCall(SentBy.Owner)]
    private void PetInteractEnd_RPC(string playerId)
    {
        if (!inited)
            return;
        Me(playerId)?.PetEndInteract();
        interactPlayerId = "";
        SetPetting(false);
    }
}
