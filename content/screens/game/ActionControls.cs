using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>
/// The controls for what the player does in the world besides moving: striking, changing weapons, and taking what is near.
/// </summary>
internal static class ActionControls
{
    public static void Build(ObjectBuilder screen, CommonGameView view, HudParts parts)
    {
        screen.Moves(out var look)
            .Element("Attack", button => button.Disc(36, 130, ControlIcons.Strike)
                .With<InputShootButton>(attack => attack.TouchPad = look).With<MouseButtonInput>()
                .With<KeyAxisInput>(key => (key.Type, key.More) = (InputType.Attack, GameKeys.Strike)))
            .Element("Weapon", button => button.Disc(420, 100, ControlIcons.NextWeapon).Holds(InputType.SwitchWeapon, GameKeys.NextWeapon));
        // When on-screen controls appear, the list of things that lie here makes room for the thumb, and the options for that list.
        screen.Kept<DesktopControls>(controls => controls.Shown = () =>
        {
            view.SceneObject.Find("Finds")!.Rect().Pin(Anchor.BottomRight, 36, 190, 340, 400);
            view.SceneObject.Find("Actions")!.Rect().Pin(Anchor.Right, 396, -122, 360, 235);
        });
        screen.With<KeyButtonInput>(back => (back.Key, back.Target) =
            (Key.Enter, () => (parts.ResurrectButton.Active ? parts.ResurrectButton : parts.WakeUpButton).Get<Button>()));
        foreach (var (index, key) in HudTemplates.InteractionKeys.Select(row => row.Key).Append(GameKeys.MoreOffers).Index())
            screen.With<KeyButtonInput>(input => (input.Key, input.Target) = (key, () => parts.InteractMenu.GetButton(index)));
        foreach (var (index, (key, _)) in HudTemplates.LootKeys.Index())
            screen.With<KeyButtonInput>(input =>
                (input.Key, input.Target) = (key, () => parts.Emotes.SceneObject.ActiveSelf ? null : FindButton(view, index)));
    }

    private static Button? FindButton(CommonGameView view, int index)
    {
        var list = view.SceneObject.Find("Finds")!;
        return index < list.Children.Count ? list.Children[index].Get<Button>() : null;
    }
}
