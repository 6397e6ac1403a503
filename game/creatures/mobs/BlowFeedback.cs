using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Checks the blows that players send to a creature, and shows what they do to it.</summary>
internal sealed class BlowFeedback(SceneObject struck) : ISubBean
{
    /// <summary>More than any weapon does.</summary>
    private const float MostDamage = 10_000;

    private static readonly Color damageColour = Color.Hex("FFD84A");

    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly IFightLook? look = struck.Get<IFightLook>();

    /// <summary>Metres above the feet at which numbers begin to rise.</summary>
    public float HeadHeight { get; init; } = 1.2f;

    /// <summary>A possible amount, dealt by nobody or by the sender himself.</summary>
    public bool IsHonest(in DamageContainer damage, CallInfo call) =>
        damage.DamageAmount is >= 0 and <= MostDamage
        && (string.IsNullOrEmpty(damage.DamageDealer) || SenderOf(call)?.PlayerId.ToString() == damage.DamageDealer);

    /// <returns>Where the blow came from, if a player dealt it.</returns>
    public Vector3? Show(in DamageContainer damage, CallInfo call)
    {
        if (string.IsNullOrEmpty(damage.DamageDealer) || SenderOf(call) is not { } dealer)
            return null;
        look?.Suffer(dealer.Transform.Position);
        if (dealer.IsMine)
            announcementsManager.ShowDamageAnnouncement(
                MathF.Round(damage.DamageAmount).ToString(CultureInfo.InvariantCulture), damageColour,
                cameraManager.WorldToScreenPoint(struck.Transform.Position + Vector3.UnitY * HeadHeight), damage.IsCritical);
        return dealer.Transform.Position;
    }

    private NetworkPlayer? SenderOf(CallInfo call) =>
        playersIdManager.GetPlayerInstance(GameEngine.Current.Rooms.Players.GetValueOrDefault(call.Sender));
}
