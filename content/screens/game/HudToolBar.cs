using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The tool bar: the weapon in hand, and buttons for the screens of all that the player makes and carries.</summary>
internal static class HudToolBar
{
    private const float Cell = 84;

    /// <summary>How far badges stand out of a cell, in canvas units. More would cover the key of the next cell.</summary>
    private const int BadgeOver = 1;

    private static readonly Sprite nothing = new LayeredSprite();

    /// <summary>Adds the keys that open the big screens. They are on the canvas, as they must work whatever screen is open.</summary>
    public static void AddKeys(ObjectBuilder canvas, CommonGameView view) => canvas.With<ScreenKeys>(keys => keys.Keys =
    [
        (GameKeys.Bag, view.Parts.InventoryButton, view.OpenCloseInventory),
        (GameKeys.Crafting, view.Parts.CraftButton, view.OpenCloseCraft),
        (GameKeys.Building, view.Parts.BuildButton, view.OpenCloseBuilding),
        (GameKeys.Journal, view.Parts.QuestButton, view.ToggleQuestButtonPressed),
        (GameKeys.Map, view.Parts.MapContainer, view.OpenMapButtonClick),
    ]);

    public static void Build(ObjectBuilder place, CommonGameView view, HudParts parts)
    {
        var lit = new List<ToolBarSpriteContainer>();
        place.Element("Bar", bar =>
        {
            bar.Built.Rect().Pin(Anchor.Bottom, 0, 22, 0, 112);
            bar.Fits(Fit.Width).Plate().Row(gap: 8, padding: 14);
            Weapons(bar, parts);
            bar
                .Element("Seam", seam => seam.Size(14, Cell).Stitched(Embroidery.Dashes, 3.5f, Color.Hex("C9533F"))
                    .Kept(built => bar.With<RowSeam>(row => row.Seam = built)))
                .Element("Inventory", slot => Door(slot.Means(parts, "BAG", Anchor.Top, 0, -50, 90), view.OpenCloseInventory, GameKeys.Bag,
                        ControlIcons.Bag, ToolBarButtonsType.Inventory, lit)
                    .Kept(built => parts.InventoryButton = built))
                .Element("Craft", slot => Door(slot.Means(parts, "CRAFTING", Anchor.Top, 0, -50, 90), view.OpenCloseCraft,
                        GameKeys.Crafting, ControlIcons.Crafting, ToolBarButtonsType.Craft, lit)
                    .Kept(built => parts.CraftButton = built).Tracked(TrackUIElement.HandCraftButtonTrack, over: BadgeOver))
                .Element("Build", slot => Door(slot.Means(parts, "BUILDING", Anchor.Top, 0, -50, 90), view.OpenCloseBuilding,
                        GameKeys.Building, ControlIcons.Building, ToolBarButtonsType.Build, lit)
                    .Kept(built => parts.BuildButton = built).Tracked(TrackUIElement.BuildButtonTrack, over: BadgeOver))
                .Element("Journal", slot => Door(slot.Means(parts, "JOURNAL", Anchor.Top, 0, -50, 90), view.ToggleQuestButtonPressed,
                        GameKeys.Journal, ControlIcons.Journal, null, lit)
                    .Kept(built => parts.QuestButton = built)
                    .Element("Glow", glow => glow.Picture(Surfaces.Chosen).Inactive().Kept(built => parts.QuestGlow = built))
                    .Tracked(TrackUIElement.QuestsButtonTrack, "present", BadgeOver))
                .Element("Emotes", slot => Door(slot.Means(parts, "GESTURES", Anchor.Top, 0, -50, 90), view.OpenHideEmotionsPanel,
                        GameKeys.Emotes, ControlIcons.Emotes, ToolBarButtonsType.Emotion, lit)
                    .Kept(built => parts.EmoteButton = built)
                    .With<KeyButtonInput>(input => (input.Key, input.Target) = (GameKeys.Emotes, () => slot.Built.Get<Button>())));
            // The key is drawn last, so that the frame of a lit slot does not cover it.
            foreach (var slot in bar.Built.Children)
                slot.Find("Key")?.SetLast();
        });
        parts.ToolBar = new(lit);
        place.Element("Emote bar", bar => EmoteBar(bar, view, parts))
            .Element("Reward", part => part.Pin(Anchor.Bottom, 0, 156, 360, 64)
                .Button(ButtonKind.Red, "GET REWARD", "present", clicked: view.GetRewardBtnClick).Translated().Inactive()
                .Kept(built => parts.RewardButton = built));
    }

    private static void Weapons(ObjectBuilder bar, HudParts parts)
    {
        bar.With<WeaponBar>(out var weapons, made => made.EmptyHand = Icons.Get("open-palm:cream"));
        var cells = new List<(ItemSlot, SceneObject)>();
        for (var i = 0; i < WeaponTabs.Count; i++)
        {
            var tab = i;
            bar.Element($"Weapon {tab + 1}", cell => cell.Size(Cell, Cell).Slot(out var face, "crossed-axes")
                .Kept<SlotWidget>(widget => widget.Clicked = () => weapons.Take(tab))
                .Element("Key", cap => Cap(cap, GameKeys.NextWeapon).Kept(built => cells.Add((face, built)))));
        }
        (weapons.Cells, parts.Weapons) = (cells, weapons);
    }

    /// <summary>Builds a button that opens one of the big screens.</summary>
    private static ObjectBuilder Door(ObjectBuilder slot, Action clicked, Key key, string icon, ToolBarButtonsType? type,
        List<ToolBarSpriteContainer> lit) => slot
        .Size(Cell, Cell).Picture(Surfaces.Slot, isHit: true).With<Button>(button => (button.Clicked, button.PressedOffset) = (clicked, 0))
        .Element("Icon", part => part.Stretch(16).Icon(icon))
        .Element("Lit", part => part.Picture(out var mark, nothing).Kept<Image>(_ =>
        {
            if (type is { } shown)
                lit.Add(new(shown, mark, Surfaces.Chosen, nothing));
        }))
        .Element("Key", cap => Cap(cap, key));

    /// <summary>Adds the sign of a key. It sits on the cell's edge, so that it covers no picture.</summary>
    private static ObjectBuilder Cap(ObjectBuilder cap, Key key, string? name = null) =>
        cap.Key(name ?? GameKeys.Name(key), 26).Pin(Anchor.TopLeft, -6, -10, 26, 26);

    private static void EmoteBar(ObjectBuilder bar, CommonGameView view, HudParts parts)
    {
        bar.Built.Rect().Pin(Anchor.Bottom, 0, 154, 0, 108);
        bar.Fits(Fit.Width).Plate().Row(gap: 8, padding: 12).With<EmoteBar>(out var emotes, made => made.Close = view.OpenHideEmotionsPanel)
            .Inactive();
        var cells = new List<ItemSlot>();
        foreach (var (index, (key, name)) in HudTemplates.LootKeys.Index())
            bar.Element(name, cell => cell.Size(84, 84).Slot(out var slot, "open-palm").Kept<ItemSlot>(_ => cells.Add(slot))
                .With<Button>(out var button, made => (made.Clicked, made.PressedOffset) = (() => view.Emote(index), 0))
                .With<KeyButtonInput>(input => (input.Key, input.Target) = (key, () => button))
                .Element("Key", cap => Cap(cap, key, name)));
        (emotes.Cells, parts.Emotes) = (cells, emotes);
    }
}
