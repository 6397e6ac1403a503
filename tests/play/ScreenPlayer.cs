using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>What all players of the real game in tests have in common: they read the screen, and use mouse and keys.</summary>
internal abstract class ScreenPlayer(TestGame game)
{
    public TestGame Game { get; } = game;

    public InputScript Hand => Game.Engine.Module<InputDevices>().Script;

    public NetworkPlayer? Avatar => Game.In(() => SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer());

    public Vector3 Position => Game.In(() => Avatar!.Transform.Position);

    public IInventoryManager Bag => Game.Bean<IInventoryManager>();

    protected bool StandsInWorld => Game.In(() => IsIn("GameScene") && Avatar?.GetRigidbody().IsKinematic == false
        && !Game.Global<ILoadingUIController>().IsOpen());

    /// <summary>Returns how many of an item are in the bag.</summary>
    public int Count(string item) => Game.In(() => Bag.GetItemInventoryCount(item));

    public bool IsIn(string scene) => Game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;

    /// <summary>Returns everything that can be read on the screen.</summary>
    public IEnumerable<string> Words() => All<Label>().Select(Read);

    /// <summary>
    /// Clicks elements one after the other, each as soon as a click can reach it. They are found by their words, or by their own
    /// names.
    /// </summary>
    public void Click(params string[] names)
    {
        foreach (var name in names)
        {
            var found = default(SceneObject);
            Until(() => (found = Clickable(name)) is not null, $"'{name}' can be clicked");
            Click(found!);
        }
    }

    public void Click(SceneObject element)
    {
        Click(Game.In(() => Middle(element)));
        Step(4);
    }

    /// <param name="place">Position in pixels from the lower left.</param>
    public virtual void Click(Vector2 place) => Hand.Click(place);

    /// <summary>Clicks one element with this name after the other until these words can be read, and returns the last one.</summary>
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

    public virtual void Tap(Key key)
    {
        Hand.Tap(key);
        Step(3);
    }

    /// <summary>Turns the mouse wheel over the list until the element with these words can be clicked.</summary>
    public void ScrollTo(string words)
    {
        Step(4);
        for (var turns = 0; !Clickables().Any(one => one.Words.Contains(words)); turns++)
        {
            Assert.True(turns < 30, $"'{words}' is in no list.");
            var list = All<ScrollView>().First(view => view.SceneObject.AllBelow<Label>().Any(label => Read(label) == words));
            Hand.MoveTo(Middle(list.SceneObject));
            Hand.TurnWheel(-1);
            Step(6);
        }
    }

    /// <summary>Holds the key that frees the cursor, or releases it.</summary>
    public void HoldAlt(bool held)
    {
        if (held)
            Hand.Press(Key.LeftAlt);
        else
            Hand.Release(Key.LeftAlt);
        Step(3);
    }

    /// <summary>Moves the mouse until a place is in the middle of the screen.</summary>
    public void LookAt(Vector3 place) => Until(() => TurnTo(place), $"The player looks at {place}");

    /// <summary>Moves the mouse for one frame. Returns whether the place is in the middle of the screen.</summary>
    public bool TurnTo(Vector3 place)
    {
        var camera = SceneContext.Instance.GetBean<ICameraManager>();
        var (forward, way) = (camera.GetGameCameraForward(), place - camera.GetGameCameraPosition());
        var aside = Maths.SignedAngle(Maths.Flat(forward), Maths.Flat(way), Vector3.UnitY);
        var down = (MathF.Asin(forward.Y) - MathF.Asin(Maths.Normal(way).Y)) * Maths.ToDegrees;
        Hand.MoveBy(new(Math.Clamp(aside, -20, 20) * 2, -Math.Clamp(down, -20, 20) * 2));
        return MathF.Abs(aside) < 1 && MathF.Abs(down) < 1;
    }

    /// <param name="kind">The tab of the building menu.</param>
    public void Choose(string kind, string plan)
    {
        Until(() => !Game.Global<ILoadingUIController>().IsOpen(), "The loading screen closes");
        Tap(Key.B);
        Click(kind);
        ScrollTo(plan);
        Click(plan, "Choose this");
        // An earlier click would count as the second one of a double click on the button.
        Step(18);
    }

    public void PutUp()
    {
        Step(5);
        ClickAim();
        Step(10);
    }

    /// <summary>Clicks for one frame, without moving the mouse to an element of the screen.</summary>
    public void ClickAim()
    {
        Hand.Press(MouseButton.Left);
        Step(1);
        Hand.Release(MouseButton.Left);
    }

    /// <summary>Makes one item. The screen for it must be open.</summary>
    public void Craft(string title)
    {
        Find("RecipeCell(Clone)", title);
        Click("Create");
        Until(() => !Words().Contains("Creating..."), $"'{title}' is made");
    }

    /// <summary>Goes back to the start menu.</summary>
    public void Leave()
    {
        Tap(Key.Escape);
        Click("LEAVE GAME", "Yes");
        Until(() => IsIn("MenuScene"), "The menu opens");
    }

    /// <summary>Returns everything that a click can reach now, with its words and its element.</summary>
    protected IEnumerable<(string[] Words, SceneObject Element)> Clickables() =>
        from widget in All<Widget>()
        let element = widget.SceneObject
        let hit = Game.Engine.Module<UserInterface>().ElementAt(Middle(element))
        where hit?.GetAbove<Widget>() == widget
        select (element.AllBelow<Label>().Select(Read).ToArray(), element);

    protected SceneObject? Clickable(string name) =>
        Clickables().FirstOrDefault(one => one.Words.Contains(name) || one.Element.Name == name).Element;

    protected IEnumerable<T> All<T>() where T : class =>
        Game.Engine.Scenes.Open.Append(Game.Engine.Scenes.Persistent)
            .SelectMany(scene => scene.Roots).SelectMany(root => root.AllBelow<T>());

    public abstract void Step(int frames);

    public abstract void Until(Func<bool> condition, string what, double seconds = 30);

    private static Vector2 Middle(SceneObject element)
    {
        var place = element.Rect().ScreenRect;
        return new(place.X + place.Width / 2, place.Y + place.Height / 2);
    }

    /// <summary>Reads a text as players see it: spaces that keep words on one line look like all others.</summary>
    private static string Read(Label label) => label.Text.Replace('\u00a0', ' ');
}
