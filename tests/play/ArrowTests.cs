using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Tests.Play;

public sealed class ArrowTests
{
    /// <summary>As the player turns, the arrow over his goal is for a while behind his own back, and behind the waymark.</summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(11, 1)]
    [InlineData(8, 5)]
    public void A_player_who_turns_round_always_sees_an_arrow_and_none_that_flashes(float away, int speed)
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var camera = player.Game.Bean<ICameraManager>();
        var goal = player.Avatar!.Transform.Position + Maths.Normal(new(4.2f, 0, 9.5f)) * away;
        player.Game.In(() => player.Game.Bean<IWorldTargetMarkManager>().AddTarget(goal, WorldTargetMarkGroup.Target, 1));
        player.Step(30);
        var arrow = Find<WorldTargetMark>(player);
        var sign = Find<TurnSign>(player);
        var (hidden, longest, shown, shortest) = (0, 0, 0, int.MaxValue);
        for (var turned = 0; turned < 2400; turned += speed)
        {
            player.Hand.MoveBy(Vector2.UnitX * speed);
            player.Step(1);
            hidden = sign.LocalScale.X > 0.2f || player.Game.In(IsSeen) ? 0 : hidden + 1;
            longest = Math.Max(longest, hidden);
            if (sign.LocalScale.X == 0 && shown > 0)
                shortest = Math.Min(shortest, shown);
            shown = sign.LocalScale.X > 0 ? shown + 1 : 0;
            // A shape that the renderer has to build would be missing from some pictures.
            Assert.True(sign.LocalScale.X == 0 || sign.SceneObject.Get<MeshRenderer>()!.Mesh!.IsBuilt(0), $"No shape after {turned}.");
        }
        Assert.InRange(longest * GameClock.PhysicsStep, 0, 0.6);
        Assert.InRange(shortest * GameClock.PhysicsStep, 1, double.MaxValue);

        bool IsSeen()
        {
            var (eye, middle) = (camera.GetGameCameraPosition(), arrow.ToWorld(Vector3.UnitY / 2));
            return arrow.LocalScale.X > 0 && camera.IsInCameraFrustrum(middle)
                && !player.Game.Engine.Physics.Raycast(eye, middle - eye, out _, Vector3.Distance(eye, middle));
        }
    }

    [Fact]
    public void No_arrow_tells_a_player_to_turn_round_if_he_can_already_speak_with_Veles()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var veles = player.Game.In(player.Game.Bean<IMainQuestManager>().GetVelesPosition);
        player.Shorten(veles + new Vector3(0, 1, -3));
        player.Until(() => player.Words().Contains("Speak with Veles"), "The player can speak with Veles");
        player.LookAt(veles + new Vector3(0, 0, -30));
        player.Tap(Key.T);
        player.Step(50);
        Assert.Equal(0, Find<TurnSign>(player).LocalScale.X);
    }

    private static Transform Find<T>(SoloPlayer player) where T : Component =>
        player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>()).Single().Transform;
}
