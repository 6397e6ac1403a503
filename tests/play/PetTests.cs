using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class PetTests
{
    [Fact]
    public void A_dog_follows_its_owner_and_lets_itself_be_stroked_and_fed_by_a_friend()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null && Friends.Seen(guest, host) is not null);
        host.In(() => host.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: true));
        var dog = PetOf(host)!;
        friends.Room.Until(() => PetOf(guest) is not null, 1, "The dog as the friend sees it");
        var copy = PetOf(guest)!;

        Friends.Press(host, InputType.VerticalMove);
        friends.Room.Step(200);
        Friends.Press(host, InputType.VerticalMove, 0);
        friends.Room.Until(() => dog.State == PetState.Idle, 6, "The rest");
        Assert.InRange(Vector3.Distance(Place(host, dog), Place(host, Friends.AvatarOf(host)!)), 0.5f, 4);
        friends.Room.Settle();
        Assert.True(Vector3.Distance(Place(host, dog), Place(guest, copy)) < 0.3f);

        var me = Friends.AvatarOf(guest)!;
        guest.In(() =>
        {
            guest.Bean<IPlayerManager>().TeleportPlayer(copy.Transform.Position + new Vector3(1, 0.3f, 0));
            guest.Bean<IInventoryManager>().AddToInventory(ConsumableType.FriedFish, 2, default);
        });
        friends.Room.Settle();
        guest.In(copy.Pet);
        friends.Room.Until(() => dog.State == PetState.Pet && guest.In(() => me.PetCloseInteractActive), 4, "The stroking");
        friends.Room.Until(() => !dog.IsPetting && !copy.IsPetting && !guest.In(() => me.PetCloseInteractActive), 8, "The end of it");

        guest.In(copy.Feed);
        friends.Room.Until(() => dog.State == PetState.Eating, 4, "The meal");
        Assert.Equal(1, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(ConsumableType.FriedFish)));
        Friends.Press(guest, InputType.VerticalMove);
        friends.Room.Until(() => !dog.IsPetting, 2, "The friend goes on");
        Friends.Press(guest, InputType.VerticalMove, 0);

        host.In(Friends.AvatarOf(host)!.Die);
        friends.Room.Until(() => dog.State == PetState.Crying, 2, "The mourning");
        guest.In(copy.Dismiss);
        friends.Room.Settle();
        Assert.True(dog.IsAlive(), "Nobody sends another's dog away.");
        host.In(dog.Dismiss);
        friends.Room.Until(() => !copy.IsAlive(), 1, "The farewell");
    }

    private static PetController? PetOf(TestGame game) =>
        game.In(() => game.Engine.Scenes.Active.Roots.Select(root => root.Get<PetController>()).FirstOrDefault(pet => pet is not null));

    private static Vector3 Place(TestGame game, Component thing) => game.In(() => thing.Transform.Position);
}
