using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>
/// How the player's hands reach the world. Each on-screen control has its twin of keyboard or mouse on the same object, so
/// whoever hides or resets one has both.
/// </summary>
internal static class HudHands
{
    private const float LookSensitivity = 20;

    public static void Build(ObjectBuilder hands, CommonGameView view, HudParts parts)
    {
        InputTouchPad look = null!;
        hands.With<DesktopControls>()
            .Element("Look", pad => pad.Stretch(new Padding(620, 150, 620, 0)).Picture(null, Color.Clear, isHit: true)
                .With(out look, look => look.Sensitivity = LookSensitivity).With<MouseLookInput>())
            .Element("Walk", Walk)
            .Element("Attack", button => button.Disc(36, 130, "crossed-swords")
                .With<InputShootButton>(attack => attack.TouchPad = look).With<MouseButtonInput>())
            .Element("Jump", button => button.Disc(184, 100, "jump-across").Holds(InputType.Jump, Key.Space))
            .Element("Sprint", button => button.Disc(302, 100, "run").Holds(InputType.Sprint, Key.LeftShift))
            .Element("Weapon", button => button.Disc(420, 100, "open-palm").Holds(InputType.SwitchWeapon, Key.Q));
        AddKeys(hands, view, parts);
    }

    private static void Walk(ObjectBuilder area)
    {
        area.Pin(Anchor.BottomLeft, 60, 270, 320, 320).Picture(null, Color.Clear, isHit: true)
            .With<InputJoyStick>(out var stick, stick => stick.Sensitivity = 1).With<KeyMoveInput>()
            .Element("Base", part => part.Stretch(40).Picture(out var image, new BoxSprite(Dyes.Soot.WithAlpha(0.5f), 120)).Kept<Image>(_ => stick.Base = image)
                .Element("Thumb", thumb => thumb.Pin(Anchor.Centre, 0, 0, 96, 96).Picture(out var image, new BoxSprite(Dyes.Cream.WithAlpha(0.7f), 48))
                    .Kept<Image>(_ => stick.Thumb = image)));
    }

    private static void AddKeys(ObjectBuilder hands, CommonGameView view, HudParts parts)
    {
        hands.With<KeyButtonInput>(back => (back.Key, back.Target) = (Key.Enter, () => (parts.ResurrectButton.Active ? parts.ResurrectButton : parts.WakeUpButton).Get<Button>()));
        foreach (var (index, (key, _)) in HudTemplates.DeedKeys.Index())
            hands.With<KeyButtonInput>(input => (input.Key, input.Target) = (key, () => parts.InteractMenu.GetButton(index)));
        foreach (var (index, (key, _)) in HudTemplates.FindKeys.Index())
            hands.With<KeyButtonInput>(input => (input.Key, input.Target) = (key, () => FindButton(view, index)));
    }

    private static Button? FindButton(CommonGameView view, int index)
    {
        var list = view.SceneObject.Find("Finds")!;
        return index < list.Children.Count ? list.Children[index].Get<Button>() : null;
    }

    /// <summary>A round place for a thumb in the lower right corner.</summary>
    private static ObjectBuilder Disc(this ObjectBuilder button, float x, float size, string icon) => button
        .Pin(Anchor.BottomRight, x, 30, size, size).Picture(Looks.RoundShade, isHit: true)
        .Element("Icon", part => part.Stretch(size / 4).Icon(icon, Dyes.Cream));

    private static ObjectBuilder Holds(this ObjectBuilder button, InputType type, Key key) => button
        .With<InputButton>(input => (input.Type, input.RaiseOnUp) = (type, true))
        .With<KeyAxisInput>(input => (input.Type, input.More) = (type, key));
}
