using System.Numerics;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class QuickTurnTests
{
    [Fact]
    public void The_view_the_marks_and_the_preview_of_a_building_follow_a_quick_mouse_in_the_same_frame()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var camera = player.Game.Bean<ICameraManager>();
        foreach (var frameRate in (int[])[20, 60, 144])
        {
            var before = Forward();
            Turn(500, frameRate);
            Assert.Equal(500 * 0.0022f * Maths.ToDegrees, Maths.SignedAngle(before, Forward(), Vector3.UnitY), 0.1f);
        }

        var goal = player.Position + 9 * Forward();
        player.Game.In(() => player.Game.Bean<ITargetMarkManager>().SetTarget(TargetMarkType.QuestItemTarget, 1, goal));
        Turn(100, 60);
        var mark = player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<TargetMarkObject>()).Single();
        Assert.Equal(player.Game.In(() => camera.WorldToScreenPoint(goal)).X, mark.Transform.Position.X, 0.1f);

        player.Game.In(() => player.Game.Bean<IBuildingManager>().SetFreeBuild(true));
        player.Choose("Camp", "Campfire");
        Turn(500, 60);
        var preview = player.Game.Bean<IBuildApplyView>().GetTemporaryBuildingPosition();
        Assert.Equal(0.5f, player.Game.In(() => camera.WorldToViewportPoint(preview)).X, 0.01f);

        void Turn(int pixels, int frameRate)
        {
            player.Hand.MoveBy(new(pixels, 0));
            player.Game.Step(seconds: 1.0 / frameRate);
        }

        Vector3 Forward() => Maths.Normal(Maths.Flat(player.Game.In(camera.GetGameCameraForward)));
    }
}
