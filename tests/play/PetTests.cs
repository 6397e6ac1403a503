using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class PetTests
{
    [Fact]
    public void A_dog_follows_its_owner_and_a_friend_can_stroke_and_feed_it()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null && Friends.Seen(guest, host) is not null);
        host.In(() => host.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: true));
        var dog = PetOf(host)!;
        friends.Room.Until(() => PetOf(guest) is not null, 1, "The friend sees the dog");
        var copy = PetOf(guest)!;

        Friends.Press(host, InputType.VerticalMove);
        friends.Room.Step(200);
        Friends.Press(host, InputType.VerticalMove, 0);
        friends.Room.Until(() => dog.State == PetState.Idle, 6, "The dog rests beside its owner");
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
        friends.Room.Until(() => dog.State == PetState.Pet && guest.In(() => me.PetCloseInteractActive), 4, "The friend strokes the dog");
        friends.Room.Until(() => !dog.IsPetting && !copy.IsPetting && !guest.In(() => me.PetCloseInteractActive), 8,
            "The stroking ends for both players");

        guest.In(copy.Feed);
        friends.Room.Until(() => dog.State == PetState.Eating, 4, "The dog eats");
        Assert.Equal(1, guest.In(() => guest.Bean<IInventoryManager>().GetItemInventoryCount(ConsumableType.FriedFish)));
        Friends.Press(guest, InputType.VerticalMove);
        friends.Room.Until(() => !dog.IsPetting, 2, "The dog stops eating when the friend goes away");
        Friends.Press(guest, InputType.VerticalMove, 0);

        host.In(Friends.AvatarOf(host)!.Die);
        friends.Room.Until(() => dog.State == PetState.Crying, 2, "The dog mourns its dead owner");
        guest.In(copy.Dismiss);
        friends.Room.Settle();
        Assert.True(dog.IsAlive(), "A friend has sent away a dog that is not his.");
        host.In(dog.Dismiss);
        friends.Room.Until(() => !copy.IsAlive(), 1, "The dog is gone for the friend too");
    }

    [Fact]
    public void A_dog_gets_round_a_friend_who_stands_between_it_and_its_owner()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var start = Place(host, Friends.AvatarOf(host)!);
        host.In(() => host.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false));
        var dog = PetOf(host)!;
        friends.Room.Step(50);
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(start + new Vector3(0, 0, 2.6f)));
        host.In(() => dog.Transform.Position = start + new Vector3(0, 0, 6));
        friends.Room.Until(() => dog.State == PetState.Run, 1, "The dog runs to its owner");
        friends.Room.Until(() => dog.State == PetState.Idle, 4, "The dog rests beside its owner");
        Assert.InRange(Vector3.Distance(Place(host, dog), start), 0.5f, 2);
    }

    /// <summary>The house is turned by some degrees. The pet starts beside it, or right at the wall behind which its owner stands.</summary>
    [Theory]
    [InlineData(PetType.Dog1, 0, 3, 4)]
    [InlineData(PetType.Cat1, 0, 3, 4)]
    [InlineData(PetType.Cat1, 60, -1.5f, 1.2f)]
    public void A_pet_finds_the_doorway_of_its_owners_house_and_climbs_its_floor(string kind, float yaw, float x, float z)
    {
        using var player = new BuilderPlayer();
        var (pet, floor) = MoveIn(player, kind, yaw);
        player.Game.In(() => pet.Transform.Position = player.GroundAt(floor + Vector3.Transform(new(x, 0, z), Maths.Yaw(yaw))));
        player.Until(() => pet.State == PetState.Idle && Vector3.Distance(pet.Transform.Position, player.Position) < 2
            && MathF.Abs(Vector3.Transform(pet.Transform.Position - floor, Maths.Yaw(-yaw)).X) < 1, "The pet is with its owner", seconds: 12);
        Assert.True(Vector3.Distance(pet.Transform.Position, player.Position) > 0.9f, "The pet has run into its owner.");
    }

    /// <summary>Where the pet is when its owner stands upstairs, and where he stands, relative to the first floor of the house.</summary>
    [Theory]
    [InlineData(PetType.Dog1, 3.6f, 0.2f, 2.6f, 2.4f)]
    [InlineData(PetType.Cat1, 5, 2.6f, 2.6f, 2.4f)]
    [InlineData(PetType.Cat1, 1, 2.1f, 4.4f, 0.9f)]
    public void A_pet_comes_up_the_stairs_to_its_owner(string kind, float x, float z, float ownerX, float ownerZ)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var floor = player.Position + new Vector3(0, 0.3f, 4);
        player.Settle(new(-8, 0, 0), floor, HouseDrawings.TwoStoreys);
        player.Game.In(() =>
        {
            player.Game.Bean<IPlayerManager>().TeleportPlayer(floor + new Vector3(ownerX, 2.5f, ownerZ));
            player.Game.Bean<IPetsManager>().SpawnPet(kind, saveState: false);
        });
        player.Step(10);
        var pet = PetOf(player.Game)!;
        player.Game.In(() => pet.Transform.Position = floor + new Vector3(x, 0, z));
        player.Until(() => pet.State == PetState.Idle && Vector3.Distance(pet.Transform.Position, player.Position) < 2,
            "The pet is with its owner", seconds: 10);
    }

    /// <summary>Its owner has stopped on the stairs. The dog looks at him, with its back on the edge of the upper floor.</summary>
    [Fact]
    public void A_dog_that_leaps_into_the_stairwell_does_not_hang_on_its_edge()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var floor = player.Position + new Vector3(0, 0.3f, 4);
        player.Settle(new(-8, 0, 0), floor, HouseDrawings.TwoStoreys);
        player.Game.In(() =>
        {
            player.Game.Bean<IPlayerManager>().TeleportPlayer(floor + new Vector3(4.8f, 1.4f, 2.4f));
            player.Game.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false);
        });
        player.Step(100);
        var dog = PetOf(player.Game)!;
        player.Game.In(() => dog.Transform.SetPose(floor + new Vector3(5.6f, 2.05f, 2.5f), Maths.Yaw(-100)));
        player.Until(() => dog.Transform.Position.Y < floor.Y + 1, "The dog is on the stairs", seconds: 2);
    }

    [Fact]
    public void A_dog_does_not_leave_its_owners_house_for_a_fire_behind_the_wall()
    {
        using var player = new BuilderPlayer();
        var (dog, floor) = MoveIn(player, PetType.Dog1);
        player.Game.In(() =>
        {
            dog.Transform.Position = floor + new Vector3(0, 0.1f, 1);
            player.Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.Bonfire, player.GroundAt(floor + new Vector3(4, 0, 2.4f)), Quaternion.Identity, true, false, null);
        });
        for (var i = 0; i < 700; i++)
        {
            player.Step(1);
            Assert.True(Vector3.Distance(dog.Transform.Position, player.Position) < 2, "The dog has left its owner.");
        }
        Assert.Equal(PetState.Idle, dog.State);
    }

    [Fact]
    public void A_player_stops_stroking_a_friends_cat_when_he_strikes_chops_or_dies_and_when_it_leaves()
    {
        using var friends = new Friends(2);
        var (owner, friend) = (friends[0], friends[1]);
        owner.In(() => owner.Bean<IPetsManager>().SpawnPet(PetType.Cat1, saveState: false));
        friends.Room.Until(() => PetOf(friend) is not null, 2, "The friend sees the cat");
        var (copy, me) = (PetOf(friend)!, Friends.AvatarOf(friend)!);
        friend.In(() => friend.Bean<IPlayerManager>().TeleportPlayer(copy.Transform.Position + new Vector3(1, 0.3f, 0)));
        friends.Room.Settle();
        var axe = friend.Bean<IDatabaseManager>().GetInfo<ToolItemInfo>(WeaponType.StoneAxe);
        Stroke();
        Friends.Press(friend, InputType.Attack);
        Stops("to strike");
        Stroke();
        friend.In(() => me.BeginCollectState(me.Transform.Position + Vector3.UnitX, axe, 3, () => { }, null, null));
        Stops("to chop");
        Stroke();
        // Both players have called the cat at the same moment.
        owner.In(PetOf(owner)!.Pet);
        Stops("when the cat goes to its owner");
        Stroke();
        friend.In(me.Die);
        Stops("when he dies");
        friend.In(friend.Bean<IPlayerManager>().ResurrectLocalPlayer);
        Stroke();
        owner.In(() => owner.Bean<IPetsManager>().DismissPet(saveState: false));
        friends.Room.Until(() => !copy.IsAlive(), 1, "The cat is gone for the friend too");
        Assert.False(friend.In(() => me.PetCloseInteractActive));

        void Stroke()
        {
            friends.Room.Until(() => !copy.IsPetting, 8, "Nobody strokes the cat");
            friend.In(copy.Pet);
            friends.Room.Until(() => friend.In(() => me.PetCloseInteractActive), 4, "The friend strokes the cat");
        }

        void Stops(string why) => friends.Room.Until(() => !friend.In(() => me.PetCloseInteractActive), 1, $"The friend stops {why}");
    }

    [Fact]
    public void A_cat_on_which_its_owner_puts_a_table_is_not_lost_under_the_floor()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, floor) = (player.Game, player.GroundAt(player.Position + new Vector3(0, 0, 2.2f)) + Vector3.UnitY * FloorPlan.Step);
        var buildings = player.Settle(new(9, 0, 0), floor, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        game.In(() => game.Bean<IPetsManager>().SpawnPet(PetType.Cat1, saveState: false));
        var cat = PetOf(game)!;
        game.Step(20);
        game.In(() =>
        {
            cat.Transform.Position = floor;
            buildings.BuildOnWorldPoint(BuildingType.WoodenTable, floor, Quaternion.Identity, grounded: false, moved: false, null);
        });
        game.Step(50);
        Assert.InRange(cat.Transform.Position.Y - player.GroundAt(cat.Transform.Position).Y, -0.1f, 0.5f);
    }

    [Fact]
    public void A_cat_that_runs_into_a_steep_slope_for_a_moment_does_not_jump_to_its_owner()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IPetsManager>().SpawnPet(PetType.Cat1, saveState: false));
        player.Step(20);
        var (cat, place) = (PetOf(player.Game)!, player.GroundAt(player.Position + new Vector3(0, 0, 5)));
        player.Game.In(() => cat.Transform.Position = place - Vector3.UnitY * 0.15f);
        player.Step(5);
        Assert.InRange(Vector3.Distance(cat.Transform.Position, place), 0, 1);
    }

    [Fact]
    public void A_cat_keeps_its_head_above_water()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.In(() => game.Bean<IPetsManager>().SpawnPet(PetType.Cat1, saveState: false));
        var cat = PetOf(game)!;
        // In the middle of Vizuv's pond, the cat can stand. Farther out it swims, at last just above the ground.
        foreach (var away in new[] { 0, 36, 45.5f })
        {
            var place = new Vector3(VizuvPond.Centre.X + away, LandShape.WaterLevel, VizuvPond.Centre.Y);
            game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(place + Vector3.UnitZ * 1.2f));
            // On land, the cat would lie down by now.
            game.Step(700);
            game.In(() => cat.Transform.Position = place with { Y = cat.Transform.Position.Y });
            game.Step(60);
            var head = game.In(() => cat.Transform.ToWorld(cat.SceneObject.Get<Animator>()!.Skeleton.Place(Bones.Head)));
            Assert.True(head.Y > LandShape.WaterLevel, $"The cat's head is {LandShape.WaterLevel - head.Y} m below the surface.");
        }
    }

    [Fact]
    public void Options_for_a_pet_are_hidden_while_the_player_is_attacked()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.In(() => game.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false));
        player.LookAt(PetOf(game)!.Transform.Position);
        game.Until(IsOffered, 10, "The options for the dog are shown");
        game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 8 }));
        game.Step(30);
        Assert.True(IsOffered(), "Damage without an attacker has hidden the options for the dog.");
        game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 8, DamageDealerPosition = player.Position + Vector3.UnitX }));
        game.Until(() => !IsOffered(), 0.5, "An attack hides the options for the dog");
        game.Step(50);
        Assert.False(IsOffered());
        game.Until(IsOffered, 5, "The options for the dog are back after the attack");

        bool IsOffered() => player.Words().Contains("Send home");
    }

    [Fact]
    public void A_dog_with_many_options_does_not_hide_what_Vizuv_wants()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.In(() =>
        {
            player.Bag.AddToInventory(ConsumableType.FriedFish, 1, default);
            game.Bean<IPlayerManager>().TeleportPlayer(StoryPlaces.VizuvStone + new Vector3(-1.5f, 1, -1.5f));
            game.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false);
        });
        game.Step(60);
        player.LookAt(PetOf(game)!.Transform.Position);
        game.Until(() => player.Words().Contains("Feed"), 10, "The options for the dog are shown");
        var offer = game.In(() => game.Bean<ICommonGameView>().GetInteractMenuController()
            .GetElementByInteractionType(InteractionType.SpawnBoss)!);
        Assert.True(offer.SceneObject.Active);
        Assert.Contains("Amber 0/4", offer.InteractText.Text);
        // The text would be tiny in a button of the usual height, which is 66.
        Assert.InRange(game.In(() => offer.Rect().Height), 75, 180);
    }

    [Fact]
    public void The_players_pet_is_restored_after_a_restart()
    {
        using var room = Companion.NewRoom();
        var owner = new Companion(room);
        owner.Game.Global<IPreferenceManager>().SaveValue(PetsManager.PetsStatePreferenceKey, new PetsState { currentPet = PetType.Cat1 });
        owner.Game.Start(GameStartType.Master);
        owner.Arrive();
        room.Until(() => PetOf(owner.Game)?.PetType == PetType.Cat1, 3, "The cat is back");
        var pets = owner.Game.Bean<IPetsManager>();
        Assert.Equal(PetType.Cat1, owner.Game.In(pets.GetCurrentPet));
        owner.Game.In(() => pets.SpawnPet(PetType.Dog1, saveState: true));
        room.Until(() => PetOf(owner.Game)?.PetType == PetType.Dog1, 3, "A dog has taken the cat's place");
        owner.Game.In(() => pets.DismissPet(saveState: true));
        Assert.Null(owner.Game.Global<IPreferenceManager>().LoadValue(PetsManager.PetsStatePreferenceKey, new PetsState()).currentPet);
    }

    /// <summary>Puts a player into a new house with an open doorway to the front, and gives him a pet.</summary>
    private static (PetController Pet, Vector3 Floor) MoveIn(BuilderPlayer player, string pet, float yaw = 0)
    {
        player.PlayAlone();
        var house = new HouseDrawing("Wooden").With("WallWithDoor", (0, 0, 0, Side.Front)).Floors(0, 0, 0, 0, 1).Walls(0, 0, 0, 0, 1);
        var floor = player.Position + new Vector3(0, 0.3f, 0);
        player.Settle(new(6, 0, -6), floor, house, yaw);
        player.Game.In(() =>
        {
            player.Game.Bean<IPlayerManager>().TeleportPlayer(floor + Vector3.Transform(new(0, 0.1f, 2.4f), Maths.Yaw(yaw)));
            player.Game.Bean<IPetsManager>().SpawnPet(pet, saveState: false);
        });
        player.Step(10);
        return (PetOf(player.Game)!, floor);
    }

    private static PetController? PetOf(TestGame game) =>
        game.In(() => game.Engine.Scenes.Active.Roots.Select(root => root.Get<PetController>()).FirstOrDefault(pet => pet is not null));

    private static Vector3 Place(TestGame game, Component thing) => game.In(() => thing.Transform.Position);
}
