using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Effects;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screens that are shown when the player falls, sleeps, or walks among the spirits.</summary>
internal static class NightScreens
{
    public static void Fall(ObjectBuilder screen) => screen.With<BlackoutPanelView>(out var view).Inactive()
        .Element("Dark", dark => dark.Picture(null, Color.Clear, isHit: true).Kept<Image>(image => view.BlinkPanelImg = image))
        .Element("Text", text => text.Pin(Anchor.Centre, 0, 0, 1400, 200).Title("", 110, Color.Clear, Anchor.Centre)
            .Kept<Label>(label => view.MainText = label));

    /// <param name="hud">Gets the button that wakes the player up. It is pressed by a key of the game's screen, as a walking
    /// player has no free pointer.</param>
    public static void Sleep(ObjectBuilder screen, HudParts hud)
    {
        screen.With<SleepUIController>().With<SleepView>(out var view).With<SleepingSky>(out var sky, made => view.Sky = made).Inactive()
            .Element("Night", night => night.Picture(new GradientSprite(Color.Hex("070A14").WithAlpha(0.92f), Color.Hex("1B2136")
                .WithAlpha(0.8f)), isHit: true).Kept(built => view.Background = built)
                .Element("Day", day => day.Picture(out var light, new GradientSprite(Color.Hex("5E7FA8"), Color.Hex("C9BC94")))
                    .Kept(_ => sky.Day = light)))
            .Element("Sleeping", panel => panel.Pin(Anchor.Centre, 0, 0, 760, 420).Kept(built => view.SleepingPanel = built)
                .Element("Sky", place => place.Pin(Anchor.Top, 0, 60, 10, 10)
                    .Element("Moon", icon => icon.Pin(Anchor.Centre, 0, 0, 110, 110).Icon("night-sleep:frost")
                        .Seen(image => sky.Moon = image))
                    .Element("Sun", icon => icon.Pin(Anchor.Centre, 0, 0, 120, 120).Icon("sun:honey").Seen(image => sky.Sun = image)))
                .Element("Title", text => text.Pin(Anchor.Top, 0, 126, 700, 70).Title("SLEEPING", 56, Theme.Cream, Anchor.Centre)
                    .Translated())
                .Element("Bar", bar => bar.Pin(Anchor.Top, 0, 214, 520, 18).ThinBar(out var made, Theme.Frost, Theme.Soot.WithAlpha(0.8f))
                    .Kept<ValueBar>(_ => view.SleepBar = made))
                .Element("Comfort", text => text.Pin(Anchor.Top, 0, 250, 700, 34).Bold("", 26, Theme.Cream, Anchor.Centre).OverWorld()
                    .Kept<Label>(label => view.ComfortText = label))
                .Element("Wake up", button => button.Pin(Anchor.Bottom, 0, 20, 320, 68)
                    .Button(ButtonKind.Oak, "WAKE UP", "sunrise", clicked: view.WakeUpClick).Translated().With<DefaultButton>()))
            .Element("Among spirits", panel => panel.Pin(Anchor.Top, 0, StoryScreen.Lowest, 620, 130).Picture(Surfaces.Shade)
                .Kept(built => view.NavWalkingPanel = built)
                .Element("Text", text => text.Pin(Anchor.Top, 0, 12, 600, 40).Bold("WALKING NAV", 27, Theme.Cream, Anchor.Centre)
                    .Translated())
                .Element("Wake up", button => button.Pin(Anchor.Bottom, 0, 12, 400, 58)
                    .Button(ButtonKind.Oak, "WAKE UP", "sunrise", 25, view.WakeUpClick).Translated()
                    .Kept(built => hud.WakeUpButton = built)
                    .Element("Key", key => key.Key("Enter").Pin(Anchor.Right, 14, 0, 74, 34))));
    }
}
