using System.Numerics;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>One of several players of the real game, who finds his way through its screens. The others play on meanwhile.</summary>
internal sealed class Companion
{
    private readonly TestRoom room;

    /// <summary>Comes to the menu as somebody who has played before.</summary>
    public Companion(TestRoom room)
    {
        this.room = room;
        Game = room.Add();
        Game.In(() => Game.Engine.Scenes.Load("GlobalContext"));
        room.Step();
        foreach (var key in new[] { "FirstGameStart", "CutSceneCompleted", "FirstCustomizationComplete", "FirstStartCustomization" })
            Game.Global<IPreferenceManager>().SaveValue(key, true);
        room.Until(() => IsIn("MenuScene"), what: "The menu");
    }

    public TestGame Game { get; }

    public NetworkPlayer Avatar => Game.Bean<IPlayerManager>().GetLocalPlayer()!;

    public Vector3 Position => Game.In(() => Avatar.Transform.Position);

    public IInventoryManager Bag => Game.Bean<IInventoryManager>();

    public static TestRoom NewRoom() => TestRoom.Apart(0, GameContent.AddTo);

    /// <summary>How many of them he carries.</summary>
    public int Count(string item) => Game.In(() => Bag.GetItemInventoryCount(item));

    public bool IsIn(string scene) => Game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;

    /// <summary>Opens the own world to others, and gives the code that the game's menu shows.</summary>
    public string Host()
    {
        Click("PLAY TOGETHER", "HOST GAME");
        Arrive();
        Tap(Key.Escape);
        Click("Field");
        Click("BACK TO GAME");
        return Game.Engine.Module<InputDevices>().Clipboard;
    }

    public void Visit(string code)
    {
        Click("PLAY TOGETHER", "JOIN GAME");
        Paste(code);
        Click("JOIN");
        Arrive();
    }

    public void Paste(string code)
    {
        Game.Engine.Module<InputDevices>().Clipboard = code;
        Click("Paste");
    }

    public void Leave()
    {
        Tap(Key.Escape);
        Click("LEAVE GAME", "Yes");
        room.Until(() => IsIn("MenuScene"), what: "The menu again");
    }

    public void Arrive() =>
        room.Until(() => IsIn("GameScene") && Game.In(() => Avatar is { } me && !me.GetRigidbody().IsKinematic), 90, "The player on the ground");

    /// <summary>Clicks elements of these names one after the other, each as soon as a click would reach it.</summary>
    public void Click(params string[] names)
    {
        foreach (var name in names)
        {
            Vector2? place = null;
            room.Until(
                () =>
                {
                    // Screens glide in: what still moves would be missed.
                    var before = place;
                    place = Game.In(() => Reachable(name));
                    return place is not null && place == before;
                }, what: $"A way to click '{name}'");
            Game.Engine.Module<InputDevices>().Script.Click(place!.Value);
            room.Step(3);
        }
    }

    public void Tap(Key key)
    {
        Game.Engine.Module<InputDevices>().Script.Tap(key);
        room.Step(3);
    }

    /// <summary>Everything that can be read on the screen, each text on a line.</summary>
    public string Read() => Game.In(() => string.Join('\n', Shown<Label>().Select(label => label.Text)));

    private IEnumerable<T> Shown<T>() where T : class =>
        Game.Engine.Scenes.Open.Append(Game.Engine.Scenes.Persistent).SelectMany(scene => scene.Roots).SelectMany(root => root.AllBelow<T>());

    /// <summary>The middle of such an element, unless something lies over it.</summary>
    private Vector2? Reachable(string name)
    {
        var screen = Game.Engine.Module<UserInterface>();
        foreach (var widget in Shown<Widget>().Where(widget => widget.SceneObject.Name == name))
            if (screen.ElementAt(Middle(widget.SceneObject))?.GetAbove<Widget>() == widget)
                return Middle(widget.SceneObject);
        return null;
    }

    private static Vector2 Middle(SceneObject element)
    {
        var place = element.Rect().ScreenRect;
        return new(place.X + place.Width / 2, place.Y + place.Height / 2);
    }
}
