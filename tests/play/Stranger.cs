using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Tests.Play;

/// <summary>
/// Somebody who plays the real game from its first scene on, through what a player has: sees what is written on the screen,
/// clicks it, and presses keys.
/// </summary>
internal sealed class Stranger : IDisposable
{
    /// <summary>What brings one on, screen after screen, into one's own world.</summary>
    private static readonly string[] onwards = ["Accept and play", "Skip", "Enter the world", "Play alone"];

    public Stranger(EngineOptions? options = null)
    {
        Game = new TestGame(options, GameContent.AddTo);
        Game.Open(GameContent.FirstScene);
    }

    public TestGame Game { get; }

    public InputScript Hand => Game.Engine.Module<InputDevices>().Script;

    public NetworkPlayer? Avatar => Game.In(() => SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer());

    public Vector3 Position => Game.In(() => Avatar!.Transform.Position);

    public bool IsIn(string scene) => Game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;

    /// <summary>Goes on through all screens of a first or later start until the player stands in the world.</summary>
    public void PlayAlone()
    {
        for (var tries = 0; Game.In(() => !IsIn("GameScene") || Avatar?.GetRigidbody().IsKinematic != false); tries++)
        {
            Assert.True(tries < 400, "The world doesn't open.");
            if (Clickables().FirstOrDefault(one => onwards.Intersect(one.Words).Any()).Element is { } next)
                Hand.Click(Middle(next));
            Game.Step(5);
        }
        Game.AssertNoBeanWaits();
    }

    /// <summary>Everything that a click would reach now, by its words and the name of its element.</summary>
    public IEnumerable<(string[] Words, SceneObject Element)> Clickables() =>
        from widget in All<Widget>()
        let element = widget.SceneObject
        let hit = Game.Engine.Module<UserInterface>().ElementAt(Middle(element))
        where hit?.GetAbove<Widget>() == widget
        select (element.AllBelow<Label>().Select(label => label.Text).ToArray(), element);

    /// <summary>Clicks what is called so, by its words or by its element's name, as soon as it can be clicked.</summary>
    public void Click(string name)
    {
        SceneObject? found = null;
        Game.Until(
            () => (found = Clickables().FirstOrDefault(one => one.Words.Contains(name) || one.Element.Name == name).Element) is not null,
            what: $"Something to click called '{name}'");
        Click(found!);
    }

    public void Click(SceneObject element)
    {
        Hand.Click(Game.In(() => Middle(element)));
        Game.Step(4);
    }

    /// <summary>Clicks one after the other of the elements of that name, until these words are to be read.</summary>
    public SceneObject Find(string name, string words)
    {
        foreach (var element in Clickables().Where(one => one.Element.Name == name).Select(one => one.Element).ToArray())
        {
            Click(element);
            if (Words().Contains(words))
                return element;
        }
        throw new KeyNotFoundException($"None of {name} is '{words}'.");
    }

    public IEnumerable<string> Words() => All<Label>().Select(label => label.Text);

    public void Tap(Key key)
    {
        Hand.Tap(key);
        Game.Step(3);
    }

    /// <summary>Gives up the cursor to the screen, or takes it back.</summary>
    public void HoldAlt(bool held)
    {
        if (held)
            Hand.Press(Key.LeftAlt);
        else
            Hand.Release(Key.LeftAlt);
        Game.Step(3);
    }

    /// <summary>Runs to within a metre of a place, steering with the mouse.</summary>
    public void RunTo(Vector3 place, float within = 1)
    {
        Hand.Press(Key.W);
        Game.Until(() =>
        {
            var way = Maths.Flat(place - Avatar!.Transform.Position);
            if (way.Length() < within)
                return true;
            var forward = Maths.Flat(SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraForward());
            Hand.MoveBy(new(Math.Clamp(Maths.SignedAngle(forward, way, Vector3.UnitY), -20, 20), 0));
            return false;
        }, seconds: 60, what: $"Running to {place}");
        Hand.Release(Key.W);
        Game.Step(25);
    }

    public void Dispose() => Game.Dispose();

    private IEnumerable<T> All<T>() where T : class =>
        Game.Engine.Scenes.Open.Append(Game.Engine.Scenes.Persistent).SelectMany(scene => scene.Roots).SelectMany(root => root.AllBelow<T>());

    private static Vector2 Middle(SceneObject element)
    {
        var place = element.Rect().ScreenRect;
        return new(place.X + place.Width / 2, place.Y + place.Height / 2);
    }
}
