using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>
/// A dog or cat that follows its owner. Only he moves it. Every player can stroke, feed and lift it, which is sent to all clients. Players
/// are identified by the ids of their installations.
/// </summary>
public sealed class PetController : Component, ISubBean, IPostInject
{
    private const float StepTime = 0.25f;

    /// <summary>
    /// The pet is moved back to its owner if it is deeper below the ground than this, in metres, for so many seconds. When it runs up a steep
    /// slope, it is as deep for a moment.
    /// </summary>
    private const float MaxDepth = 0.1f, MaxBuriedTime = 0.3f;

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
    private StepClimber climber = null!;
    private EdgeSlip? edge;
    private PetNap nap = null!;
    private GroundFitter.GroundFitter? groundFitter;
    private SlowUpdateProc slowUpdateProc = null!;
    private PetState petInteractCallback;
    private string interactPlayerId = "";
    private bool inited;

    /// <summary>Seconds for which the pet has been below the ground.</summary>
    private float buriedTime;

    /// <summary>Whether the local player has offered the pet food that it has not eaten yet.</summary>
    private bool offersFood;

    /// <summary>Tag of the pet's type.</summary>
    [SelectiveString("PetTypes")]
    public string PetType { get; set; } = "";

    public PetWalkSettings Settings { get; set; } = new();

    public PetSensors Sensors { get; set; } = null!;

    public PetState State { get; private set; }

    /// <summary>Whether the pet is with a player who has called it, or on its way to him.</summary>
    public bool IsPetting { get; private set; }

    /// <summary>The player who strokes, feeds or lifts the pet. Null if there is none, or if he has left.</summary>
    private NetworkPlayer? Friend =>
        interactPlayerId.Length > 0 && Guid.TryParse(interactPlayerId, out var id) ? playersIdManager.GetPlayerInstance(id) : null;

    private bool IsDog => PetType.Contains("Dog", StringComparison.Ordinal);

    /// <summary>Whether the water is too deep for the pet to stand.</summary>
    private bool IsSwimming => Transform.Position.Y <= Settings.Afloat;

    private string LocalId => playersIdManager.GetLocalPlayerId().ToString();

    public void PostInject()
    {
        petInfo = databaseManager.GetInfo<PetInfo>(PetType) ?? throw new InvalidOperationException($"{PetType} has no record.");
        options = context.InjectDependenciesTo(new PetOptions(this, petInfo, networkObject.IsMine));
        (walk, nap) = (new(Settings, Transform, Engine.Random), new(animator));
        var trunk = SceneObject.Get<BoxCollider>();
        climber = new(SceneObject, trunk is null ? 0 : trunk.Offset.Z + trunk.Size.Z / 2);
        edge = trunk is null ? null : new(body, trunk);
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

    public void Feed()
    {
        offersFood = true;
        networkObject.Call(nameof(Feed_RPC), Receivers.All, LocalId);
    }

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
        // Otherwise, the local player would keep his pose without a pet.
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
        if (!owner.IsLiving)
            ChangeState(PetState.Crying);
        else if (playerManager.IsInAttack())
            ChangeState(PetState.Aggressive);
        else if (IsHeld(State))
            StayWithFriend();
        else if (State is PetState.Crying or PetState.Aggressive || State == PetState.Run && walk.Amount < PetWalk.StandingPace)
            ChangeState(PetState.Idle);
    }

    protected override void OnPhysicsStep()
    {
        if (!inited || !networkObject.IsMine || playerManager.GetLocalPlayer() is not { } owner)
            return;
        var seconds = Engine.Clock.Delta;
        // Where the land isn't loaded yet, the pet would fall forever.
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
        climber.Update();
        if (!body.IsKinematic && !IsSwimming)
            edge?.Update(seconds);
        animator.SetFloat(PetAnimations.Move, walk.Amount);
    }

    private static bool IsHeld(PetState state) => state is PetState.Pet or PetState.PickedUp or PetState.Eating;

    private void Follow(NetworkPlayer owner, float seconds)
    {
        var isOwnerWalking = playerManager.GetMovementSpeed() >= PetWalk.StandingPace;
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
        else if (State == PetState.Idle && Transform.Position.Y > Settings.WaterLevel)
            nap.LieDown();
        // A table that is put up where the pet stands may press it through the floor, into the ground.
        var isBelow = terrainManager.TryGetPointOnTerrain(Transform.Position, out var above) && above.Y > Transform.Position.Y + MaxDepth;
        buriedTime = isBelow ? buriedTime + seconds : 0;
        if (State != PetState.Crying && walk.CatchUp(owner.Transform.Position, isBuried: buriedTime > MaxBuriedTime) is { } place)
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
        // If the owner walks on, the pet follows him instead of letting itself be stroked.
        if (playerManager.GetMovementSpeed() >= PetWalk.StandingPace && owner.IsMine)
        {
            ChangeState(PetState.Run);
            return;
        }
        if (!walk.GoTo(place.Position, seconds))
            return;
        walk.Stop();
        ChangeState(petInteractCallback);
    }

    /// <summary>Keeps the pet with the player until its animation is over, or until he ends his pose.</summary>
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
            Transform.SetPose(
                place.Position + (State == PetState.PickedUp ? arms * walk.Lift(Engine.Clock.Delta) : default), place.Rotation);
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

    /// <summary>Puts the pet back on its feet, so that it is free for the next player.</summary>
    private void LetGo()
    {
        if (Friend?.PetInteractPivot is { Transform.Position: var place } && IsHeld(State))
            Transform.Position = place;
        walk.ForgetHolder();
        networkObject.Call(nameof(PetInteractEnd_RPC), Receivers.All, interactPlayerId);
    }

    private void SetPetting(bool value)
    {
        IsPetting = value;
        // Only the owner's pet is solid, as it can give way to others. A copy would block their way.
        foreach (var solid in solids)
            solid.IsTrigger = value || !networkObject.IsMine;
        options.Refresh();
    }

    private void Come(string playerId, PetState then, CallInfo call)
    {
        // Players may only call the pet for themselves.
        if (!inited || !Guid.TryParse(playerId, out var id)
            || playersIdManager.GetPlayerInstance(id)?.NetworkObject.OwnerActor != call.Sender)
            return;
        _ = Join(playerId);
        SetPetting(true);
        if (!networkObject.IsMine)
            return;
        petInteractCallback = then;
        walk.ForgetHolder();
        State = PetState.MoveToPlayerHands;
    }

    /// <returns>The local player if this is his id, otherwise null.</returns>
    private NetworkPlayer? Me(string playerId) => inited && playerId == LocalId ? playerManager.GetLocalPlayer() : null;

    /// <summary>Notes with which player the pet is. If the local player loses the pet to another one, he ends his pose.</summary>
    /// <returns>The local player if the pet is with him now, otherwise null.</returns>
    private NetworkPlayer? Join(string playerId)
    {
        if (playerId != interactPlayerId)
            Me(interactPlayerId)?.PetEndInteract();
        interactPlayerId = playerId;
        return Me(playerId);
    }

    /// <summary>Name of the animator's trigger for this state. The animation has the same name.</summary>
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
        // The pet's owner alone says when it eats. Without an offer, he could empty the bags of others.
        if (offersFood && inventoryManager.HasAnyFood(petInfo.GetFoodTypes(), out var food))
            inventoryManager.RemoveRandomFoodOfType(food!);
        offersFood = false;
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
