using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Lets an avatar sleep in a bed, or walk as a spirit in a dream.</summary>
public sealed class AvatarSleep : Component, ISubBean
{
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private NetworkPlayer player = null!;
    private AvatarLife life = null!;
    private bool isNavWalking;

    public bool IsSleeping { get; private set; }

    /// <inheritdoc cref="NetworkPlayer.WakeUpPosition"/>
    public Vector3? WakeUpPosition { get; private set; }

    /// <summary>The clips for sleeping in a bed of the first tier (T1) and in one of the second (T2).</summary>
    public ClipSet? SleepClipsT1 { get; set; }

    public ClipSet? SleepClipsT2 { get; set; }

    public void SetSleepingState(bool value, bool isT2Bed, Vector3 bedPos, Quaternion bedRot) =>
        player.NetworkObject.CallBuffered(nameof(SetSleepingState_RPC), Receivers.All, value, isT2Bed, bedPos, bedRot);

    public void GoToNav() => player.NetworkObject.CallBuffered(nameof(RPCGoToNav), Receivers.All);

    protected override void OnCreated() => (player, life) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<AvatarLife>()!);

    private bool IsOnGround(Vector3 place) => Engine.Physics.Raycast(
        place + Vector3.UnitY / 10, -Vector3.UnitY, out _, 0.5f, Engine.Layers.Mask([.. GameLayers.Ground]));

    [RemoteCall(SentBy.Owner)]
    private void SetSleepingState_RPC(bool value, bool isT2Bed, Vector3 bedPos, Quaternion bedRot)
    {
        var animator = player.Animator;
        IsSleeping = value;
        player.RefreshNicknameLabel();
        if (WakeUpPosition is { } place && !value)
        {
            Transform.Position = place;
            WakeUpPosition = null;
            // Meanwhile, the floor may have gone, or a hill may have returned. While the land isn't loaded, only a roof might be found.
            if (player.IsMine && terrainManager.IsMainTile(place) && !IsOnGround(place))
                playerManager.PlaceOnTerrain();
        }
        animator.Rebind();
        if (life.IsDead)
            animator.SetTrigger(AvatarAnimation.Die);
        if (isNavWalking)
            life.SetSpirit(false);
        isNavWalking = false;
        player.PhysicsActive(!value);
        playerManager.RefreshCustomizations(player);
        playerManager.RefreshOtherPlayersCustomizations();
        if (value)
        {
            WakeUpPosition = Transform.Position;
            Transform.SetPose(bedPos, bedRot);
            AvatarAnimation.ResetSwitches(animator);
            animator.Clips = isT2Bed ? SleepClipsT2 : SleepClipsT1;
        }
        else if (player.IsMine)
            inventoryManager.SetupCurrentWeapon();
        animator.SetBool(AvatarAnimation.Sleep, value);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCGoToNav()
    {
        life.SetSpirit(true);
        player.Animator.Rebind();
        isNavWalking = true;
        if (player.IsMine)
            WakeUpPosition = Transform.Position;
    }
}
