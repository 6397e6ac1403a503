using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class SpiritTests
{
    [Fact]
    public void The_living_notice_neither_steps_nor_blows_nor_arrows_of_a_spirit()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var (seen, own) = (Friends.Seen(host, guest)!, Friends.AvatarOf(guest)!);
        guest.In(() => guest.Bean<IInventoryManager>().AddToInventory(WeaponType.WoodenArrows, 9, default));
        foreach (var weapon in new[] { WeaponType.StoneAxe, WeaponType.StickBow })
        {
            Equip(guest, weapon);
            Assert.Equal((true, true), Attack());
            guest.In(own.GoToNav);
            Assert.Equal((false, false), Attack());
            guest.In(() => own.SetSleepingState(false, false, default, default));
        }

        // Returns whether the host sees the trail of a blow or an arrow, and whether he could hear the guest.
        (bool, bool) Attack()
        {
            friends.Room.Step(60);
            Friends.Press(guest, InputType.Attack);
            var isSeen = false;
            for (var frame = 0; frame < 60; frame++)
            {
                friends.Room.Step();
                isSeen |= seen.SceneObject.AllBelow<SwingTrail>().Any()
                    || host.Engine.Scenes.Active.Roots.Any(root => root.Name == "FlyingArrow(Clone)");
            }
            Friends.Press(guest, InputType.Attack, 0);
            return (isSeen, seen.SceneObject.Get<AudioSource>()!.IsActive);
        }
    }

    [Fact]
    public void A_friend_who_wakes_from_a_dream_holds_his_bow_as_before()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var own = Friends.AvatarOf(guest)!;
        Equip(guest, WeaponType.StickBow);
        friends.Room.Step(60);
        guest.In(own.GoToNav);
        friends.Room.Step(60);
        guest.In(() => own.SetSleepingState(false, false, default, default));
        friends.Room.Step(60);
        Assert.Equal(WeaponClips.Bow, Friends.Seen(host, guest)!.Animator.Clips);
    }

    /// <summary>Veles gives dreamers something for the road, far away from their beds.</summary>
    [Fact]
    public void A_gift_that_does_not_fit_into_the_bag_of_a_dreamer_lies_beside_his_bed()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, bag) = (player.Game, player.Bag);
        game.In(() => bag.AddToInventory(ResourceType.Stick, bag.HowMuchCanAddToInventory(ResourceType.Stick), default));
        game.In(player.Avatar!.GoToNav);
        player.Shorten(StoryStates.Veles);
        game.In(() => bag.AddToInventoryOrDropAsLoot(game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(ConsumableType.HealingInfusion)!, 1));
        game.In(() => player.Avatar!.SetSleepingState(false, false, default, default));
        player.Until(() => player.Words().Contains("Take Healing infusion"), "The player can take the gift", 3);
    }

    private static void Equip(TestGame game, string weapon) => game.In(() =>
    {
        var info = game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(weapon)!;
        game.Bean<IInventoryManager>().AddToInventory(info, 1, default);
        game.Bean<IInventoryManager>().EquipItem(info);
    });
}
