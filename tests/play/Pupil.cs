using System.Numerics;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Somebody who takes the lessons, and does what they say.</summary>
internal sealed class Pupil(EngineOptions? options = null) : Stranger(options)
{
    protected override string SkipIntro => "Skip";

    public bool HasLesson => Game.In(() => Game.Bean<ITutorialManager>().IsTutorialActive());

    private TutorialView Overlay => (TutorialView)Game.Bean<ITutorialView>();

    /// <summary>Waits until the lesson says that.</summary>
    public void Reads(string words) =>
        Until(() => Overlay.Parts.Lesson.AllBelow<Label>().Any(label => label.Text.Contains(words, StringComparison.Ordinal)), $"The lesson '{words}'");

    public void Hold(Key key, double seconds)
    {
        Hand.Press(key);
        Step((int)(seconds * 50));
        Hand.Release(key);
        Step(5);
    }

    public void LookAbout()
    {
        for (var i = 0; i < 80; i++)
        {
            Hand.MoveBy(new(12, 0));
            Step(1);
        }
    }

    /// <summary>Runs to the nearest arrow in the world.</summary>
    public void GoToArrow()
    {
        Vector3? place = null;
        Until(() => (place = Arrow()) is not null, "An arrow in the world");
        RunTo(place!.Value, 1.2f);
    }

    public void ClickTarget()
    {
        Step(40);
        Click(Game.In(() => Overlay.GetLastTargetTransform()!));
    }

    private Vector3? Arrow()
    {
        var arrows = Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<WorldTargetMark>()).Select(mark => mark.Transform.Position).ToArray();
        return arrows.Length == 0 ? null : arrows.MinBy(place => Vector3.DistanceSquared(place, Avatar!.Transform.Position));
    }
}
