using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The weapon in hand, and the screens for all that the player makes and carries.</summary>
internal static class HudToolBar
{
    private const float Cell = 92;
    private const int Emotes = 4;

    private static readonly Sprite nothing = new Stacked();

    /// <summary>On the canvas, where it hears the keys whatever screen is open.</summary>
    public static void AddKeys(ObjectBuilder canvas, CommonGameView view) => canvas.With<ScreenKeys>(keys => keys.Keys =
    [
        (Key.I, view.Parts.InventoryButton, view.OpenCloseInventory),
        (Key.C, view.Parts.CraftButton, view.OpenCloseCraft),
        (Key.B, view.Parts.BuildButton, view.OpenCloseBuilding),
        (Key.J, view.Parts.QuestButton, view.ToggleQuestButtonPressed),
    ]);

    public static void Build(ObjectBuilder place, CommonGameView view, HudParts parts)
    {
        var lit = new List<ToolBarSpriteContainer>();
        place.Element("Bar", bar =>
        {
            bar.Built.Rect().Pin(Anchor.Bottom, 0, 22, 0, 120);
            bar.Fits(Fit.Width).Plate().Row(gap: 8, padding: 14)
                .Element("Weapon", slot => Tool(slot, null, "Q", Key.None, "open-palm:cream", null, lit, image => parts.WeaponIcon = image))
                .Element("Inventory", slot => Tool(slot, view.OpenCloseInventory, "I", Key.None, "knapsack:hide", ToolBarButtonsType.Inventory, lit).Kept(built => parts.InventoryButton = built))
                .Element("Craft", slot => Tool(slot, view.OpenCloseCraft, "C", Key.None, "crafting:wood", ToolBarButtonsType.Craft, lit)
                    .Kept(built => parts.CraftButton = built).Tracked(TrackUIElement.HandCraftButtonTrack))
                .Element("Build", slot => Tool(slot, view.OpenCloseBuilding, "B", Key.None, "hammer-nails:wood", ToolBarButtonsType.Build, lit).Kept(built => parts.BuildButton = built)
                    .Tracked(TrackUIElement.BuildButtonTrack))
                .Element("Journal", slot => Tool(slot, view.ToggleQuestButtonPressed, "J", Key.None, "open-book:cream", null, lit)
                    .Kept(built => parts.QuestButton = built)
                    .Element("Glow", glow => glow.Picture(Looks.Chosen).Inactive().Kept(built => parts.QuestGlow = built))
                    .Tracked(TrackUIElement.QuestsButtonTrack, "present"))
                .Element("Emotes", slot => Tool(slot, view.OpenHideEmotionsPanel, "G", Key.G, "shaking-hands:cream", ToolBarButtonsType.Emotion, lit).Kept(built => parts.EmoteButton = built));
        });
        parts.DefaultWeaponIcon = Icons.Get("open-palm:cream");
        parts.ToolBar = new(lit);
        place.Element("Emote bar", bar => EmoteBar(bar, view, parts))
            .Element("Reward", part => part.Pin(Anchor.Bottom, 0, 156, 360, 64)
                .Button(ButtonKind.Red, "GET REWARD", "present", clicked: view.GetRewardBtnClick).Translated().Inactive()
                .Kept(built => parts.RewardButton = built));
    }

    private static ObjectBuilder Tool(
        ObjectBuilder slot, Action? clicked, string keyName, Key key, string icon, ToolBarButtonsType? type, List<ToolBarSpriteContainer> lit, Action<Image>? keep = null)
    {
        slot.Size(Cell, Cell).Picture(Looks.Slot, isHit: true)
            .With<Button>(out var button, button => (button.Clicked, button.Sinks) = (clicked, 0));
        slot.Element("Icon", part => part.Stretch(16).Picture(out var image, Icons.Get(icon)).Kept<Image>(_ => keep?.Invoke(image)))
            .Element("Lit", part => part.Picture(out var mark, nothing).Kept<Image>(_ =>
            {
                if (type is { } shown)
                    lit.Add(new(shown, mark, Looks.Chosen, nothing));
            }))
            .Element("Key", text => text.Stretch(new Padding(10, 0, 0, 6)).Bold(keyName, 20, Dyes.QuietCream, Anchor.TopLeft).OverWorld());
        if (key != Key.None)
            slot.With<KeyButtonInput>(input => (input.Key, input.Target) = (key, () => button));
        return slot;
    }

    private static void EmoteBar(ObjectBuilder bar, CommonGameView view, HudParts parts)
    {
        bar.Built.Rect().Pin(Anchor.Bottom, 0, 154, 0, 108);
        bar.Fits(Fit.Width).Plate().Row(gap: 8, padding: 12).With<EmoteBar>(out var emotes).Inactive();
        var cells = new List<ItemSlot>();
        for (var i = 0; i < Emotes; i++)
        {
            var index = i;
            bar.Element($"{i + 1}", cell => cell.Size(84, 84).Slot(out var slot, "open-palm")
                .Kept<SlotWidget>(widget => widget.Clicked = () => view.Emote(index)).Kept<ItemSlot>(_ => cells.Add(slot)));
        }
        (emotes.Cells, parts.Emotes) = (cells, emotes);
    }
}
