using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Indicators;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen over the running game. Its middle stays free, so that the player sees the world.</summary>
internal static class HudScreen
{
    public static void Build(ObjectBuilder screen, HudParts parts)
    {
        screen.With<CommonGameUIController>().With<CommonGameView>(out var view)
            .With<Legend>(out var legend, made => made.Key = GameKeys.Legend).Inactive();
        (view.Parts, parts.Legend) = (parts, legend);
        screen
            .Element("Marks", place => place.Kept(built => parts.MarksPlace = built)
                .Element("Mark", mark => Mark(mark, parts)))
            .Element("Crosshair", part => part.Pin(Anchor.Centre, 0, 0, 10, 10)
                .Picture(new LayeredSprite(new BoxSprite(Theme.Soot.WithAlpha(0.6f), 5), new Inset(2, new BoxSprite(Theme.Cream, 3))))
                .Kept(built => parts.CrossHair = built))
            .Element("Vitals", state => Vitals(state, parts))
            .Element("Work", Work)
            // Below all that follows, as fingers turn the view wherever they touch no other element.
            .Element("Controls", part => Controls(part, view, parts))
            .Element("Story", part => StoryScreen.Build(part, view, parts))
            .Element("Actions", part => Actions(part, parts))
            .Element("Keys on things", part => KeysOnThings(part, parts))
            .Element("Finds", Finds)
            .Element("Return", part => part.Pin(Anchor.Top, 0, StoryScreen.Lowest, 900, 60)
                .Title("", 44, Theme.Cream, Anchor.Centre).OverWorld().Inactive().Kept<Label>(label => parts.ReturnToBattle = label))
            .Element("Resurrect", part => part.Pin(Anchor.Bottom, 0, 210, 520, 76)
                .Button(out var button, ButtonKind.Red, "RESURRECT", "spark-spirit", 32).Translated().Inactive()
                .Kept(built => (parts.ResurrectButton, button.Clicked) = (built, view.OnResurrectButtonClicked))
                .Element("Key", key => key.Key("Enter").Pin(Anchor.Right, 18, 0, 74, 34))
                .Element("Advice", text => text.Pin(Anchor.Bottom, 0, -48, 1000, 36).Bold("HINT TOMB", 26, Theme.Cream, Anchor.Centre)
                    .OverWorld().Shrinks().Translated()
                    .Inactive().Kept(built => parts.TombAdvice = built)))
            .Element("Debug", part => Debug(part, parts));
    }

    private static void Mark(ObjectBuilder element, HudParts parts) => element.Size(200, 80).With<DefaultMark>(out var mark).Inactive()
        .Element("Sign", sign => sign.Pin(Anchor.Top, 0, 0, 38, 38).Icon("mark:honey"))
        .Element("Distance", text => text.Pin(Anchor.Bottom, 0, 6, 200, 30).Bold("", 22, Theme.Cream, Anchor.Centre).OverWorld()
            .Kept<Label>(label => (mark.DistanceText, parts.Mark) = (label, mark)));

    /// <summary>
    /// Shows the player's health, stamina and effects, in the same corner of the game's screen and of the screen for placing
    /// pieces.
    /// </summary>
    internal static void Vitals(ObjectBuilder state, HudParts parts)
    {
        state.Pin(Anchor.BottomLeft, 36, 36, 420, 190).With<PlayerIndicators>(out var indicators);
        indicators.EffectSlot = state.Built.Engine.Templates[HudTemplates.Effect];
        (indicators.HealthHeightSprite, indicators.HealthMediumSprite, indicators.HealthLowSprite) =
            (new LiquidSprite(Color.Hex("D9503F"), Theme.Red), new LiquidSprite(Color.Hex("E08A3C"), Color.Hex("B45F1E")),
                new LiquidSprite(Color.Hex("F0503C"), Color.Hex("7E1C16")));
        state
            .Element("Effects", row => row.Pin(Anchor.BottomLeft, 12, 92, 900, 84).Row(gap: 14)
                .Kept(built => parts.Legend.Changing = indicators.EffectsHolder = built))
            .Element("Health", row => row.Pin(Anchor.BottomLeft, 0, 44, 374, 32)
                .Element("Bar", part => part.Stretch(new Padding(44, 0, 0, 0)).Bar(out var bar, Color.Hex("D9503F"), Theme.Red)
                    .Kept<ValueBar>(_ => indicators.Health = bar))
                .Element("Icon", part => part.Pin(Anchor.Left, 0, 0, 38, 38).Icon("hearts:red"))
                .Means(parts, "HEALTH", Anchor.Right, -170, 0))
            .Element("Stamina", row => row.Pin(Anchor.BottomLeft, 0, 0, 374, 32).Inactive().Kept(built => indicators.StaminaRow = built)
                .Element("Bar", part => part.Stretch(new Padding(44, 4, 0, 4)).Bar(out var bar, Color.Hex("EDBE57"), Color.Hex("C98828"))
                    .Kept<ValueBar>(_ => indicators.Stamina = bar))
                .Element("Icon", part => part.Pin(Anchor.Left, 0, 0, 36, 36).Icon("run:honey"))
                .Means(parts, "Stamina/MaxStamina", Anchor.Right, -170, 0));
    }

    /// <summary>Shows the progress of gathering.</summary>
    private static void Work(ObjectBuilder place) => place.Pin(Anchor.Bottom, 0, 176, 360, 40).With<GatheringBar>(out var work)
        .Element("Progress", part => part.Inactive()
            .Element("Line", line => line.Stretch(new Padding(46, 12, 0, 12)).ThinBar(out var bar, Theme.Honey, Theme.Soot.WithAlpha(0.8f))
                .Kept<ValueBar>(_ => work.Bar = bar))
            .Element("Icon", icon => icon.Pin(Anchor.Left, 0, 0, 36, 36).Icon("axe-swing:honey"))
            .Kept(built => work.Row = built));

    private static void Actions(ObjectBuilder list, HudParts parts)
    {
        list.Pin(Anchor.Right, 240, -122, 360, 235).Column(align: Anchor.Bottom).With<InteractMenuController>(out var menu)
            .Element("Offers", offers => menu.OptionsHolder = offers.Size(0, 0).Fits(Fit.Height).Column(gap: 10))
            // With many options, the menu grows upwards, and not down onto the list of things that lie here.
            .Element("Rest", rest => rest.Size(0, 0).Grows());
        menu.Rows = HudTemplates.InteractionKeys.Length;
        (menu.InteractElement, parts.InteractMenu) = (list.Built.ModelOf<InteractElementView>(HudTemplates.Deed), menu);
    }

    private static void KeysOnThings(ObjectBuilder place, HudParts parts)
    {
        var caps = new List<SceneObject>();
        foreach (var (_, name) in HudTemplates.InteractionKeys)
            place.Element(name, cap => cap.Key(name, 30).Inactive().Kept(caps.Add));
        place.With<OfferCaps>(made => (made.Menu, made.Caps, made.ToolBar) = (parts.InteractMenu, caps, parts.Weapons.SceneObject));
    }

    private static void Finds(ObjectBuilder list)
    {
        list.Pin(Anchor.BottomRight, 36, 36, 340, 400).Column(gap: 8, align: Anchor.Bottom).With<LootMenuController>()
            .With<LootMenuView>(out var view).Inactive();
        (view.OptionsHolder, view.InteractElement) = (list, list.Built.ModelOf<InteractElementView>(HudTemplates.Find));
    }

    /// <summary>Adds everything that is hidden while another screen is open.</summary>
    private static void Controls(ObjectBuilder controls, CommonGameView view, HudParts parts)
    {
        parts.Controls = controls;
        controls
            .Element("Action controls", part => ActionControls.Build(part, view, parts))
            .Element("Tools", bar => HudToolBar.Build(bar, view, parts))
            .Element("Corner", corner => HudCorner.Build(corner, view, parts))
            // Invisible, as developers open it with a key.
            .Element("Developer", door => door.Pin(Anchor.TopLeft, 0, 0, 0, 0)
                .With<Button>(button => button.Clicked = view.ToggleDebugButtonPressed)
                .With<KeyButtonInput>(input => (input.Key, input.Target) = (GameKeys.Developer, () => door.Built.Get<Button>())));
    }

    private static void Debug(ObjectBuilder panel, HudParts parts) => panel.Pin(Anchor.Left, 36, 60, 420, 420)
        .With<DebugOverlay>(out var overlay).Column(gap: 6)
        .Element("Biome", text => text.Fits(Fit.Height).Paragraph("", 20, color: Theme.Cream).OverWorld()
            .Kept<Label>(label => overlay.BiomeLabel = label))
        .Element("Comfort", text => text.Fits(Fit.Height).Paragraph("", 20, color: Theme.Cream).OverWorld()
            .Kept<Label>(label => overlay.ComfortLabel = label))
        .Element("Resources", text => text.Fits(Fit.Height).Paragraph("", 20, color: Theme.Cream).OverWorld()
            .Kept<Label>(label => overlay.ResourcesLabel = label))
        .Kept(built => parts.Debug = built);
}
