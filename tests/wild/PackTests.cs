using System.Numerics;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

/// <summary>Creatures among several players.</summary>
public sealed partial class PackTests
{
    [Fact]
    public void Three_punches_in_a_row_hit_a_boar_whichever_player_controls_it()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        StandAt(guest, Beside(host, 2));
        foreach (var (striker, owner) in new[] { (host, host), (host, guest), (guest, host), (guest, guest) })
        {
            var start = Friends.AvatarOf(striker)!.Transform.Position;
            var id = owner.In(() => owner.Bean<IMobManager>()
                .SpawnMobManually(MobType.Boar, Ground(owner, start + new Vector3(0, 0, 3)), Maths.Yaw(180)));
            friends.Room.Until(() => Find(striker, id) is not null, what: "The player sees the boar");
            for (var blow = 1; blow <= 3; blow++)
            {
                Friends.Press(striker, InputType.Attack);
                friends.Room.Until(
                    () => Find(striker, id)!.Hits == blow, 1.2, $"Blow {blow} of {(striker == host ? "the host" : "the guest")} hits");
                Friends.Press(striker, InputType.Attack, 0);
                friends.Room.Until(() => !striker.Bean<IPlayerManager>().IsInAttack(), 2, "The attack ends");
            }
            friends.Room.Until(
                () => Find(owner, id)!.Health == Find(striker, id)!.Health, 1, "The boar has the same health for both players");
            owner.In(() => owner.Bean<IMobManager>().UnspawnMob(id));
            friends.Room.Step(80);
        }
    }

    [Fact]
    public void A_hard_hit_of_a_guest_also_stops_the_attack_that_he_sees()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Wolf, Beside(host, 4), Maths.Yaw(-90)));
        friends.Room.Until(() => Find(guest, id) is { } seen && IsAttacking(seen), 10, "The guest sees the wolf attack");
        var wolf = Find(guest, id)!;
        guest.In(() => wolf.Hittable.Hit(new() { DamageAmount = 5, IsHardHit = true }));
        friends.Room.Until(() => !IsAttacking(wolf), 0.2);

        static bool IsAttacking(MobBase mob) => mob.SceneObject.Get<Animator>()!.CurrentState().Tag == "Attack";
    }

    [Fact]
    public void A_boar_that_is_shot_from_afar_attacks_the_archer_and_not_a_nearer_friend()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        StandAt(guest, Beside(host, 31));
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Boar, Beside(host, 13), Quaternion.Identity));
        friends.Room.Until(() => Find(guest, id) is not null, what: "The guest sees the boar");
        Shoot(guest, id);
        friends.Room.Until(
            () => Vector3.Distance(Find(guest, id)!.Transform.Position, Friends.AvatarOf(guest)!.Transform.Position) < 3, 10,
            "The boar attacks the guest");
    }

    [Fact]
    public void A_boar_between_two_archers_attacks_one_of_them()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        StandAt(guest, Beside(host, 26));
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Boar, Beside(host, 13), Quaternion.Identity));
        friends.Room.Until(() => Find(guest, id) is not null, what: "The guest sees the boar");
        var archers = new[] { host, guest };
        for (var shot = 0; !Array.Exists(archers, IsReached); shot++)
        {
            Assert.True(shot < 10, "The boar runs to and fro.");
            Shoot(archers[shot % 2], id);
            friends.Room.Step(30);
        }

        bool IsReached(TestGame archer) =>
            Vector3.Distance(Find(host, id)!.Transform.Position, Friends.AvatarOf(archer)!.Transform.Position) < 5;
    }

    [Fact]
    public void A_deer_that_is_shot_also_flees_from_the_friend_of_the_archer()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var place = Beside(host, 15);
        StandAt(guest, place + new Vector3(6, 0, 10));
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Deer, place, Quaternion.Identity));
        Shoot(host, id);
        friends.Room.Until(
            () => Vector3.Distance(Find(host, id)!.Transform.Position, Friends.AvatarOf(guest)!.Transform.Position) > 18, 8,
            "The deer is far away from the friend");
    }

    /// <param name="between">Who is between the player and the boar that he attacks.</param>
    [Theory]
    [InlineData("a friend")]
    [InlineData("a spirit")]
    [InlineData("the player's dog")]
    [InlineData("a dead boar")]
    public void Nobody_who_gives_way_to_a_player_stops_his_leaps_or_arrows(string between)
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        if (between == "a spirit")
        {
            guest.In(Friends.AvatarOf(guest)!.Die);
            friends.Room.Until(() => Friends.Seen(host, guest)!.IsSpirit(), what: "The friend is a spirit");
        }
        if (between == "the player's dog")
            host.In(() => host.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false));
        var (start, ahead) = host.In(() =>
            (Friends.AvatarOf(host)!.Transform.Position, Maths.Normal(Maths.Flat(host.Bean<ICameraManager>().GetGameCameraForward()))));
        foreach (var (weapon, distance, near) in new[] { (WeaponType.StoneAxe, 3.8f, 1.5f), (WeaponType.StickBow, 7, 5.5f) })
        {
            StandAt(host, start);
            host.In(() =>
            {
                var bag = host.Bean<IInventoryManager>();
                bag.AddToInventory(WeaponType.WoodenArrows, 1, default);
                bag.AddToInventory(weapon, 1, default);
                bag.EquipFromSlot(Enumerable.Range(0, bag.GetInventorySize()).First(slot => bag.GetSlotItem(slot)?.itemId == weapon));
            });
            var boar = Put(distance);
            if (between is "a friend" or "a spirit")
                StandAt(guest, start + ahead * near);
            friends.Room.Settle();
            if (between == "the player's dog")
                host.In(() => Hold(FindDog()).Transform.Position = Ground(host, start + ahead * near));
            if (between == "a dead boar")
                host.In(() => Put(near).Hittable.Hit(new() { DamageAmount = 1000 }));
            Friends.Press(host, InputType.Attack);
            friends.Room.Until(() => boar.Health < boar.MaxHealth, 2, $"{weapon} hits the boar");
            Friends.Press(host, InputType.Attack, 0);
            host.In(() => host.Bean<IMobManager>().UnspawnMob(boar.MobInstanceId));
            friends.Room.Until(() => !host.Bean<IPlayerManager>().IsInAttack(), 2, "The attack ends");
        }

        MobBase Put(float metres)
        {
            var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(
                MobType.Boar, Ground(host, start + ahead * metres), Maths.Look(-ahead)));
            return Hold(Find(host, id)!.SceneObject).Get<MobBase>()!;
        }

        SceneObject FindDog() => host.Engine.Scenes.Active.Roots.First(root => root.Get<PetController>() is not null);

        static SceneObject Hold(SceneObject animal)
        {
            (animal.Get<Animator>()!.Speed, animal.Get<Body>()!.IsKinematic) = (0, true);
            return animal;
        }
    }

    [Fact]
    public void A_boar_gives_way_to_a_friend_but_not_to_his_spirit()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var place = Beside(host, 8);
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Boar, place, Quaternion.Identity));
        var boar = Find(host, id)!;
        boar.SceneObject.Get<Animator>()!.Speed = 0;
        guest.In(Friends.AvatarOf(guest)!.Die);
        friends.Room.Until(() => Friends.Seen(host, guest)!.IsSpirit(), what: "The friend is a spirit");
        Assert.False(GivesWay(), "The spirit has pushed the boar.");
        guest.In(guest.Bean<IPlayerManager>().ResurrectLocalPlayer);
        friends.Room.Until(() => !Friends.Seen(host, guest)!.IsSpirit(), what: "The friend is alive");
        Assert.True(GivesWay(), "The boar stands inside the friend.");

        bool GivesWay()
        {
            StandAt(guest, place + new Vector3(0.1f, 0, 0));
            friends.Room.Step(50);
            return host.In(() => Maths.Flat(boar.Transform.Position - place).Length()) > 0.1f;
        }
    }

    [Fact]
    public void A_wolf_that_can_not_get_at_a_player_in_his_house_attacks_his_friend_outside()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var house = Friends.AvatarOf(host)!.Transform.Position;
        StandAt(guest, house - new Vector3(0, 0, 14));
        host.In(() =>
        {
            host.Bean<IBuildingManager>().SetFreeBuild(true);
            HouseDrawings.Hut.Raise(host.Bean<IBuildingManager>(), house, 0);
            host.Bean<IPlayerManager>().TeleportPlayer(house + 0.3f * Vector3.UnitY);
            host.Bean<IMobManager>().SpawnMobManually(MobType.Wolf, Ground(host, house - new Vector3(0, 0, 4)), Quaternion.Identity);
        });
        friends.Room.Until(() => Friends.AvatarOf(guest)!.PlayerHealth.GetHealth() < 95, 15, "The wolf attacks the friend");
    }

    [Fact]
    public void Only_the_player_who_is_hunted_from_behind_is_warned()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        StandAt(guest, Beside(host, 25));
        friends.Room.Step(20);
        var behind = guest.In(() => Friends.AvatarOf(guest)!.Transform.Position
            - 6.5f * Maths.Normal(Maths.Flat(guest.Bean<ICameraManager>().GetGameCameraForward())));
        host.In(() => host.Bean<IMobManager>().SpawnMobManually(
            MobType.Wolf, Ground(host, behind), Maths.Look(Maths.Flat(Friends.AvatarOf(guest)!.Transform.Position - behind))));
        friends.Room.Until(() => IsWarned(guest), 5, "The guest is warned of the wolf");
        Assert.False(IsWarned(host));

        static bool IsWarned(
            TestGame game) => game.In(() => game.Engine.Scenes.Open.Append(game.Engine.Scenes.Persistent).SelectMany(scene => scene.Roots)
            .SelectMany(root => root.AllBelow<TargetMarkObject>())
            .Any(mark => mark.SceneObject.Template?.Name == nameof(HudTemplates.EnemyMark)));
    }

    [Fact]
    public void A_fight_has_the_same_result_for_all_players_on_a_bad_connection()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        StandAt(guest, Beside(host, 3));
        var deaths = new List<(TestGame Game, Guid Mob)>();
        foreach (var game in new[] { host, guest })
            game.In(() => game.Bean<IMobManager>()
                .AddListener<MobEvent>(death => deaths.Add((game, death.MobInstanceId)), EventContextType.Scene));
        (friends.Room.Conditions.Delay, friends.Room.Conditions.Loss) = (1.6, 0.4);
        for (var fight = 0; fight < 6; fight++)
        {
            var owner = fight % 2 == 0 ? host : guest;
            var id = owner.In(() => owner.Bean<IMobManager>().SpawnMobManually(MobType.Deer, Beside(owner, 12), Quaternion.Identity));
            friends.Room.Until(() => Find(host, id) is not null && Find(guest, id) is not null, what: "Both players see the deer");
            for (var blow = 0; deaths.Count == 0; blow++)
            {
                var game = blow % 5 < 3 ? host : guest;
                game.In(() => Find(game, id)!.Hittable.Hit(new() { DamageAmount = 3, LootMultiplier = 1 }));
                friends.Room.Step(blow % 3 == 0 ? 60 : 8);
            }
            friends.Room.Until(() => deaths.Count == 2, 4, $"Both players know that the deer of fight {fight} is dead");
            Assert.Equal([(host, id), (guest, id)], deaths.OrderBy(death => death.Game == guest));
            deaths.Clear();
        }
        // Every deer leaves a single skin, not one for each player.
        friends.Room.Until(() => Skins(host) >= 6, 20, "The skins of all deer lie on the ground");
        Assert.Equal(6, Skins(host));
    }

    [Fact]
    public void A_deer_leaves_its_skin_even_if_a_tampered_game_has_asked_for_its_loot_before()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var id = host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Deer, Beside(host, 12), Quaternion.Identity));
        friends.Room.Until(() => Find(guest, id) is not null, what: "The guest sees the deer");
        guest.In(() => guest.Bean<ILootManager>().SendLootEvent("", default, Quaternion.Identity, 1, Find(guest, id)!.NetworkObject.Id));
        friends.Room.Settle();
        host.In(() => Find(host, id)!.Hittable.Hit(new() { DamageAmount = 1000, LootMultiplier = 1 }));
        friends.Room.Until(() => Skins(host) == 1, 2, "The deer's skin lies on the ground");
    }

    [Fact]
    public void An_ambush_ends_when_all_its_creatures_are_dead_or_all_players_have_fled()
    {
        using var friends = new Friends(1);
        var game = friends[0];
        var (ambushes, mobs) = (game.Bean<IEventMobManager>(), game.Bean<IMobManager>());
        var ends = new List<EventMobEventParameters>();
        game.In(() => ambushes.AddListener<EventMobEvent>(ends.Add, EventContextType.Scene));
        int Start(float away) =>
            game.In(() => ambushes.StartEventMasterOnly(MobEventName.MainQuestImp, Beside(game, away), Quaternion.Identity));

        var won = Start(30);
        Assert.Equal(won, Start(30));
        var imps = game.In(() => mobs.GetNearMobs(60)).Where(mob => mob.MobInstanceId != Guid.Empty).ToList();
        Assert.Equal(5, imps.Count);
        foreach (var imp in imps)
            game.In(() =>
                imp.Hittable.Hit(new() { DamageAmount = imp.MaxHealth, DamageDealer = Friends.AvatarOf(game)!.PlayerId.ToString() }));
        Assert.Equal(new EventMobEventParameters(won, EventResult.Success), Assert.Single(ends));

        var left = Start(-30);
        StandAt(game, Friends.AvatarOf(game)!.Transform.Position + new Vector3(80, 0, 0));
        friends.Room.Until(() => ends.Count == 2, 10, "The ambush ends when the player has fled");
        Assert.Equal(new(left, EventResult.Cancel), ends[1]);
    }

    [Fact]
    public void Poison_does_not_affect_a_dead_player()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        guest.In(Friends.AvatarOf(guest)!.Die);
        StandAt(guest, Beside(host, 0.2f));
        host.In(() => host.Bean<IMobManager>().SpawnMobManually(MobType.Baga, Beside(host, 4), Quaternion.Identity));
        friends.Room.Until(() => IsPoisoned(host), 60, "The host is poisoned");
        friends.Room.Settle();
        Assert.False(IsPoisoned(guest));

        static bool IsPoisoned(TestGame game) => game.In(() =>
        {
            Friends.AvatarOf(game)!.ApplyHealing(100);
            return game.Bean<IEffectsManager>().IsEffectActive(EffectType.BagaPoison);
        });
    }

    private static void Shoot(TestGame archer, Guid id) => archer.In(() => Find(archer, id)!.Hittable.Hit(
        new() { DamageAmount = 1, DamageDealer = Friends.AvatarOf(archer)!.PlayerId.ToString() }));

    private static MobBase? Find(TestGame game, Guid id) =>
        game.In(() => game.Bean<IMobManager>().GetNearMobs(1000).Find(mob => mob.MobInstanceId == id));

    private static int Skins(TestGame game) => game.In(() => game.Bean<IWorldInventoryManager>().GetLootsWithin(float.MaxValue))
        .Where(loot => loot.itemName == ResourceType.DeerSkin).Sum(loot => loot.count);

    private static Vector3 Beside(TestGame game, float metres) =>
        Ground(game, Friends.AvatarOf(game)!.Transform.Position + new Vector3(metres, 0, 0));

    private static Vector3 Ground(TestGame game, Vector3 place) =>
        game.In(() => game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : place);

    private static void StandAt(TestGame game, Vector3 place) =>
        game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(Ground(game, place)));
}
