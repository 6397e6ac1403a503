using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using NSubstitute;

namespace Drelan.Kesh.Tests.Building;

public sealed class BedTests
{
    [Fact]
    public void Who_takes_a_bed_wakes_whoever_sleeps_in_it_and_who_is_gone_blocks_none()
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

        // Who comes later sees who sleeps, and that he has gone.
        var third = OpenAndJoin();
        Assert.True(third.IsUsed);
        room.Lose(room[1]);
        room.Until(() => !first.IsUsed && !third.IsUsed, what: "A free bed");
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

    /// <summary>Eight posts stand round the place, one of which is lower or not there at all.</summary>
    [Theory]
    [InlineData(true, 10, true)]
    [InlineData(true, 2, true)]
    [InlineData(true, 0, false)]
    [InlineData(false, 10, false)]
    public void A_house_has_a_roof_and_walls_on_all_sides(bool hasRoof, float lastPost, bool isHouse)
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

    private static BedController Open(TestGame game)
    {
        BedController bed = null!;
        game.Open(scene => scene.Object("Context", o => o.With<SceneContext>(made => made.IsTestContext = true))
            .Object("Bed", o => o.With<AnchoredBuilding>(piece => piece.Guid = "bed").With(out bed)));
        return bed;
    }
}
