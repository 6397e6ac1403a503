using System.Numerics;

namespace Drelan.Kesh.Tests.Engine.Interface;

/// <summary>A game with one canvas. The screen has as many pixels as the canvas has units.</summary>
internal sealed class InterfaceGame : IDisposable
{
    private readonly TestGame game = new(new() { Width = 1920, Height = 1080 });

    public InterfaceGame(Action<ObjectBuilder> build)
    {
        game.Open(scene => scene.Object(InterfaceBuilding.Element("Canvas"), canvas =>
        {
            canvas.With<Canvas>();
            build(canvas);
        }));
        game.Step();
    }

    public GameEngine Engine => game.Engine;

    public InputScript Hand => Engine.Module<InputDevices>().Script;

    public UserInterface Interface => Engine.Module<UserInterface>();

    public SceneObject this[string path] => Engine.Scenes.Active.Find("Canvas")!.Find(path)!;

    /// <summary>Returns the place of an element on the screen as "x y width height".</summary>
    public string Place(string path)
    {
        var rect = game.In(() => this[path].Rect().ScreenRect);
        return FormattableString.Invariant($"{rect.X:0.#} {rect.Y:0.#} {rect.Width:0.#} {rect.Height:0.#}");
    }

    public void Step(int frames = 1) => game.Step(frames);

    public void In(Action code) => game.In(code);

    /// <summary>Moves the mouse to a place within one frame.</summary>
    public void MoveTo(float x, float y)
    {
        Hand.MoveTo(new Vector2(x, y));
        Step();
    }

    public void Press()
    {
        Hand.Press(MouseButton.Left);
        Step();
    }

    public void Release()
    {
        Hand.Release(MouseButton.Left);
        Step();
    }

    public void Dispose() => game.Dispose();
}
