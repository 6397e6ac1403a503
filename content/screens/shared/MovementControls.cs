using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Content.Screens;

/// <summary>
/// The controls for looking, walking, jumping and running. Every screen below which the game goes on has its own, since controls
/// rest while another screen lies above theirs. Each on-screen control has its keyboard or mouse control on the same object, so
/// that both are hidden and reset together.
/// </summary>
internal static class MovementControls
{
    private const float LookSensitivity = 20;

    /// <param name="screen">An element that fills the screen, below everything that can be clicked.</param>
    public static ObjectBuilder Moves(this ObjectBuilder screen) => screen.Moves(out _);

    /// <inheritdoc cref="Moves(ObjectBuilder)"/>
    /// <param name="screen">An element that fills the screen, below everything that can be clicked.</param>
    /// <param name="look">The pad for looking round. Buttons need it so that a finger on them can go on turning the view.</param>
    public static ObjectBuilder Moves(this ObjectBuilder screen, out InputTouchPad look)
    {
        InputTouchPad pad = null!;
        screen.With<DesktopControls>()
            .Element("Look", area => area.Stretch(new Padding(620, 0, 0, 0)).Picture(null, Color.Clear, isHit: true)
                .With(out pad, made => (made.Sensitivity, made.IsSpeed) = (LookSensitivity, true))
                .With<MouseLookInput>(mouse => mouse.FreeKey = GameKeys.FreeMouse))
            .Element("Walk", Walk)
            .Element("Jump", button => button.Disc(184, 100, ControlIcons.Jump).Holds(InputType.Jump, GameKeys.Jump))
            .Element("Sprint", button => button.Disc(302, 100, ControlIcons.Run).Holds(InputType.Sprint, GameKeys.Run));
        look = pad;
        return screen;
    }

    /// <summary>Turns the element into a round button for the thumb, in the lower right corner.</summary>
    public static ObjectBuilder Disc(this ObjectBuilder button, float x, float size, string icon) => button
        .Pin(Anchor.BottomRight, x, 30, size, size).Picture(Surfaces.RoundShade, isHit: true)
        .Element("Icon", part => part.Stretch(size / 4).Icon(icon, Theme.Cream));

    /// <summary>Makes the button hold down an input channel while it, or its key, is pressed.</summary>
    public static ObjectBuilder Holds(this ObjectBuilder button, InputType type, Key key) => button
        .With<InputButton>(input => (input.Type, input.RaiseOnUp) = (type, true))
        .With<KeyAxisInput>(input => (input.Type, input.More) = (type, key));

    private static void Walk(ObjectBuilder area)
    {
        area.Pin(Anchor.BottomLeft, 60, 270, 320, 320).Picture(null, Color.Clear, isHit: true)
            .With<InputJoyStick>(out var stick, stick => stick.Sensitivity = 1).With<KeyMoveInput>()
            .Element("Base", part => part.Stretch(40).Picture(out var image, new BoxSprite(Theme.Soot.WithAlpha(0.5f), 120))
                .Kept<Image>(_ => stick.Base = image)
                .Element("Thumb", thumb => thumb.Pin(Anchor.Centre, 0, 0, 96, 96)
                    .Picture(out var image, new BoxSprite(Theme.Cream.WithAlpha(0.7f), 48))
                    .Kept<Image>(_ => stick.Thumb = image)));
    }
}
