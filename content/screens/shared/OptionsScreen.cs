using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The options for graphics, sounds, the camera and keys, each on a page of linen.</summary>
internal static class OptionsScreen
{
    public static void Build(ObjectBuilder screen)
    {
        screen.Dusk(0.5f).With<OptionsUiController>().With<OptionsView>(out var view).Inactive();
        var parts = view.Parts = new();
        screen.Element("Cloth", cloth =>
        {
            cloth.Pin(Anchor.Centre, 0, 0, 1060, 800).Linen()
                .Element("Title", text => text.Pin(Anchor.Top, 0, 30, 430, 70).Title("OPTIONS", 60, Theme.Red, Anchor.Centre).Shrinks()
                    .Translated())
                .Element("Thread", band => band.Pin(Anchor.Top, 0, 110, 900, 18).Stitched(Embroidery.Zigzag, 4))
                .Element("Language", choice => choice.Pin(Anchor.TopLeft, 90, 38, 200, 54).Choice(out var language)
                    .Kept(_ => parts.Language = language))
                .Element("Close", button => button.Pin(Anchor.TopRight, 26, 26, 44, 44)
                    .IconButton(out _, "cancel", Theme.QuietInk, view.CloseButtonClick))
                .Element("Tabs", tabs => Tabs(tabs, view, parts))
                .Element("Picture", page => Picture(page, parts))
                .Element("Sound", page => Sound(page, parts))
                .Element("Camera", page => Camera(page, parts))
                .Element("Keys", page => KeysPage.Build(page.Pin(Anchor.Top, 0, 226, 880, 440)))
                .Element("Done", button => button.Pin(Anchor.Bottom, 0, 36, 280, 68)
                    .Button(ButtonKind.Red, "DONE", clicked: view.CloseButtonClick).Translated())
                .Element("Keep prompt", part => KeepPrompt(part, parts));
            parts.Tabs = [.. parts.Tabs.Select(tab => tab with { Panel = cloth.Built.Find(PageOf(tab.TabType))! })];
        });
    }

    private static string PageOf(TabType tab) => tab switch
    {
        TabType.Settings => "Picture",
        TabType.Volume => "Sound",
        TabType.Camera => "Camera",
        _ => "Keys",
    };

    private static void Tabs(ObjectBuilder tabs, OptionsView view, OptionsParts parts)
    {
        var made = new List<TabContainer>();
        tabs.Pin(Anchor.Top, 0, 146, 880, 60).Row(gap: 20, stretches: true)
            .Element("1", tab => Tab(tab, TabType.Settings, "PICTURE", "window"))
            .Element("2", tab => Tab(tab, TabType.Volume, "SOUND", "sound-on"))
            .Element("3", tab => Tab(tab, TabType.Camera, "CAMERA", "binoculars"))
            .Element("4", tab => Tab(tab, TabType.Keys, "KEYS", "open-palm"));
        parts.Tabs = made;

        void Tab(ObjectBuilder tab, TabType type, string key, string icon)
        {
            tab.Size(0, 0).Grows().Picture(null, Color.Clear, isHit: true)
                .With<Button>(button => (button.Clicked, button.PressedOffset) = (() => view.OpenTab(type), 0));
            Label caption = null!;
            SceneObject mark = null!;
            tab.Element("Face", face => face.Row(gap: 10, align: Anchor.Centre)
                    .Element("Icon", part => part.Size(32, 32).Icon(icon, Theme.QuietInk))
                    .Element("Text", part => part.Size(0, 36).Fits(Fit.Width).Bold(key, 27, Theme.QuietInk).Translated()
                        .Kept<LocalizedText>(text => text.FingerKey = type == TabType.Keys ? "CONTROLS" : null)
                        .Kept<Label>(label => caption = label)))
                .Element("Mark", part => part.Kept(built => mark = built)
                    .Picture(new Inset(new(0, 0, 0, 55), new BoxSprite(Theme.Red, 2))));
            made.Add(new(type, mark, caption, mark));
        }
    }

    private static ObjectBuilder Page(ObjectBuilder page) => page.Pin(Anchor.Top, 0, 226, 880, 440).Column(gap: 12);

    private static void Picture(ObjectBuilder page, OptionsParts parts)
    {
        var presets = new List<Button>();
        var marks = new List<SceneObject>();
        Page(page)
            .Element("Head", head => head.Size(0, 44).Name("", 32, Theme.Ink, Anchor.Centre).Kept<Label>(label => parts.Header = label))
            .Element("Presets", row =>
            {
                row.Size(0, 60).Row(gap: 12, stretches: true);
                foreach (var key in (string[])["LOW", "MEDIUM", "HIGH", "CUSTOM"])
                    row.Element(key, button => button.Size(0, 0).Grows().Button(out var made, ButtonKind.Outlined, key, size: 25)
                        .Kept(_ => presets.Add(made)).Translated()
                        .Element("Chosen", mark => mark.Picture(Surfaces.Chosen).Kept(marks.Add)));
            })
            .Line("VIEW DISTANCE", 80, 600, slider => parts.RenderDistance = slider, 1, " m")
            .Line("DETAILS", 0.1f, 2, slider => parts.LodBias = slider)
            .Line("GRASS", 0, 3, slider => parts.GrassRate = slider, 1, "", whole: true)
            .Line("SMOOTHNESS", 1, 2, slider => parts.FrameRate = slider, 30, "", whole: true)
            .Line("SHARPNESS", 0.25f, 1, slider => parts.ScaleResolution = slider)
            .Element("Full screen", line => line.Size(0, 40).Switch(out var fullscreen, "FULL SCREEN", color: Theme.Ink)
                .Kept(built => (parts.Fullscreen = fullscreen).SceneObject.Find("Text")!.Add<LocalizedText>()));
        (parts.GraphicButtons, parts.ChosenMarks) = (presets, marks);
    }

    /// <summary>Asks whether to keep new graphics settings. The question covers the way out until the player has answered it.</summary>
    private static void KeepPrompt(ObjectBuilder part, OptionsParts parts)
    {
        part.Pin(Anchor.Bottom, 0, 22, 900, 96).Parchment().With<KeepSettingsPrompt>(out var prompt).Inactive()
            .Element("Question", text => text.Stretch(new Padding(30, 0, 470, 0)).Bold("", 26, Theme.Ink).Shrinks()
                .Kept<Label>(label => prompt.Question = label))
            .Element("Keep", button => button.Pin(Anchor.Right, 240, 0, 210, 60).Button(ButtonKind.Red, "KEEP", clicked: prompt.Keep)
                .Translated())
            .Element("Back", button => button.Pin(Anchor.Right, 20, 0, 210, 60)
                .Button(ButtonKind.Outlined, "BACK", clicked: prompt.TakeBack).Translated());
        parts.KeepPrompt = prompt;
    }

    private static void Sound(ObjectBuilder page, OptionsParts parts) => Page(page)
        .Line("MUSIC", 0, 1, slider => parts.MusicVolume = slider)
        .Line("SOUNDS", 0, 1, slider => parts.SoundVolume = slider)
        .Line("EFFECTS", 0, 1, slider => parts.EffectVolume = slider)
        .Line("VOICES", 0, 1, slider => parts.VoicesVolume = slider);

    private static void Camera(ObjectBuilder page, OptionsParts parts) => Page(page)
        .Line("TURNING", CameraManager.MinCameraSensitivityValue, 3, slider => parts.CameraSensitivity = slider)
        .Line("AIMING", CameraManager.MinCameraSensitivityValue, 3, slider => parts.BowCameraAiming = slider);

    /// <param name="factor">Factor by which the value is multiplied for the text behind the slider.</param>
    private static ObjectBuilder Line(this ObjectBuilder page, string key, float min, float max, Action<Slider> keep,
        float factor = 100, string unit = "%", bool whole = false) => page
        .Element(key, line => line.Size(0, 44)
            .Element("Name", text => text.Stretch(new Padding(0, 0, 560, 0)).Bold(key, 25, Theme.Ink).Translated())
            .Element("Slide", slide => slide.Stretch(new Padding(330, 0, 100, 0)).Slide(out var slider, min, max).Kept(_ =>
            {
                slider.WholeNumbers = whole;
                keep(slider);
            }).With<SliderValueLabel>(reading => (reading.Factor, reading.Unit) = (factor, unit)))
            .Element("Value", text => text.Pin(Anchor.Right, 0, 0, 86, 40).Bold("", 24, Theme.QuietInk, Anchor.Right)
                .Kept<Label>(label => line.Built.Find("Slide")!.Get<SliderValueLabel>()!.Label = label)));
}
