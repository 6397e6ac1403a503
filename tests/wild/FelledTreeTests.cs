using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Wild;

public sealed class FelledTreeTests
{
    [Theory]
    [InlineData(0, 1.5f, 180, 1.5f, 70)]
    [InlineData(0, 1.5f, 90, 1.5f, 110)]
    [InlineData(0, 1.5f, 60, 9, 80)]
    [InlineData(200, 6, 200, 40, 150)]
    public void A_felled_tree_falls_away_from_players(float oneAt, float oneAway, float otherAt, float otherAway, float least)
    {
        Vector3[] players = [Place(oneAt, oneAway), Place(otherAt, otherAway)];
        for (var turn = 0; turn < 360; turn += 30)
        {
            var way = FallingTree.FindWay(default, Ahead(turn), 12, players);
            foreach (var player in players.Where(player => player.Length() < 12))
                Assert.True(MathF.Abs(Maths.SignedAngle(way, player, Vector3.UnitY)) > least,
                    $"The tree falls towards a player, along {way}, if its own direction is {turn}.");
        }

        static Vector3 Ahead(float angle) => Vector3.Transform(Vector3.UnitZ, Maths.Yaw(angle));

        static Vector3 Place(float angle, float distance) => Ahead(angle) * distance;
    }

    [Fact]
    public void Friends_see_a_tree_fall_the_same_way()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        friends.Room.Step(80);
        var trees = new List<TreeInstanceInfo>();
        friends.Room.Until(() =>
        {
            host.In(() => host.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(trees));
            return trees.Count > 0;
        });
        var start = Friends.AvatarOf(host)!.Transform.Position;
        var tree = trees.Where(thing => thing.TreeTypeId == TerrainTreeType.TreeMiddle).MinBy(thing =>
            Vector3.Distance(thing.WorldPosition, start));
        host.In(() => host.Bean<IPlayerManager>().TeleportPlayer(tree.WorldPosition + new Vector3(0, 0, -1.4f)));
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(tree.WorldPosition + new Vector3(1.4f, 0, 0)));
        friends.Room.Step(100);
        guest.In(() => guest.Bean<ITerrainTreesManager>().SetTree(tree with { IsFull = false }, null));
        friends.Room.Until(() => Falling(host) is not null && Falling(guest) is not null, 5, "Both players see the tree fall");
        friends.Room.Step(80);
        var (seen, told) = (Maths.Flat(Falling(host)!.Transform.Up), Maths.Flat(Falling(guest)!.Transform.Up));
        Assert.InRange(MathF.Abs(Maths.SignedAngle(seen, told, Vector3.UnitY)), 0, 6);
        Assert.True(seen is { X: < 0, Z: > 0 }, $"The tree falls along {seen}, towards a player.");

        static SceneObject? Falling(TestGame game) => game.In(() =>
            game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<FallingTree>()).FirstOrDefault()?.SceneObject);
    }
}
