using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A player who plays the real game alone, from its first scene on.</summary>
internal class SoloPlayer : ScreenPlayer, IDisposable
{
    /// <summary>The buttons that lead from screen to screen into the player's own world.</summary>
    private readonly string[] onwards;

    public SoloPlayer(EngineOptions? options = null) : base(new TestGame(options, GameContent.AddTo))
    {
        onwards = ["Accept and play", SkipIntro, "Enter the world", "Play alone"];
        Game.Open(GameContent.FirstScene);
    }

    /// <summary>Most players in tests know what the lessons teach.</summary>
    protected virtual string SkipIntro => "Skip all lessons";

    /// <summary>Goes through all screens of a first or later start until the player stands in the world.</summary>
    public void PlayAlone()
    {
        for (var tries = 0; !StandsInWorld; tries++)
        {
            if (tries == 400)
                Assert.Fail($"The menu does not lead into the world.{Environment.NewLine}{Game.DescribeLog()}");
            if (Game.In(() => Clickables().FirstOrDefault(one => onwards.Intersect(one.Words).Any())).Element is { } next)
                Click(next);
            else
                Step(5);
        }
        Until(() => !GlobalContext.Instance.GetBean<ILoadingUIController>().IsOpen(), "The loading screen closes");
        Game.AssertNoBeanWaits();
    }

    /// <summary>Runs to a place, and steers with the mouse.</summary>
    /// <param name="within">Distance in metres at which the player has arrived.</param>
    public void RunTo(Vector3 place, float within = 1)
    {
        Hand.Press(Key.W);
        Until(() =>
        {
            var way = Maths.Flat(place - Avatar!.Transform.Position);
            if (way.Length() < within)
                return true;
            var forward = Maths.Flat(SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraForward());
            var angle = Maths.SignedAngle(forward, way, Vector3.UnitY);
            Hand.MoveBy(new(Math.Clamp(angle, -20, 20), 0));
            // A player who only steers can run around a place forever.
            if (MathF.Abs(angle) > 50)
                Hand.Release(Key.W);
            else
                Hand.Press(Key.W);
            return false;
        }, $"The player arrives at {place}", seconds: 60);
        Hand.Release(Key.W);
        Step(25);
    }

    /// <summary>Checks that the arrow above a character can't be taken for a part of him.</summary>
    public void SeesArrowAbove(string character)
    {
        const float horns = 0.65f;
        StaticNPC[] found = [];
        Until(() => (found = [.. InWorld<StaticNPC>().Where(npc => npc.NpcName == character)]).Length > 0, character);
        Step(10);
        var figure = found[0].SceneObject.GetBelow<Animator>()!;
        var arrow = Game.In(() => figure.Transform.ToLocal(Assert.Single(InWorld<WorldTargetMark>()).Transform.Position));
        Assert.InRange(arrow.Y - figure.Skeleton.Place(Bones.Head).Y, horns, 2 * horns);

        IEnumerable<T> InWorld<T>() where T : Component => Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>());
    }

    public virtual void Dispose() => Game.Dispose();

    public override void Step(int frames) => Game.Step(frames);

    public override void Until(Func<bool> condition, string what, double seconds = 30) => Game.Until(condition, seconds, what);
}
