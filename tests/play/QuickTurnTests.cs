using System.Numerics;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Tests.Play;

public sealed class QuickTurnTests
{
    [Fact]
    public void The_view_follows_a_quick_mouse_in_the_same_frame()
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

        void Turn(int pixels, int frameRate)
        {
            player.Hand.MoveBy(new(pixels, 0));
            player.Game.Step(seconds: 1.0 / frameRate);
        }

        Vector3 Forward() => Maths.Normal(Maths.Flat(player.Game.In(camera.GetGameCameraForward)));
    }
}
