using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.SpiritManager;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Keeps whether an avatar is alive, dead or a spirit, and changes between these states.</summary>
public sealed class AvatarLife : Component, ISubBean, IPostInject
{
    private const string StateProperty = "AvatarState";

    /// <summary>
    /// Seconds for which the screen stays dark after the player has become a spirit. Meanwhile, the light of the spirit world replaces
    /// daylight, which would end each death with a bright flash.
    /// </summary>
    private const float LightChangeTime = 0.3f;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IBlackoutPanelView blackoutPanelView = null!;
    [Inject] private readonly ISpiritManager spiritManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private DeathCounter? deaths;
    private NetworkPlayer player = null!;
    private AvatarLooks looks = null!;
    private double dieTime;

    public bool IsDead { get; private set; }

    public bool IsSpirit { get; private set; }

    /// <summary>Whether the local player sees and hears the avatar. Only spirits notice other spirits.</summary>
    public bool IsNoticed => !IsSpirit || player.IsMine || playerManager.GetLocalPlayer()?.IsSpirit() == true;

    public void PostInject() => deaths = context.InjectDependenciesTo(new DeathCounter());

    public void Die() => player.NetworkObject.Call(nameof(RPCDie), Receivers.All);

    /// <summary>Makes a player who left the game after his death a spirit again. That death has been counted already.</summary>
    public void ReturnAsSpirit() => player.NetworkObject.Call(nameof(RPCReturnAsSpirit), Receivers.All);

    public void Resurrect() => player.NetworkObject.Call(nameof(RPCResurrect), Receivers.All);

    /// <summary>Turns the avatar into a spirit or back. Only spirits can see other spirits.</summary>
    public void SetSpirit(bool value)
    {
        IsSpirit = value;
        player.Animator.Rebind();
        SceneObject.Layer = value ? NetworkPlayer.SpiritLayer : NetworkPlayer.DefaultLayer;
        // A spirit whom the living don't see must not block the way of creatures and villagers.
        SceneObject.Get<Collider>()!.IsTrigger = value && playerManager.GetLocalPlayer() != player;
        if (player.IsMine)
        {
            Publish(value ? AvatarState.Spirit : AvatarState.Living);
            spiritManager.SetActive(value ? WorldType.Spirit : WorldType.Real);
            foreach (var other in playersIdManager.GetAllPlayerInstances().ToArray())
                if (!other.IsMine)
                    other.SceneObject.Get<AvatarLife>()!.ShowAsSeen();
        }
        ShowAsSeen();
    }

    internal void CountDeathCause(string? dealer) => deaths?.CountCause(dealer);

    protected override void OnCreated() => (player, looks) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<AvatarLooks>()!);

    /// <summary>Runs after the buffered calls from before the local player joined, so that the avatar's current state wins.</summary>
    protected override void OnStart() => CatchUp();

    protected override void OnPhysicsStep()
    {
        if (!IsDead || Engine.Clock.Time - dieTime <= NetworkPlayer.DieMessageTime)
            return;
        BecomeSpirit();
        if (!player.IsMine)
            return;
        inventoryManager.DropTomb();
        deaths?.Count();
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCDie()
    {
        LieDown();
        player.PlayerHealth.SetHealth(0);
        player.Halt();
        if (!player.IsMine)
            return;
        Publish(AvatarState.Dead);
        player.InterruptCollectState();
        // Otherwise, a pet that he holds would hang in the air.
        player.PetEndInteract();
        playerManager.IncrementDeathCount();
        blackoutPanelView.MakeScreenDark(NetworkPlayer.DieMessageTime + LightChangeTime, "YOU DIED", 0.1f);
        commonGameUIController.OnPlayerDeath();
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCReturnAsSpirit()
    {
        BecomeSpirit();
        if (player.IsMine)
            commonGameUIController.OnPlayerDeath();
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCResurrect()
    {
        IsDead = false;
        SetSpirit(false);
        player.PlayerHealth.SetHealth(player.PlayerHealth.GetMaxHealth());
        player.Animator.Rebind();
        playerManager.OnPlayerResurrect(player);
    }

    private void BecomeSpirit()
    {
        SetSpirit(true);
        IsDead = false;
        player.Animator.Rebind();
        if (player.IsMine)
            inventoryManager.SetupCurrentWeapon();
    }

    private void LieDown()
    {
        (IsDead, dieTime) = (true, Engine.Clock.Time);
        player.Animator.SetTrigger(AvatarAnimation.Die);
    }

    private void ShowAsSeen()
    {
        player.RefreshNicknameLabel();
        if (!player.IsSleeping)
            player.ClothesVisible(IsNoticed);
        if (SceneObject.Get<AudioSource>() is { } voice)
            voice.Enabled = IsNoticed;
        looks.ClothesMaterial(IsSpirit);
    }

    /// <summary>
    /// Restores the state from the room property: a player who joins later hasn't received earlier deaths and resurrections.
    /// </summary>
    private void CatchUp()
    {
        if (player.IsMine || player.NetworkObject.Controller?.Properties.TryGetValue(StateProperty, out var state) != true)
            return;
        if (state is (int)AvatarState.Spirit)
            SetSpirit(true);
        else if (state is (int)AvatarState.Dead)
            LieDown();
    }

    private void Publish(AvatarState state) =>
        Engine.Rooms.SetPlayer(Engine.Rooms.LocalPlayer.ActorNumber, [new(StateProperty, (int)state)]);
}
