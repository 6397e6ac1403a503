using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Performance;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The page of the options that lists all keys.</summary>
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

    public static void Build(ObjectBuilder page)
    {
        var rows = (keys.Length + 1) / 2;
        for (var i = 0; i < keys.Length; i++)
        {
            var (caps, meaning) = keys[i];
            page.Element(meaning, row => row.Pin(Anchor.TopLeft, i / rows * 450, i % rows * 44, 430, 40)
                .Element("Keys", part =>
                {
                    part.Pin(Anchor.Left, 0, 0, 164, 38).Row(gap: 6, align: Anchor.Right);
                    foreach (var cap in caps)
                        part.Element(cap, key => key.Cap(cap, 34));
                })
                .Element("Meaning", text => text.Stretch(new Padding(182, 0, 0, 0)).Bold(meaning, 24, Theme.Ink).Shrinks().Translated()));
        }
    }
}
