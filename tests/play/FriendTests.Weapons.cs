using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class FriendTests
{
    /// <summary>Whether a shield blocks a blow is a matter of chance, which only the game of the player himself knows.</summary>
    [Fact]
    public void A_friend_flinches_only_from_blows_that_he_has_not_blocked()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var (seen, own) = (Friends.Seen(host, guest)!, Friends.AvatarOf(guest)!);
        foreach (var modifier in new[] { "BlockAmount", "BlockChance", "BlockSector", "StaminaThreshold" })
            guest.In(() => guest.Bean<IPlayerStatsManager>().AddStatModifier($"Block/ShieldWood{modifier}"));
        var flinch = seen.Animator.Graph!.Layers.Index().First(layer => layer.Item.Name == "Hit").Index;
        for (var blow = 0; blow < 8; blow++)
        {
            var (isBlocked, flinches) = (false, false);
            friends.Room.Step(60);
            var dealer = seen.Transform.Position + seen.Transform.Forward;
            host.In(() => seen.ApplyDamage(new() { DamageAmount = 5, DamageDealerPosition = dealer }));
            for (var frame = 0; frame < 30; frame++)
            {
                var before = seen.Animator.GetLayerWeight(flinch);
                friends.Room.Step();
                var now = seen.Animator.GetLayerWeight(flinch);
                isBlocked |= own.Animator.GetBool("Block");
                flinches |= now > 0.1f;
                Assert.True(MathF.Abs(now - before) < 0.4f, $"The friend's trunk jerks from {before} to {now}.");
            }
            Assert.NotEqual(isBlocked, flinches);
        }
    }

    [Fact]
    public void A_friend_sees_an_archers_arrows_but_none_if_he_has_run_out()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        Equip(guest, WeaponType.StickBow);
        foreach (var arrows in new[] { 0, 1 })
        {
            if (arrows > 0)
                guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(WeaponType.WoodenArrows, arrows, default));
            friends.Room.Step(60);
            // The archer looks up.
            guest.Engine.Module<InputDevices>().Script.MoveBy(new(0, 40));
            friends.Room.Step(10);
            Friends.Press(guest, InputType.Attack);
            var ways = new Dictionary<TestGame, Vector3>();
            for (var frame = 0; frame < 100; frame++)
            {
                friends.Room.Step();
                foreach (var game in new[] { host, guest })
                    if (game.Engine.Scenes.Active.Roots.FirstOrDefault(root => root.Name == "FlyingArrow(Clone)") is { } arrow)
                        ways[game] = arrow.Transform.Forward;
            }
            Friends.Press(guest, InputType.Attack, 0);
            Assert.Equal(arrows * 2, ways.Count);
            Assert.True(arrows == 0 || ways[guest].Y > 0.1f && Vector3.Distance(ways[guest], ways[host]) < 0.01f);
        }
    }

    [Fact]
    public void A_friend_sees_a_weapon_raised_until_its_owner_lowers_it()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var (seen, own) = (Friends.Seen(host, guest)!, Friends.AvatarOf(guest)!);
        Equip(guest);
        friends.Room.Step(60);
        Friends.Press(guest, InputType.Attack);
        friends.Room.Until(() => IsRaised(own) && IsRaised(seen), 1);
        friends.Room.Until(() => !IsRaised(own), 3);
        Assert.True(IsRaised(seen));
        friends.Room.Until(() => !IsRaised(seen), 0.3);

        static bool IsRaised(NetworkPlayer player) => player.Animator.GetLayerWeight(1) > 0.5f;
    }

    [Fact]
    public void A_blow_right_after_changes_of_weapons_is_not_cut_off_on_a_slow_connection()
    {
        using var friends = new Friends(1);
        var host = friends[0];
        Equip(host);
        friends.Room.Step(60);
        friends.Room.Conditions.Delay = 0.2;
        foreach (var tab in new[] { 1, 0 })
        {
            host.In(() => host.Bean<IInventoryManager>().TakeWeapon(tab));
            friends.Room.Step(2);
        }
        Friends.Press(host, InputType.Attack);
        friends.Room.Step(20);
        Assert.True(host.Bean<IPlayerManager>().IsInAttack());
    }

    [Fact]
    public void An_axe_taken_from_a_dead_friend_is_visible_in_the_next_hand()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null);
        Equip(guest);
        friends.Room.Settle();
        Kill(guest);
        friends.Room.Until(() => Friends.Seen(host, guest)!.IsSpirit(), 5, "The host sees the guest as a spirit");
        guest.In(() => guest.Bean<IInventoryManager>().UnequipItem(EquipmentSlot.RightHand));
        friends.Room.Settle();
        Equip(host);
        friends.Room.Settle();
        var held = host.In(() => Friends.AvatarOf(host)!.PlayerClothes.RightHand!.AllBelow<MeshRenderer>().ToList());
        Assert.NotEmpty(held);
        Assert.All(held, part => Assert.Equal((true, false), (part.Enabled, part.DissolvesAtEye)));
    }

    [Fact]
    public void A_friend_who_joins_while_a_player_chops_sees_the_axe_in_his_hand()
    {
        using var friends = new Friends(1);
        var host = friends[0];
        Equip(host);
        host.In(() =>
        {
            var axe = host.Bean<IDatabaseManager>().GetInfo<ToolItemInfo>(WeaponType.StoneAxe);
            Friends.AvatarOf(host)!.BeginCollectState(default, axe, 500, () => { }, null, null);
        });
        var seen = Friends.Seen(friends.Join(), host)!;
        friends.Room.Step(20);
        Assert.Equal("Collect", seen.Animator.CurrentState().Tag);
        Assert.Equal(seen.Animator.Skeleton.Place(Bones.ItemR), seen.PlayerClothes.RightHand!.Transform.LocalPosition);
    }

    [Fact]
    public void A_player_who_gets_an_item_while_he_chops_or_waves_goes_on_with_it_and_his_friend_sees_that()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var (own, seen) = (Friends.AvatarOf(guest)!, Friends.Seen(host, guest)!);
        Equip(guest);
        friends.Room.Step(60);
        friends.Room.Conditions.Delay = 0.1;
        var axe = guest.Bean<IDatabaseManager>().GetInfo<ToolItemInfo>(WeaponType.StoneAxe);
        GoesOn(() => own.BeginCollectState(own.Transform.Position + own.Transform.Forward, axe, 1, () => { }, null, null), ToolClips.Axe);
        GoesOn(() => own.Emote(SocialAnimType.Hi), EmoteClips.Hi);

        void GoesOn(Action begin, ClipSet clips)
        {
            guest.In(begin);
            friends.Room.Step(15);
            guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(ResourceType.Stone, 1, default));
            friends.Room.Step(15);
            Assert.Equal((clips, clips), (own.Animator.Clips, seen.Animator.Clips));
            friends.Room.Until(() => own.Animator.Clips == WeaponClips.Axe && seen.Animator.Clips == WeaponClips.Axe, 5,
                "Both see the player hold his axe as before");
        }
    }

    [Fact]
    public void A_weapon_equipped_by_a_hidden_friend_is_visible_when_he_reappears()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null);
        host.In(() => Friends.Seen(host, guest)!.ClothesVisible(false));
        Equip(guest);
        friends.Room.Settle();
        host.In(() => Friends.Seen(host, guest)!.ClothesVisible(true));
        var held = host.In(() => Friends.Seen(host, guest)!.PlayerClothes.RightHand!.AllBelow<MeshRenderer>(inactiveToo: true).ToList());
        Assert.NotEmpty(held);
        Assert.All(held, part => Assert.Equal((true, true), (part.Enabled, part.DissolvesAtEye)));
    }

    private static void Equip(TestGame game, string weapon = WeaponType.StoneAxe) => game.In(() =>
    {
        var info = game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!;
        game.Bean<IInventoryManager>().AddToInventory(info, 1, default);
        game.Bean<IInventoryManager>().EquipItem(info);
    });
}
