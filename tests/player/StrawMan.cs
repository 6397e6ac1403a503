using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Tests.Player;

/// <summary>A target that takes blows and remembers them.</summary>
internal sealed class StrawMan : Component, IDead, IRPCDamageReceiver
{
    private const string Name = "Straw man";

    public List<DamageContainer> Hits { get; } = [];

    public static StrawMan PutBefore(NetworkPlayer player, float distance)
    {
        var engine = player.Engine;
        if (!engine.Templates.TryFind(Name, out _))
            engine.Templates.Add(Name, t => t
                .With<NetworkObject>().With<StrawMan>().With<Hittable>()
                .With<CapsuleCollider>(capsule => (capsule.Radius, capsule.Height, capsule.Offset) = (0.3f, 1.8f, new(0, 0.9f, 0))));
        var place = player.Transform.Position + player.Transform.Forward * distance;
        return engine.Rooms.Spawn(Name, place, Quaternion.Identity).Get<StrawMan>()!;
    }

    public bool IsDead() => false;

    [RemoteCall(SentBy.Anyone)]
    public void RPCApplyDamage(DamageContainer damage) => Hits.Add(damage);
}
