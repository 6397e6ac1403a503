using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A guest's game makes calls and objects that no fair game would, each of which would hurt another player.</summary>
public sealed class TamperedGuestTests : IDisposable
{
    private readonly Friends friends = new(2);

    private TestGame Host => friends[0];

    private TestGame Guest => friends[1];

    public void Dispose() => friends.Dispose();

    [Fact]
    public void A_guest_cannot_wound_others()
    {
        var me = Friends.AvatarOf(Host)!;

        Guest.In(() =>
        {
            var seen = Friends.Seen(Guest, Host)!;
            seen.NetworkObject.Call("RPCApplyDamage", Receivers.All, new DamageContainer { DamageAmount = 1e6f });
            seen.NetworkObject.Call("RPCApplyEffect", Receivers.All, EffectType.Poison);
        });
        friends.Room.Step(50);

        Assert.False(me.IsDead() || me.IsSpirit());
        Assert.False(Host.In(() => Host.Bean<IEffectsManager>().IsEffectActive(EffectType.Poison)));
    }
}
