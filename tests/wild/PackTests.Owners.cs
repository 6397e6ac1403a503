using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Tests.Play;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

public sealed partial class PackTests
{
    [Fact]
    public void A_new_guest_sees_a_wolfs_wounds_and_the_wolf_outlives_its_owner()
    {
        using var friends = new Friends(1);
        var host = friends[0];
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Wolf, Beside(host, 25), Quaternion.Identity));
        host.In(() => Find(host, id)!.Hittable.Hit(new() { DamageAmount = 70 }));
        var strong = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Volkolak, Beside(host, -25), Quaternion.Identity));
        friends.Room.Step(20);

        var guest = friends.Join();
        // A guest is moved to his host in his first moments.
        friends.Room.Step(80);
        friends.Room.Until(() => Find(guest, id) is { Health: 30 }, what: "The guest sees the wolf's wounds");
        Assert.Equal(1, Find(guest, strong)!.GetHealthPercent());
        Assert.False(Find(guest, id)!.IsMine);
        var heard = 0;
        foreach (var game in new[] { host, guest })
            game.In(() => game.Bean<IMobManager>()
                .AddListener<MobEvent>(death => heard += death.MobInstanceId == id ? 1 : 0, EventContextType.Scene));

        // The host walks away from the wolf, and the guest stays near it.
        StandAt(guest, Find(guest, id)!.Transform.Position + new Vector3(0, 0, 20));
        StandAt(host, Find(host, id)!.Transform.Position + new Vector3(80, 0, 0));
        friends.Room.Until(() => Find(guest, id) is { IsMine: true }, what: "The guest's game controls the wolf");
        friends.Room.Settle();
        Assert.False(Find(host, id)!.IsMine);
        Assert.Equal(30, Find(guest, id)!.Health);

        host.In(() => Find(host, id)!.Hittable.Hit(new() { DamageAmount = 30 }));
        friends.Room.Until(() => heard == 2, what: "Each player hears once that the wolf is dead");
        friends.Room.Until(() => Find(host, id) is null && Find(guest, id) is null, what: "The wolf's body disappears");
    }

    /// <summary>If a blow and the news of the new owner cross, both players may believe that they own the deer, or neither.</summary>
    [Fact]
    public void A_deer_that_dies_while_it_gets_another_owner_leaves_one_skin()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        StandAt(guest, Beside(host, 3));
        friends.Room.Conditions.Delay = 0.4;
        var deer = 0;
        foreach (var striker in new[] { host, guest })
            foreach (var isStruckFirst in new[] { true, false })
            {
                var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Deer, Beside(host, 12), Quaternion.Identity));
                friends.Room.Until(() => Find(guest, id) is not null, what: "Both players see the deer");
                Action strike = () => striker.In(() => Find(striker, id)!.Hittable.Hit(new() { DamageAmount = 1000, LootMultiplier = 1 }));
                Action give = () => host.In(
                    () => Find(host, id)!.NetworkObject.TransferOwnership(Friends.Seen(host, guest)!.NetworkObject.Controller!));
                foreach (var act in isStruckFirst ? [strike, give] : new[] { give, strike })
                {
                    act();
                    friends.Room.Step(4);
                }
                friends.Room.Step(100);
                Assert.Equal(++deer, Skins(host));
            }
    }

    /// <param name="frames">Number of frames between the death and the loss of the connection.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(10)]
    public void A_deer_leaves_one_skin_if_the_player_who_controls_it_loses_the_connection_as_it_dies(int frames)
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var id = guest.In(() => guest.Bean<IMobManager>().SpawnMobManually(MobType.Deer, Beside(host, 12), Quaternion.Identity));
        friends.Room.Until(() => Find(host, id) is not null, what: "The host sees the deer");
        host.In(() => Find(host, id)!.Hittable.Hit(new() { DamageAmount = 1000, LootMultiplier = 1 }));
        friends.Room.Step(frames);
        friends.Room.Lose(guest);
        friends.Room.Until(() => Find(host, id) is null, what: "The deer disappears with the guest");
        friends.Room.Settle();
        Assert.Equal(1, Skins(host));
    }

    [Fact]
    public void A_player_who_loses_the_connection_takes_his_wolf_along_and_frees_its_home()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var home = guest.In(() => guest.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
            .Where(spawner => spawner.MobType == MobType.Wolf).MinBy(spawner => spawner.Transform.Position.Length())!);
        var (place, hash) = (home.Transform.Position, home.GetSpawnerHash());
        MobBase? WolfOf(TestGame game) => game.In(() => game.Bean<IMobManager>().GetNearMobs(60).Find(mob => mob.GetSpawnerHash() == hash));
        StandAt(guest, place + new Vector3(5, 0, 0));
        friends.Room.Until(() => WolfOf(guest) is { IsMine: true }, what: "The wolf has come out of its home");
        StandAt(host, place + new Vector3(0, 0, 40));
        friends.Room.Until(() => WolfOf(host) is not null, what: "The host sees the wolf");

        friends.Room.Lose(guest);
        friends.Room.Until(() => WolfOf(host) is null, what: "The wolf disappears with the guest who controlled it");
        StandAt(host, place + new Vector3(12, 0, 0));
        friends.Room.Until(() => WolfOf(host) is { IsMine: true }, what: "A new wolf comes out of the home");
    }

    [Fact]
    public void A_player_who_leaves_during_a_fight_hands_his_wolf_to_his_friend()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var id = guest.In(() => guest.Bean<IMobManager>().SpawnMobManually(MobType.Wolf, Beside(host, 15), Quaternion.Identity));
        friends.Room.Until(() => Find(host, id) is not null, what: "The host sees the wolf");
        guest.In(() => Find(guest, id)!.Hittable.Hit(new() { DamageAmount = 70 }));
        var floor = Beside(host, -8) + Vector3.UnitY;
        host.In(() =>
        {
            host.Bean<IBuildingManager>().SetFreeBuild(true);
            host.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenFloor, floor, Quaternion.Identity, grounded: true, moved: false, null);
        });
        friends.Room.Settle();
        var prey = guest.In(() => guest.Bean<IMobManager>().SpawnMobManually(MobType.Deer, floor, Quaternion.Identity));
        friends.Room.Settle();
        guest.In(Find(guest, prey)!.Kill);
        friends.Room.Step(100);
        Assert.Equal(floor.Y, Find(host, prey)!.Transform.Position.Y, 0.2f);
        guest.In(() => guest.Global<IGameStartManager>().ExitGame());
        friends.Room.Until(() => Find(host, id) is { IsMine: true }, what: "The host's game controls the wolf");
        friends.Room.Step(50);
        Assert.Equal(30, Find(host, id)!.Health);
        // What the guest has hunted stays on the floor.
        Assert.Equal(floor.Y, Find(host, prey)!.Transform.Position.Y, 0.2f);
    }
}
