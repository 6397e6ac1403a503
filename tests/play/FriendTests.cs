using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class FriendTests
{
    [Fact]
    public void A_friend_looks_the_same_and_moves_smoothly_on_a_poor_connection()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null && Friends.Seen(guest, host) is not null);
        var (seen, own) = (Friends.Seen(host, guest)!, Friends.AvatarOf(guest)!);

        guest.In(() =>
        {
            var inventory = guest.Bean<IInventoryManager>();
            foreach (var item in new[] { EquipmentNames.FoxskinVest, WeaponType.StoneAxe, WeaponType.BranchShield })
            {
                var info = guest.Bean<IDatabaseManager>().GetInfo<IItemInfo>(item)!;
                inventory.AddToInventory(info, 1, default);
                inventory.EquipItem(info);
            }
        });
        friends.Room.Settle();
        Assert.Equal(LooksOf(own), LooksOf(seen));
        Assert.Contains("FoxskinVest", LooksOf(seen));

        // Whether a shield blocks is a matter of chance.
        friends.Room.Until(
            () =>
            {
                guest.In(() =>
                    own.ApplyDamage(new() { DamageAmount = 1, DamageDealerPosition = own.Transform.Position + own.Transform.Forward }));
                return own.Animator.GetBool("Block");
            }, what: "The shield blocks a blow");
        friends.Room.Until(() => seen.Animator.GetBool("Block") && seen.Animator.GetLayerWeight(2) > 0.9f, 0.5,
            "The friend sees the block");
        friends.Room.Until(() => !seen.Animator.GetBool("Block") && seen.Animator.GetLayerWeight(2) < 0.1f, 5,
            "The friend sees the shield lowered again");

        // An axe would go through the head of a player who waves.
        guest.In(() => own.Emote(SocialAnimType.Hi));
        friends.Room.Until(() => Things(own).Concat(Things(seen)).All(IsOnBack), 1, "Both see axe and shield on the player's back");
        friends.Room.Until(() => !Things(own).Concat(Things(seen)).Any(IsOnBack), 5, "Both see axe and shield in his hands again");

        (friends.Room.Conditions.Delay, friends.Room.Conditions.Loss) = (0.1, 0.05);
        Friends.Press(guest, InputType.VerticalMove);
        var (before, ways) = (Shown(host, seen), new List<float>());
        for (var step = 0; step < 300; step++)
        {
            if (step == 150)
                Friends.Press(guest, InputType.HorizontalMove);
            friends.Room.Step();
            var now = Shown(host, seen);
            ways.Add(Maths.Flat(now - before).Length());
            before = now;
            Assert.True(Vector3.Distance(now, Shown(guest, own)) < 1.3f, "The copy is too far from the player's own avatar.");
        }
        var changes = ways.Zip(ways.Skip(1), (one, next) => MathF.Abs(next - one)).Order().ToArray();
        Assert.True(ways.Max() < 0.14f && changes[^15] < 0.02f, $"Longest steps {ways.Max()}, changes {string.Join(" ", changes[^20..])}");
        Friends.Press(guest, InputType.HorizontalMove, 0);
        Friends.Press(guest, InputType.VerticalMove, 0);
        friends.Room.Step(60);
        var ground = Shown(host, seen);
        Assert.True(Vector3.Distance(ground, Shown(guest, own)) < 0.02f);

        Friends.Press(guest, InputType.Jump);
        friends.Room.Until(() => seen.Animator.CurrentState().Tag == "Air" && Shown(host, seen).Y > ground.Y + 0.5f, 2,
            "The friend sees the jump");
    }

    /// <summary>On most screens, physics steps and frames differ in length, and frames differ from each other.</summary>
    [Fact]
    public void A_friend_runs_evenly_at_uneven_frame_times()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(guest, host) is not null);
        var seen = Friends.Seen(guest, host)!;
        Friends.Press(host, InputType.VerticalMove);
        friends.Room.Step(80);
        var (random, speeds) = (new Random(1), new List<float>());
        for (var frame = 0; frame < 100; frame++)
        {
            var (before, seconds) = (Shown(guest, seen), 0.008 + random.NextDouble() * 0.032);
            friends.Room.Step(seconds: seconds);
            speeds.Add(Maths.Flat(Shown(guest, seen) - before).Length() / (float)seconds);
        }
        Assert.True(speeds.Max() < 1.2f * speeds.Min(), $"The friend's speed varies from {speeds.Min()} to {speeds.Max()} m/s.");
    }

    [Fact]
    public void A_friend_does_not_glide_on_after_a_dash()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(60);
        var seen = Friends.Seen(host, guest)!;
        var (start, glided) = (Shown(host, seen), 0f);
        Friends.Press(guest, InputType.Sprint);
        for (var frame = 0; frame < 80; frame++)
        {
            var before = Shown(host, seen);
            friends.Room.Step();
            if (seen.Animator.CurrentState().Name == "Idle")
                glided += Vector3.Distance(before, Shown(host, seen));
        }
        Assert.True(Vector3.Distance(start, Shown(host, seen)) > 3 && glided < 0.4f, $"The friend glides {glided} m.");
    }

    [Fact]
    public void A_friend_who_lies_down_while_the_connection_fails_is_seen_in_his_bed()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(100);
        var own = Friends.AvatarOf(guest)!;
        friends.Room.Conditions.Loss = 1;
        guest.In(() => own.SetSleepingState(true, false, own.Transform.Position + new Vector3(1.5f, 0, 0), Quaternion.Identity));
        friends.Room.Step(60);
        Assert.True(Vector3.Distance(Shown(host, Friends.Seen(host, guest)!), Shown(guest, own)) < 0.02f);
    }

    [Theory]
    [InlineData(InputType.VerticalMove, "Forward")]
    [InlineData(InputType.Jump, "InAir")]
    public void An_emote_right_after_a_run_or_a_jump_is_seen_even_if_the_connection_fails(InputType input, string parameter)
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var (seen, own) = (Friends.Seen(host, guest)!, Friends.AvatarOf(guest)!);
        Friends.Press(guest, input);
        friends.Room.Step(30);
        friends.Room.Conditions.Loss = 1;
        Friends.Press(guest, input, 0);
        friends.Room.Until(() => own.Animator.GetFloat(parameter) < 0.05f);
        guest.In(() => own.Emote(SocialAnimType.Hi));
        friends.Room.Step(30);
        Assert.Equal("Emote", own.Animator.CurrentState().Name);
        Assert.Equal("Emote", seen.Animator.CurrentState().Name);
    }

    [Fact]
    public void All_players_see_deaths_and_resurrections_even_if_they_joined_later()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null && Friends.Seen(guest, host) is not null);
        var fell = Shown(guest, Friends.AvatarOf(guest)!);
        // Players who join later are also told of a walk through the spirit world, even if it is over by then.
        guest.In(() =>
        {
            Friends.AvatarOf(guest)!.GoToNav();
            Friends.AvatarOf(guest)!.SetSleepingState(false, false, default, default);
        });
        friends.Room.Settle();
        Kill(guest);
        friends.Room.Until(() => Friends.Seen(host, guest)!.IsDead(), 1, "The host sees that the guest is dead");
        friends.Room.Until(() => Friends.AvatarOf(guest)!.IsSpirit() && Friends.Seen(host, guest)!.IsSpirit(), 5,
            "Both players see the guest as a spirit");
        Assert.False(IsVisible(Friends.Seen(host, guest)!), "A living player sees a spirit.");
        Assert.True(IsVisible(Friends.Seen(guest, host)!) && IsVisible(Friends.AvatarOf(guest)!), "A spirit does not see all players.");

        var late = friends.Join();
        friends.Room.Until(() => Friends.Seen(late, guest)?.IsSpirit() == true, 1, "The new player knows that the guest is a spirit");
        Assert.False(IsVisible(Friends.Seen(late, guest)!));
        Kill(late);
        friends.Room.Until(() => Friends.AvatarOf(late)!.IsSpirit(), 5, "The second dead player becomes a spirit");
        friends.Room.Settle();
        Assert.True(IsVisible(Friends.Seen(late, guest)!) && IsVisible(Friends.Seen(guest, late)!), "Spirits don't see each other.");

        Friends.Press(guest, InputType.VerticalMove);
        friends.Room.Until(() => Vector3.Distance(Shown(guest, Friends.AvatarOf(guest)!), fell) > 3, 3, "The spirit walks");
        Friends.Press(guest, InputType.VerticalMove, 0);
        guest.In(guest.Bean<IPlayerManager>().ResurrectLocalPlayer);
        friends.Room.Step(40);
        foreach (var game in new[] { host, guest, late })
        {
            var avatar = Friends.Seen(game, guest)!;
            Assert.Equal((false, false, 100f), (avatar.IsDead(), avatar.IsSpirit(), avatar.PlayerHealth.GetHealth()));
            Assert.True(IsVisible(avatar));
            Assert.True(Vector3.Distance(Shown(game, avatar), Shown(guest, Friends.AvatarOf(guest)!)) < 0.05f);
        }

        // The player comes back before the others have noticed that he is gone.
        var back = friends.Join(returning: Friends.AvatarOf(guest)!.PlayerId);
        friends.Room.Lose(guest);
        friends.Room.Settle();
        foreach (var game in new[] { host, late, back })
            Assert.Equal(3, game.In(() => game.Engine.Scenes.Active.Roots.Count(root => root.Get<NetworkPlayer>() is not null)));
        Assert.Same(Friends.AvatarOf(back), Friends.Seen(back, back));
    }

    [Fact]
    public void Items_of_a_friend_count_for_a_quest_while_he_is_in_the_room()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var quests = host.Bean<IQuestManager>();
        host.In(() => quests.CompleteQuest(QuestName.HelpQuest1));
        friends.Room.Settle();
        guest.In(() => guest.Bean<IInventoryManager>()
            .AddToInventory(guest.Bean<IDatabaseManager>().GetInfo<IItemInfo>(WeaponType.StoneAxe)!, 1, default));
        friends.Room.Until(() => Axes() == 1, 2, "The friend's axe counts for the quest");
        guest.In(() => guest.Engine.Rooms.Disconnect());
        friends.Room.Until(() => Axes() == 0, 2, "The axe no longer counts after the friend has left");

        int Axes() => host.In(() => quests.GetQuest(QuestName.HelpQuest3)!.progress[WeaponType.StoneAxe].have);
    }

    [Fact]
    public void A_player_who_claims_a_friends_id_does_not_replace_him()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Until(() => Friends.Seen(host, guest) is not null);
        var real = Friends.Seen(host, guest)!;
        friends.Join(returning: real.PlayerId);
        friends.Room.Settle();
        Assert.Same(real, Friends.Seen(host, guest));
        Assert.True(real.IsAlive() && IsVisible(real));

        // A player who gets the body of another one does not become him.
        guest.In(() => Friends.AvatarOf(guest)!.NetworkObject.TransferOwnership(guest.Engine.Rooms.Master!));
        friends.Room.Settle();
        Assert.False(real.IsMine);
        Assert.NotSame(real, Friends.AvatarOf(host));
    }

    /// <param name="x">Where the host stands, in metres from the place where he first entered his world alone.</param>
    /// <param name="delay">Seconds from one game to another.</param>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(40, 25, 0)]
    [InlineData(40, 25, 1.5)]
    public void Guests_start_their_first_visit_beside_the_host_and_each_other(float x, float z, double delay)
    {
        using var friends = new Friends(1);
        var host = friends[0];
        host.In(() => host.Bean<IPlayerManager>().TeleportPlayer(new(x, 0, z)));
        friends.Room.Step(100);
        friends.Room.Conditions.Delay = delay;
        for (var guest = 1; guest < 4; guest++)
        {
            // A guest who has seen another place first would think that he was thrown out of it.
            var first = Friends.AvatarOf(friends.Join())!.Transform.Position;
            Assert.InRange(Vector3.Distance(first, Friends.AvatarOf(host)!.Transform.Position), 0, 3);
        }
        friends.Room.Step(300);
        var places = Enumerable.Range(0, 4).Select(player => Friends.AvatarOf(friends[player])!.Transform.Position).ToArray();
        Assert.All(places, place => Assert.InRange(Vector3.Distance(place, places[0]), 0, 3));
        foreach (var (i, place) in places.Index())
            Assert.All(places[..i], other => Assert.True(Vector3.Distance(place, other) > 0.7f, string.Join(" ", places)));
    }

    [Fact]
    public void Guests_start_their_first_visit_on_the_same_side_of_all_walls_and_fences_as_the_host()
    {
        using var friends = new Friends(1);
        var (host, trees) = (friends[0], new List<TreeInstanceInfo>());
        friends.Room.Until(() =>
        {
            host.In(() => host.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(trees));
            return trees.Count > 0;
        });
        // A tree stands right before the gallery, and reaches above its floor.
        var house = new Vector3(-4, 0.5f, 3.9f) + trees.Where(tree => tree.TreeTypeId == TerrainTreeType.TreeMiddle)
            .Select(tree => tree.WorldPosition).MinBy(place => Vector3.Distance(place, new(0, 0, 20)));
        host.In(() =>
        {
            var buildings = host.Bean<IBuildingManager>();
            buildings.UnlockAllScheme();
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(
                BuildingType.BoundaryPost, house + new Vector3(-8, 0, 0), Quaternion.Identity, grounded: true, moved: false, null);
            HouseDrawings.Inn.Raise(buildings, house, 0);
        });
        friends.Room.Step(50);
        // Close to a wall of the upper storey, and on the gallery before it. Both times, the host has the outside on his right.
        foreach (var (place, forward) in new[] { (new Vector3(-0.8f, 2.5f, 0), -Vector3.UnitZ), (new(4, 2.5f, -2.4f), Vector3.UnitX) })
        {
            host.In(() =>
            {
                host.Bean<IPlayerManager>().TeleportPlayer(house + place);
                host.Bean<IPlayerManager>().SetLocalPlayerLookDirection(forward);
            });
            friends.Room.Step(50);
            var guest = Friends.AvatarOf(friends.Join())!;
            friends.Room.Step(150);
            var way = guest.Transform.Position - Friends.AvatarOf(host)!.Transform.Position;
            Assert.True(way.Length() < 2 && MathF.Abs(way.Y) < 0.3f, $"The guest is {way} from the host.");
        }
    }

    [Fact]
    public void A_player_reads_about_each_friend_who_leaves_or_comes()
    {
        using var friends = new Friends(3);
        friends.Room.Step(200);
        var (host, news) = (friends[0], new HashSet<string>());
        foreach (var (i, name) in new[] { "Lev", "Mila" }.Index())
            friends[i + 1].In(() => friends[i + 1].Engine.Rooms.LocalPlayer.Nickname = name);
        friends.Room.Settle();
        foreach (var i in new[] { 1, 2 })
            friends[i].In(() => friends[i].Engine.Rooms.Disconnect());
        for (var frame = 0; frame < 200; frame++)
        {
            friends.Room.Step();
            news.UnionWith(host.In(() => host.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<TextAnnouncement>())
                .Where(shown => shown.SceneObject.Active).Select(shown => shown.Label.Text).ToArray()));
        }
        Assert.Equal(["Lev has gone home.", "Mila has gone home."], news.Order());
    }

    [Fact]
    public void The_names_of_friends_who_stand_behind_each_other_can_all_be_read()
    {
        using var friends = new Friends(4);
        friends.Room.Step(100);
        var host = friends[0];
        var camera = host.Bean<ICameraManager>();
        var start = host.In(() => Friends.AvatarOf(host)!.Transform.Position);
        var forward = host.In(() => Maths.Normal(Maths.Flat(camera.GetGameCameraForward())));
        for (var i = 1; i < 4; i++)
            friends[i].In(() => friends[i].Bean<IPlayerManager>().TeleportPlayer(start + forward * (3 + i) + Vector3.UnitY * 0.2f));
        friends.Room.Step(100);
        var lines = host.In(() =>
            Enumerable.Range(1, 3).Select(i => LineOf(Friends.Seen(host, friends[i])!)).OrderBy(line => line.Middle).ToArray());
        foreach (var (below, above) in lines.Zip(lines[1..]))
            Assert.InRange(above.Middle - below.Middle, 0.75f * below.Height, 1.5f * below.Height);

        // As seen one metre in front of the camera.
        (float Middle, float Height) LineOf(NetworkPlayer friend)
        {
            var name = friend.SceneObject.GetBelow<WorldText>()!;
            var place = camera.GetGameCameraTransform().ToLocal(name.Transform.Position + name.Offset);
            return (place.Y / place.Z, name.Height / place.Z);
        }
    }

    private static void Kill(TestGame game) => game.In(() => Friends.AvatarOf(game)!.ApplyDamage(new() { DamageAmount = 1000 }));

    private static bool IsVisible(NetworkPlayer avatar) => avatar.SceneObject.Get<PuppetRenderer>()!.Enabled;

    private static Vector3 Shown(TestGame game, NetworkPlayer avatar) => game.In(() => avatar.GetRigidbody().ShownPosition);

    private static SceneObject[] Things(NetworkPlayer avatar) => [avatar.PlayerClothes.RightHand!, avatar.PlayerClothes.LeftHand!];

    private static bool IsOnBack(SceneObject hand) => hand.Transform.LocalPosition.Z < -0.12f;

    private static string LooksOf(NetworkPlayer avatar)
    {
        var (clothes, puppet) = (avatar.PlayerClothes, avatar.SceneObject.Get<Puppet>()!);
        var held = new[] { clothes.RightHand!, clothes.LeftHand! }.Select(hand =>
            string.Join(" ", hand.Children.Select(item => item.Name)));
        var tints = Enum.GetValues<PuppetTint>().Select(puppet.GetTint);
        return $"{string.Join(" ", puppet.Pieces.Order())}; {string.Join("; ", held)}; {string.Join(" ", tints)}";
    }
}
