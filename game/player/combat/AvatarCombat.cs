using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Plays an avatar's attacks, and holds its weapons. <see cref="AvatarDefence"/> handles the attacks of others.</summary>
public sealed class AvatarCombat : Component, IPostInject
{
    /// <summary>Seconds after a hit for which the camera stays in its fighting position.</summary>
    private const float FightCameraSeconds = 5;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private NetworkPlayer player = null!;
    private AvatarDefence defence = null!;
    private HeldWeapons weapons = null!;
    private RemoteAttacks remote = null!;
    private AttackState state = AttackState.None;
    private float attackLayerWeight;
    private float attackLayerSpeed;

    /// <summary>What the avatar's right hand holds; null or fists if it is empty.</summary>
    public WeaponInfo? RightHandItem => weapons.Weapon;

    /// <summary>The shield or the arrows in the avatar's left hand, or null.</summary>
    public WeaponInfo? LeftHandItem => weapons.Shield;

    public void PostInject() => context.InjectDependenciesTo(weapons);

    public bool IsCombatStance() => state.IsAttacking || state.IsAttackWaiting || state.IsCombatIdle;

    /// <summary>Plays the animation that the attack handler wants. Called in each physics step of the local player.</summary>
    public void ApplyAttackInput(AttackState wanted)
    {
        attackLayerWeight = Maths.SmoothDamp(
            attackLayerWeight, wanted.IsAttacking || wanted.IsAttackWaiting ? 1 : 0, ref attackLayerSpeed, 0.1f, Engine.Clock.Delta);
        if (wanted.AttackHash != -1 && wanted.AttackHash != state.AttackHash)
        {
            player.Animator.CrossFade(wanted.AttackHash, 0.1f, AvatarAnimation.AttackLayer);
            player.NetworkObject.Call(nameof(RPCPerformAttack), Receivers.Others, wanted.AttackHash, wanted.ComboNumber);
        }
        state = wanted;
        ShowState();
        defence.ShowShield(wanted.IsAttacking);
        ShowOpponent();
        if (wanted.IsAttacking || wanted.IsCombatIdle)
            player.InterruptCollectState();
        // A player's own pet gets up when he strikes, but that of a friend doesn't.
        if (wanted.IsAttacking)
            player.PetEndInteract();
    }

    public void SetWeaponTriggerEnabled(bool isEnabled, int comboNumber) => weapons.SetActive(isEnabled, comboNumber);

    /// <summary>Called by the animator when an attack begins.</summary>
    public void AttackBegin(int comboNumber)
    {
        if (!player.IsMine)
            remote.ShowTrail(comboNumber);
    }

    public void AttackEnd(int comboNumber) => weapons.HideTrails();

    /// <summary>Reports that something shot from the weapon, such as an arrow, has hit a target.</summary>
    public void Touch(Hittable target) => weapons.Touch(target);

    /// <summary>Puts the weapons into the avatar's hands and returns the previous ones to the pool.</summary>
    /// <param name="onHitEnemy">For the local player: called with each target that the right hand's weapon hits.</param>
    public void PlaceWeaponToHand(IReadOnlyList<string> weaponEquipment, out PlayerWeapon? playerWeapon, Action<Hittable>? onHitEnemy) =>
        playerWeapon = weapons.Replace(weaponEquipment, onHitEnemy);

    public void PlaceObjectToHand(SceneObject held, EquipmentSlot hand) => weapons.Place(held, hand);

    protected override void OnCreated()
    {
        (player, defence) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<AvatarDefence>()!);
        weapons = new(player);
        remote = new(player, weapons);
    }

    protected override void OnUpdate()
    {
        if (player.IsMine)
            weapons.RestoreClips();
        else
            remote.Update();
    }

    protected override void OnDestroyed() => weapons.Return();

    [RemoteCall(SentBy.Owner)]
    private void RPCPerformAttack(int rpcAttackHash, int comboNumber) => remote.Attack(rpcAttackHash);

    private void ShowState()
    {
        var animator = player.Animator;
        animator.SetLayerWeight(AvatarAnimation.AttackLayer, attackLayerWeight);
        animator.SetBool(AvatarAnimation.Attack, state.IsAttacking);
        animator.SetBool(AvatarAnimation.FightState, state.IsCombatIdle);
        animator.SetBool(AvatarAnimation.AttackWaiting, state.IsAttackWaiting);
    }

    /// <summary>
    /// Switches to the fighting camera while the player fights, and back afterwards. Any other camera setting is left alone.
    /// </summary>
    private void ShowOpponent()
    {
        var (calm, wary) = (ThirdPersonCameraConfigType.Default, ThirdPersonCameraConfigType.Aim);
        var (from, to) = IsCombatStance() || Engine.Clock.Time - player.LastBlowTime < FightCameraSeconds ? (calm, wary) : (wary, calm);
        if (cameraManager.GetCurrentMode()?.GetCurrentConfig() == from)
            cameraManager.SetConfig(to);
    }
}
