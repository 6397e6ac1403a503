using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Engine.Physics;
using NSubstitute;

namespace Drelan.Kesh.Tests.Building;

public sealed class BedTests
{
    [Fact]
    public void A_player_who_takes_a_bed_wakes_its_sleeper_and_one_who_disconnects_frees_it()
    {
        using var room = TestRoom.Start(players: 2, engine => NetworkTypes.Register(engine.Rooms));
        var (first, second) = (Open(room[0]), Open(room[1]));
        room[0].In(first.UseBed);
        room.Settle();
        Assert.True(first.IsUsed && second.IsUsed);
        room[1].In(second.UseBed);
        room.Settle();
        room[0].Bean<ISleepManager>().Received(1).EndSleeping(freeBed: false);
        room[1].Bean<ISleepManager>().DidNotReceive().EndSleeping(Arg.Any<bool>());

        // A player who joins later sees who sleeps in the bed, and that the bed is free again.
        var third = OpenAndJoin();
        Assert.True(third.IsUsed);
        room.Lose(room[1]);
        room.Until(() => !first.IsUsed && !third.IsUsed, what: "All players see a free bed");
        Assert.False(OpenAndJoin().IsUsed);

        BedController OpenAndJoin()
        {
            var game = room.Add();
            var bed = Open(game);
            room.Enter(game);
            room.Settle();
            return bed;
        }
    }

    /// <summary>Eight posts stand around the place. One of them is lower, or missing.</summary>
    [Theory]
    [InlineData(true, 10, true)]
    [InlineData(true, 2, true)]
    [InlineData(true, 0, false)]
    [InlineData(false, 10, false)]
    public void A_place_counts_as_a_house_with_a_roof_and_walls_on_all_sides(bool hasRoof, float lastPost, bool isHouse)
    {
        using var game = new TestGame();
        game.Open(scene =>
        {
            if (hasRoof)
                Stand(new(0, 12, 0), new(1, 1, 1));
            for (var i = 0; i < 8; i++)
                if ((i == 3 ? lastPost : 10) is var height and > 0)
                    Stand(Vector3.Transform(new(0, height / 2 - 0.1f, 4), Maths.Yaw(i * 45)), new(1, height, 1));

            void Stand(Vector3 place, Vector3 size) => scene.Object("Wall", o => o.At(place).With<BoxCollider>(box => box.Size = size));
        });
        game.In(() =>
        {
            var bed = new SceneObject("Bed");
            bed.Add<BoxCollider>();
            game.Engine.Scenes.Active.Add(bed);
            Assert.Equal(isHouse, HouseCheck.IsInside(bed, 8, 50, Physics.AllLayers));
        });
    }

    [Fact]
    public void Only_the_bed_beside_the_player_works_out_its_comfort_and_looks_for_its_walls()
    {
        using var game = new TestGame();
        var (bed, comfort) = (Open(game), game.Bean<IHouseComfortManager>());
        game.In(() => bed.SceneObject.Add<BoxCollider>(reach => reach.IsTrigger = true));
        game.Put("Door", default, o => o.Walker());
        game.Step(3);
        comfort.DidNotReceive().GetComfortLevelInPoint(default);
        var player = game.Put("Player", default, o => o.Walker());
        game.Bean<IPlayerManager>().GetLocalPlayerTransform().Returns(player.Transform);
        game.Step(3);
        comfort.Received(1).GetComfortLevelInPoint(default);
    }

    [Fact]
    public void A_bed_whose_floor_is_gone_falls_as_soon_as_the_ground_has_loaded()
    {
        var buildings = Substitute.For<IBuildingManager>();
        var told = default(Action<OnBuildEventParameters>);
        buildings.When(it => it.AddListener<OnBuildEvent>(Arg.Any<Action<OnBuildEventParameters>>(), EventContextType.Scene))
            .Do(call => told = call.Arg<Action<OnBuildEventParameters>>());
        using var game = new TestGame(null, GameContent.AddTo);
        var (bed, floor) = (game.In(() => new SceneObject("Bed")), default(SceneObject)!);
        game.In(() =>
        {
            game.Engine.Rooms.OfflineMode = true;
            game.Engine.Rooms.Create("", new());
            Mocks.Add<IBuildingManager>(buildings);
        });
        game.Open(scene => scene.Object("Context", o => o.With<SceneContext>(made => made.IsTestContext = true))
            .Object("Floor", o => floor = Slab(o, 2.9f, GameLayers.Building))
            .Object(bed, o => o.At(0, 3, 0).With<BoxCollider>().With<AnchoredBuilding>(piece => piece.Guid = "bed")
                .With<FurnitureFall>(fall => fall.GroundLayers = GameLayers.Ground)));
        game.Step();
        FloorGoes("another");
        Assert.Equal(3, bed.Transform.Position.Y);
        game.In(() => floor.DestroyNow());
        FloorGoes("floor");
        Assert.Equal(3, bed.Transform.Position.Y);

        var below = game.In(() => Slab(new(new SceneObject("Ground")), -0.1f, GameLayers.Terrain));
        game.Step(100);
        Assert.Equal(0, bed.Transform.Position.Y, 0.001f);
        buildings.Received(1).ChangeBuildingPosition("bed", Arg.Any<Vector3>());

        // No event tells when other furniture below falls itself.
        game.In(() => below.Transform.Position -= Vector3.UnitY);
        game.Step(100);
        Assert.Equal(-1, bed.Transform.Position.Y, 0.001f);

        void FloorGoes(string id)
        {
            game.In(() => told!(new(id, "", default, BuildAction.Destroyed)));
            game.Step(20);
        }

        SceneObject Slab(ObjectBuilder slab, float height, string layer)
        {
            slab.At(0, height, 0).OnLayer(layer).With<BoxCollider>(box => box.Size = new(4, 0.2f, 4));
            if (layer == GameLayers.Terrain)
                game.Engine.Scenes.Active.Add(slab.Built);
            return slab.Built;
        }
    }

    private static BedController Open(TestGame game)
    {
        BedController bed = null!;
        game.Open(scene => scene.Object("Context", o => o.With<SceneContext>(made => made.IsTestContext = true))
            .Object("Bed", o => o.With<AnchoredBuilding>(piece => piece.Guid = "bed").With(out bed)));
        return bed;
    }
}
