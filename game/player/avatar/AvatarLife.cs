using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.SpiritManager;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Whether an avatar lives, lies dead or walks as a spirit.</summary>
public sealed class AvatarLife : Component, ISubBean, IPostInject
{
    private const string StateProperty = "AvatarState";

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
    private float dieTime;

    public bool IsDead { get; private set; }

    public bool IsSpirit { get; private set; }

    public void PostInject() => deaths = context.InjectDependenciesTo(new DeathCounter());

    public void Die() => player.NetworkObject.Call(nameof(RPCDie), Receivers.All);

    public void Resurrect() => player.NetworkObject.Call(nameof(RPCResurrect), Receivers.All);

    /// <summary>Steps over into the spirit world, or back. Who is there is seen only by others who are.</summary>
    public void SetSpirit(bool value)
    {
        IsSpirit = value;
        player.Animator.Rebind();
        SceneObject.Layer = value ? NetworkPlayer.SpiritLayer : NetworkPlayer.DefaultLayer;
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

    /// <summary>Calls from before this player came are replayed first: what holds now comes after them.</summary>
    protected override void OnStart() => CatchUp();

    protected override void OnPhysicsStep()
    {
        if (!IsDead || Engine.Clock.Time - dieTime <= NetworkPlayer.DieMessageTime)
            return;
        SetSpirit(true);
        IsDead = false;
        player.Animator.Rebind();
        if (!player.IsMine)
            return;
        deaths?.Count();
        inventoryManager.DropTomb();
        inventoryManager.SetupCurrentWeapon();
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
        playerManager.IncrementDeathCount();
        blackoutPanelView.MakeScreenDark(NetworkPlayer.DieMessageTime, "YOU DIED", 0.1f);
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

    private void LieDown()
    {
        (IsDead, dieTime) = (true, Engine.Clock.Time);
        player.Animator.SetTrigger(AvatarAnimation.Die);
    }

    private void ShowAsSeen()
    {
        player.RefreshNicknameLabel();
        if (!player.IsSleeping)
            player.ClothesVisible(!IsSpirit || player.IsMine || playerManager.GetLocalPlayer()?.IsSpirit() == true);
        looks.ClothesMaterial(IsSpirit);
    }

    /// <summary>Deaths and resurrections from before this player came were never heard here.</summary>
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
