using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Performance;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The page of the options that lists all keys or, for players who use fingers, all on-screen controls.</summary>
internal static class KeysPage
{
    private static readonly (string[] Caps, string Meaning)[] keys =
    [
        (["W", "A", "S", "D"], "WALK"),
        ([KeyHints.Move, KeyHints.Arrows], "LOOK ROUND"),
        ([KeyHints.Click, GameKeys.Name(GameKeys.Strike)], "STRIKE"),
        ([GameKeys.Name(GameKeys.Jump)], "JUMP"),
        ([GameKeys.Name(GameKeys.Run)], "RUN AND DODGE"),
        ([GameKeys.Name(GameKeys.NextWeapon)], "NEXT WEAPON"),
        ([.. HudTemplates.InteractionKeys.Select(key => key.Name)], "DO WHAT IS OFFERED"),
        ([GameKeys.Name(GameKeys.MoreOffers)], "SEE MORE OFFERS"),
        ([.. HudTemplates.LootKeys.Select(key => key.Name)], "PICK UP"),
        ([GameKeys.Name(GameKeys.Emotes)], "GESTURES"),
        ([GameKeys.Name(GameKeys.Bag)], "BAG"),
        ([GameKeys.Name(GameKeys.Crafting)], "CRAFTING"),
        ([GameKeys.Name(GameKeys.Building)], "BUILDING"),
        ([GameKeys.Name(GameKeys.Journal)], "JOURNAL"),
        ([GameKeys.Name(GameKeys.Map)], "MAP"),
        ([GameKeys.Name(GameKeys.Way)], "SHOW THE WAY"),
        ([GameKeys.Name(GameKeys.Legend)], "MEANINGS"),
        ([GameKeys.Name(GameKeys.FreeMouse)], "FREE MOUSE"),
        (["Esc"], "MENU"),
        ([GameKeys.Name(FullscreenManager.SwitchKey)], "FULL SCREEN"),
    ];

    private static readonly (Sprite Control, string Meaning)[] controls =
    [
        (ControlSigns.Stick, "WALK"),
        (ControlSigns.Drag, "LOOK ROUND"),
        (Icons.Get(ControlIcons.Strike), "STRIKE"),
        (Icons.Get(ControlIcons.Jump), "JUMP"),
        (Icons.Get(ControlIcons.Run), "RUN AND DODGE"),
        (Icons.Get(ControlIcons.NextWeapon), "NEXT WEAPON"),
        (ControlSigns.Tap, "DO WHAT IS OFFERED"),
        (ControlSigns.Tap, "PICK UP"),
        (Icons.Get(ControlIcons.Emotes), "GESTURES"),
        (Icons.Get(ControlIcons.Bag), "BAG"),
        (Icons.Get(ControlIcons.Crafting), "CRAFTING"),
        (Icons.Get(ControlIcons.Building), "BUILDING"),
        (Icons.Get(ControlIcons.Journal), "JOURNAL"),
        (Icons.Get("wayfarer"), "MAP"),
        (Icons.Get(ControlIcons.Menu), "MENU"),
    ];

    public static void Build(ObjectBuilder page) => page.With<HandSwitch>(out var hand)
        .Element("Keyboard", list => hand.ForKeys = List(list, keys, static (row, caps) =>
        {
            foreach (var cap in caps)
                row.Element(cap, key => key.Cap(cap, 34));
        }))
        .Element("Fingers", list => hand.ForFingers = List(list, controls, static (row, control) =>
            row.Element("Control", part => part.Control(control, 38))));

    private static SceneObject List<T>(ObjectBuilder list, (T Control, string Meaning)[] lines, Action<ObjectBuilder, T> draw)
    {
        var rows = (lines.Length + 1) / 2;
        for (var i = 0; i < lines.Length; i++)
        {
            var (control, meaning) = lines[i];
            list.Element(meaning, row => row.Pin(Anchor.TopLeft, i / rows * 450, i % rows * 44, 430, 40)
                // Keys stand side by side as on the keyboard, whatever the language.
                .Element("Keys", part =>
                    draw(part.Pin(Anchor.Left, 0, 0, 164, 38).Mirrors(false).Row(gap: 6, align: Anchor.Right), control))
                .Element("Meaning", text => text.Stretch(new Padding(182, 0, 0, 0)).Bold(meaning, 24, Theme.Ink).Shrinks().Translated()));
        }
        return list;
    }
}
