using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Mission.GameCamera;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.UI;

/// <summary>
/// Controls on a screen of 1920 by 1080, where a unit is a pixel. Each control fills the square from 400, 400 to 600, 600.
/// </summary>
public sealed class ControlTests : IDisposable
{
    private readonly TestGame game = new(new() { Width = 1920, Height = 1080 });
    private readonly Dictionary<InputType, float> values = [];
    private SceneObject control = null!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("stick", 575, 500, "HorizontalMove 0.75 VerticalMove 0")]
    [InlineData("stick", 5000, 5000, "HorizontalMove 0.71 VerticalMove 0.71")]
    [InlineData("sideways stick", 550, 5000, "Horizontal 0.5")]
    [InlineData("button", 510, 500, "Jump 1")]
    [InlineData("shoot button", 692, 500, "Attack 1 Horizontal -0.1 Vertical 0")]
    [InlineData("pad", 692, 500, "Horizontal -0.1 Vertical 0")]
    [InlineData("map pad", 692, 500, "HorizontalScrollMap 0.1 VerticalScrollMap 0")]
    public void A_control_writes_the_pointer_movement_and_resets_when_it_is_hidden(string kind, float x, float y, string expected)
    {
        Open(o => Add(o, kind));
        var hand = game.Engine.Module<InputDevices>().Script;
        hand.MoveTo(new(500, 500));
        hand.Press(MouseButton.Left);
        game.Step();
        Assert.All(values, told => Assert.Equal(told.Key is InputType.Jump or InputType.Attack ? 1 : 0, told.Value, 3));
        hand.MoveTo(new(500, 501));
        game.Step();
        hand.MoveTo(new(500, 500));
        game.Step();
        hand.MoveTo(new(x, y));
        game.Step();
        Assert.Equal(expected, Told());

        game.In(() => control.SetActive(false));
        Assert.All(values.Values, value => Assert.Equal(0, value));
    }

    [Fact]
    public void Two_fingers_zoom_until_the_pad_is_hidden()
    {
        Open(o => o.With<PinchPad>(pad => pad.Sensitivity = 0.01f));
        var hand = game.Engine.Module<InputDevices>().Script;
        hand.Touch(1, new(420, 500));
        hand.Touch(2, new(580, 500));
        game.Step();
        hand.Touch(1, new(440, 500));
        game.Step();
        Assert.Equal("MapZoom 0.2", Told());

        hand.Touch(1, new(460, 500));
        game.Step();
        game.In(() => control.SetActive(false));
        Assert.Equal("MapZoom 0", Told());
    }

    /// <summary>Hardly any hand keeps the mouse quite still, and no finger stays at one point.</summary>
    [Fact]
    public void A_click_on_a_mark_of_the_map_counts_although_the_pointer_moves_a_little()
    {
        var clicks = 0;
        Open(o => o.With<MapInputTouchPad>(pad => pad.ActiveInStandalone = true)
            .Element("Mark", mark => mark.Pin(Anchor.Centre, 0, 0, 40, 40).With<Image>()
                .With<Button>(button => button.Clicked = () => clicks++)));
        var hand = game.Engine.Module<InputDevices>().Script;
        hand.MoveTo(new(500, 500));
        hand.Press(MouseButton.Left);
        game.Step();
        hand.MoveTo(new(501, 502));
        game.Step();
        hand.Release(MouseButton.Left);
        game.Step();
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(Key.LeftShift, Key.LeftShift)]
    [InlineData(Key.LeftShift, Key.RightShift)]
    [InlineData(Key.LeftControl, Key.RightControl)]
    public void Keys_move_the_player_until_their_control_is_hidden(Key set, Key pressed)
    {
        Open(o => o.With<KeyMoveInput>().With<KeyAxisInput>(key => (key.Type, key.More) = (InputType.Sprint, set)));
        var hand = game.Engine.Module<InputDevices>().Script;
        hand.Press(Key.W);
        hand.Press(Key.D);
        hand.Press(pressed);
        game.Step();
        Assert.Equal("HorizontalMove 0.71 Sprint 1 VerticalMove 0.71", Told());

        game.In(() => control.SetActive(false));
        Assert.Equal("HorizontalMove 0 Sprint 0 VerticalMove 0", Told());
    }

    [Fact]
    public void A_press_counts_even_if_the_previous_one_ended_in_the_same_frame()
    {
        Open(o => o.With<MouseLookInput>().With<MouseButtonInput>().With<KeyAxisInput>(key =>
            (key.Type, key.More) = (InputType.Jump, Key.Space)));
        game.Step();
        var presses = 0;
        foreach (var type in new[] { InputType.Attack, InputType.Jump })
            game.Bean<IInputManager>().SubscribeToInputEvent(type, value => presses += (int)value);
        var hand = game.Engine.Module<InputDevices>().Script;
        for (var i = 0; i < 3; i++)
        {
            hand.Release(MouseButton.Left);
            hand.Release(Key.Space);
            hand.Press(MouseButton.Left);
            hand.Press(Key.Space);
            game.Step();
        }
        Assert.Equal(6, presses);
    }

    [Theory]
    [InlineData(Key.Right, 1, 0)]
    [InlineData(Key.Up, 0, 1)]
    public void An_arrow_key_turns_the_camera_like_a_mouse_that_moves_in_its_direction(Key arrow, int x, int y)
    {
        Open(o => o.With<MouseLookInput>());
        game.Bean<ICameraManager>().GetCameraSensitivity().Returns(1);
        var hand = game.Engine.Module<InputDevices>().Script;
        game.Step();
        hand.Press(arrow);
        game.Step();
        var byKey = Direction();
        hand.Release(arrow);
        hand.MoveBy(new(x, y));
        game.Step();
        Assert.Equal(byKey, Direction());

        (int, int) Direction() => (Sign(InputType.Horizontal), Sign(InputType.Vertical));

        int Sign(InputType axis) => Math.Sign(values.GetValueOrDefault(axis));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(0.5f)]
    public void The_mouse_turns_the_camera_equally_far_at_any_frame_rate(float sensitivity)
    {
        Open(o => o.With<MouseLookInput>());
        var (camera, angles) = (game.Bean<ICameraManager>(), Vector2.Zero);
        camera.GetCameraSensitivity().Returns(sensitivity);
        camera.TurnBy(Arg.Do<Vector2>(turned => angles += turned));
        var hand = game.Engine.Module<InputDevices>().Script;
        game.Step();

        float Turned(float pixels, double seconds)
        {
            angles = default;
            hand.MoveBy(new(pixels, 0));
            game.Step(seconds: seconds);
            return -angles.X / sensitivity;
        }

        Assert.Equal(0.022f, Turned(10, 0.02), 1e-6f);
        Assert.Equal(0.022f, Turned(10, 0.2), 1e-6f);
        Assert.Equal(3.3f, Turned(1500, 0.02), 1e-4f);
        Assert.NotEqual(0, values[InputType.Horizontal]);
        Assert.Equal(0, Turned(0, 0.02));
        Assert.Equal(0, values[InputType.Horizontal]);
        Assert.True(game.Engine.Module<Screen>().CursorCaptured);

        // While the cursor is free, it points and turns nothing. That includes the frame in which it is captured again.
        hand.Press(Key.LeftAlt);
        game.Step();
        hand.Release(Key.LeftAlt);
        Assert.Equal(0, Turned(300, 0.02));
        Assert.Equal(0.022f, Turned(10, 0.02), 1e-6f);
    }

    private static void Add(ObjectBuilder o, string kind)
    {
        void Stick(string name, out Image image) => image = Part(o, name);

        switch (kind)
        {
            case "stick":
                Stick("Base", out var stickBase);
                Stick("Thumb", out var stickThumb);
                o.With<InputJoyStick>(stick => (stick.Base, stick.Thumb, stick.Sensitivity) = (stickBase, stickThumb, 1));
                break;
            case "sideways stick":
                Stick("Base", out var lineBase);
                Stick("Thumb", out var lineThumb);
                o.With<InputHorizontalJoyStick>(stick => (stick.Base, stick.Thumb, stick.Sensitivity) = (lineBase, lineThumb, 1));
                break;
            case "button":
                o.With<InputButton>(button => (button.Sensitivity, button.RaiseOnUp) = (2, true));
                break;
            case "shoot button":
                o.With<InputTouchPad>(out var pad, pad => pad.Sensitivity = 1).With<InputShootButton>(button => button.TouchPad = pad);
                break;
            case "pad":
                o.With<InputTouchPad>(pad => pad.Sensitivity = 1);
                break;
            case "map pad":
                o.With<MapInputTouchPad>(pad => pad.Sensitivity = 1);
                break;
        }
    }

    private static Image Part(ObjectBuilder o, string name)
    {
        o.Element(name, part => part.Pin(Anchor.Centre, 0, 0, 20, 20).With<Image>(image => image.IsHit = false));
        return o.Built.Child(name)!.Get<Image>()!;
    }

    private void Open(Action<ObjectBuilder> build)
    {
        game.Open(scene => scene
            .Object("Beans", o => o.With<InputManager>())
            .Object(InterfaceBuilding.Element("Canvas"), canvas => canvas
                .With<Canvas>()
                .Element("Control", o => build(o.Pin(Anchor.Centre, -460, -40, 200, 200).With<Image>())))
            .Object("Context", o => o.With<SceneContext>(context =>
            {
                context.IsTestContext = true;
                context.SingletonBeanPresetObjects = [scene.Scene.Find("Beans")!, scene.Scene.Find("Canvas")!];
            })));
        control = game.Engine.Scenes.Active.Find("Canvas")!.Child("Control")!;
        foreach (var type in Enum.GetValues<InputType>())
            game.Bean<IInputManager>().SubscribeToInputEvent(type, value => values[type] = value);
    }

    /// <summary>Returns the last value that was written to each channel.</summary>
    private string Told() => string.Join(' ', values.OrderBy(pair => pair.Key.ToString(), StringComparer.Ordinal)
        .Select(pair => $"{pair.Key} {(MathF.Round(pair.Value, 2) + 0f).ToString(CultureInfo.InvariantCulture)}"));
}
