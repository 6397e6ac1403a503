using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Checks the hits that players send to a creature, and shows their effects.</summary>
internal sealed class HitFeedback(SceneObject struck) : ISubBean
{
    /// <summary>The highest damage that a hit can have. No weapon reaches it.</summary>
    private const float MostDamage = 10_000;

    private static readonly Color damageColour = Color.Hex("FFD84A");

    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly IFightLook? look = struck.Get<IFightLook>();

    /// <summary>Height above the feet at which damage numbers appear, in metres.</summary>
    public float HeadHeight { get; init; } = 1.2f;

    /// <summary>Whether the damage is possible, and dealt by nobody or by the sender himself.</summary>
    public bool IsValid(in DamageContainer damage, CallInfo call) =>
        damage.DamageAmount is >= 0 and <= MostDamage
        && (string.IsNullOrEmpty(damage.DamageDealer) || SenderOf(call)?.PlayerId.ToString() == damage.DamageDealer);

    /// <returns>The player who has dealt the damage. Null if it wasn't a player.</returns>
    public NetworkPlayer? Show(in DamageContainer damage, CallInfo call)
    {
        if (string.IsNullOrEmpty(damage.DamageDealer) || SenderOf(call) is not { } dealer)
            return null;
        look?.ShowHit(dealer.Transform.Position);
        if (dealer.IsMine)
            announcementsManager.ShowDamageAnnouncement(
                MathF.Round(damage.DamageAmount).ToString(CultureInfo.InvariantCulture), damageColour,
                cameraManager.WorldToScreenPoint(struck.Transform.Position + Vector3.UnitY * HeadHeight), damage.IsCritical);
        return dealer;
    }

    private NetworkPlayer? SenderOf(CallInfo call) =>
        playersIdManager.GetPlayerInstance(GameEngine.Current.Rooms.Players.GetValueOrDefault(call.Sender));
}
