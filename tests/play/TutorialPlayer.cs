using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A player who takes the lessons, and does what they say.</summary>
internal sealed class TutorialPlayer(EngineOptions? options = null) : BuilderPlayer(options)
{
    protected override string SkipIntro => "Skip";

    public bool HasLesson => Game.In(() => Game.Bean<ITutorialManager>().IsTutorialActive());

    /// <summary>Name of the element that the lesson's frame surrounds, or null if there is no frame.</summary>
    public string? PointedAt => Game.In(() => Overlay.Parts.Pulse.SceneObject.Active ? Overlay.GetLastTargetTransform()?.Name : null);

    /// <summary>Whether the lesson lies above a screen, not behind it.</summary>
    public bool SeesLessonBefore<T>() where T : class, IView =>
        Game.In(() => Overlay.SceneObject.SiblingIndex > Game.Bean<T>().GetSceneObject()!.SiblingIndex);

    /// <summary>Whether the lesson's words cover the element with this name.</summary>
    public bool IsCoveredByWords(string name) => Game.In(() =>
    {
        var (words, covered) = (Overlay.Parts.Bubble.SceneObject.Rect().ScreenRect, Clickable(name)!.Rect().ScreenRect);
        return words.X < covered.Right && covered.X < words.Right && words.Y < covered.Top && covered.Y < words.Top;
    });

    private TutorialView Overlay => (TutorialView)Game.Bean<ITutorialView>();

    /// <summary>Waits until the lesson shows these words.</summary>
    public void Reads(string words) =>
        Until(() => Says(words), $"The lesson '{words}' is shown");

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

    /// <summary>Returns the place below the nearest arrow, or null if there is none.</summary>
    public Vector3? Arrow()
    {
        var arrows = Game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<WorldTargetMark>())
            .Select(mark => mark.Transform.Position)
            .ToArray();
        return arrows.Length == 0 ? null : arrows.MinBy(place => Vector3.DistanceSquared(place, Avatar!.Transform.Position));
    }

    /// <summary>Runs to the nearest arrow in the world.</summary>
    public void GoToArrow(float within = 1.2f)
    {
        Vector3? place = null;
        Until(() => (place = Arrow()) is not null, "An arrow in the world is shown");
        RunTo(place!.Value, within);
    }

    public void ClickTarget()
    {
        Step(40);
        Click(Game.In(() => Overlay.GetLastTargetTransform()!));
    }

    /// <summary>Waits until the player's own back does not hide a creature.</summary>
    public void SeesAside(string kind) => Until(() => Game.In(() =>
        Game.Bean<IMobManager>().GetNearMobs(20).Find(mob => mob.GetMobName() == kind) is { } mob
        && Maths.Angle(Maths.Flat(SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraForward()),
            Maths.Flat(mob.Transform.Position - Avatar!.Transform.Position)) > 20),
        $"{kind} beside the player", seconds: 3);

    /// <summary>Strikes at the nearest creature of a kind until it is dead.</summary>
    public void Beat(string kind)
    {
        var mobs = Game.Bean<IMobManager>();
        Until(() => Game.In(() => mobs.GetNearMobs(20)).Exists(mob => mob.GetMobName() == kind), kind);
        var prey = Game.In(() => mobs.GetNearMobs(20).First(mob => mob.GetMobName() == kind));
        Until(() =>
        {
            if (!prey.IsAlive() || prey.IsDead())
                return true;
            var way = Maths.Flat(prey.Transform.Position - Position);
            var forward = Maths.Flat(Game.In(() => SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraForward()));
            Hand.MoveBy(new(Math.Clamp(Maths.SignedAngle(forward, way, Vector3.UnitY), -20, 20), 0));
            if (way.Length() > 1.5f)
                Hand.Press(Key.W);
            else
                Hand.Release(Key.W);
            Hand.Press(MouseButton.Left);
            Step(4);
            Hand.Release(MouseButton.Left);
            return false;
        }, $"{kind} is dead", seconds: 90);
        Hand.Release(Key.W);
        Step(30);
    }

    /// <summary>Takes what lies around until the lesson goes on.</summary>
    public void TakeAll()
    {
        for (var tries = 0; tries < 12 && Says("Nothing is wasted"); tries++)
        {
            if (Arrow() is { } place && Vector3.Distance(place, Position) > 1.5f)
                RunTo(place, 1);
            Tap(Key.Digit1);
            Step(40);
        }
    }

    /// <summary>Closes a screen too early, and expects the lesson to lead back into it.</summary>
    public void Leaves(Key key, string back)
    {
        Tap(key);
        Reads(back);
        Tap(key);
        Step(40);
    }

    public void BuildsAsTold(string choice, string placing, Vector3 place)
    {
        PlansAsTold(choice, placing);
        Builds(place);
    }

    public void PlansAsTold(string choice, string placing)
    {
        Reads("open building");
        Tap(Key.B);
        if (Says("Open the plans"))
        {
            Leaves(Key.B, "open building");
            ClickTarget();
        }
        Reads(choice);
        ClickTarget();
        Reads("Press this button");
        ClickTarget();
        Reads(placing);
    }

    /// <summary>Listens to a whole dialog, and always gives the first answer.</summary>
    public void TalkToTheEnd()
    {
        var talk = Game.Bean<IDialogsView>();
        Until(() => talk.IsActive(), "A conversation begins");
        Until(() =>
        {
            Tap(Key.Space);
            Tap(Key.Digit1);
            return !talk.IsActive();
        }, "The conversation ends", 60);
    }

    /// <summary>
    /// Follows the lessons to their end. From each of them, the player first turns away: he opens the menu, or closes the
    /// lesson's screen.
    /// </summary>
    public void LearnsRestlessly()
    {
        var seen = new HashSet<string>();
        Learns((lesson, deed) =>
        {
            if (seen.Add(lesson))
                TurnAway();
            else
                deed();
        });
    }

    /// <summary>Follows the lessons to their end, and clicks whatever they point at.</summary>
    public void LearnsByMouse() => Learns((_, deed) =>
    {
        // Some texts don't wait for an answer.
        if (PointedAt is null or "Answer(Clone)")
        {
            deed();
            return;
        }
        // While the rest of the screen is dark, there is nothing to look round for, and the cursor is free anyway.
        HoldAlt(!Overlay.IsCovering());
        ClickTarget();
        HoldAlt(false);
    });

    private (string Words, Action Deed)[] Deeds =>
    [
        ("W A S D", () => Hold(Key.W, 1.4)),
        ("Look round", LookAbout),
        ("Something useful", () => GoToArrow()),
        ("pick up", () => Tap(Key.E)),
        ("open crafting", () => Tap(Key.C)),
        ("open your bag", () => Tap(Key.I)),
        ("open building", () => Tap(Key.B)),
        ("open the journal", () => Tap(Key.J)),
        ("Choose", ClickTarget),
        ("Open the plans", ClickTarget),
        ("Press this", ClickTarget),
        ("Take it", ClickTarget),
        ("close ", () => Tap(Key.Escape)),
        ("He won't leave", () => Beat(MobType.Fox)),
        ("Nothing is wasted", TakeAll),
        ("put up the post", () => Builds(new(5, 0, 5))),
        ("put up the bed", () => Builds(new(-4, 0, 6))),
        ("Your eyes are closing", () => GoToArrow()),
        ("go to the spirit world", () => Tap(Key.F)),
        ("Somebody is waiting", () => GoToArrow(within: 2.4f)),
        ("speak with Veles", () => Tap(Key.E)),
        ("Hear him out", TalkToTheEnd),
        ("wake up", () => Tap(Key.Enter)),
    ];

    /// <param name="answer">Gets the text of each lesson, and the action that it asks for.</param>
    private void Learns(Action<string, Action> answer)
    {
        var lesson = "";
        for (var deeds = 0; HasLesson; deeds++)
        {
            Assert.True(deeds < 100, $"There is no way on from '{lesson}'.");
            Step(50);
            lesson = Game.In(() => string.Join(' ', Overlay.SceneObject.AllBelow<LessonBubble>()
                .SelectMany(words => words.SceneObject.AllBelow<Label>())
                .Select(label => label.Text)));
            if (Deeds.FirstOrDefault(one => lesson.Contains(one.Words, StringComparison.Ordinal)).Deed is { } deed)
                answer(lesson, deed);
        }
    }

    private void TurnAway()
    {
        Tap(Key.Escape);
        // In a screen, the first press closes it, and the second opens the menu before the lesson has changed.
        if (!Game.In(() => Game.Bean<IGameplayMenuView>().IsActive()))
            Tap(Key.Escape);
        Step(60);
        if (Game.In(() => Game.Bean<IGameplayMenuView>().IsActive()))
            Click("BACK TO GAME");
    }

    private void Builds(Vector3 place)
    {
        LookAt(Position + place);
        PutUp();
    }

    private bool Says(string words) =>
        Overlay.Parts.Lesson.AllBelow<Label>().Any(label => label.Text.Contains(words, StringComparison.Ordinal));
}
