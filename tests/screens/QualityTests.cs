using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Performance;

namespace Drelan.Kesh.Tests.Screens;

public sealed class QualityTests
{
    [Theory]
    [InlineData(2, 2)]
    [InlineData(3, 3)]
    [InlineData(-1, 1)]
    [InlineData(77, 1)]
    public void An_invalid_saved_preset_is_replaced(int stored, int used)
    {
        using var game =
            Open(new() { [QualityManager.IndexPreferenceKey] = stored, [QualityManager.CustomPreferenceKey] = new GraphicsQualityConfig
            {
                Grass = 99, FarClipPlane = float.NaN,
            } });
        var quality = game.Bean<IQualityManager>();
        Assert.Equal(used, quality.GetCurrentConfigIndex());
        Assert.False(quality.SetConfig(4));
        Assert.True(quality.GetMaxFarClipPlane() > 50);
    }

    [Fact]
    public void Changing_a_setting_creates_a_custom_preset()
    {
        var preferences = new Dictionary<string, object?> { [QualityManager.IndexPreferenceKey] = 2 };
        using (var game = Open(preferences))
        {
            var quality = game.Bean<IQualityManager>();
            game.In(() => quality.SetGrassLevel(1));
            game.In(() => quality.SetScreenFps(0));
            game.In(() => quality.SetScreenSizeScale(0.05f));
            var config = quality.GetGraphicsConfig();
            Assert.Equal((3, 1f, 1, 0.1f, 450f), (config.Index, config.Grass, config.Fps, config.ScreenSizeScale, config.FarClipPlane));
            Assert.Equal((0.1f, Quality.Low.GrassShare),
                (Renderer.Of(game.Engine).Quality.RenderScale, Renderer.Of(game.Engine).Quality.GrassShare));
        }
        // The chosen preset is saved, but not changes of single settings. The player's own preset is still available.
        using var again = Open(preferences);
        var later = again.Bean<IQualityManager>();
        Assert.Equal(2, later.GetCurrentConfigIndex());
        Assert.True(again.In(() => later.SetConfig(later.GetUserConfigIndex())));
        Assert.Equal(1, later.GetGraphicsConfig().Grass);
    }

    [Fact]
    public void A_slow_machine_gets_a_simpler_preset_unless_the_player_has_chosen_one()
    {
        var preferences = new Dictionary<string, object?>();
        using (var game = Open(preferences))
        {
            Assert.Equal(1, game.Bean<IQualityManager>().GetCurrentConfigIndex());
            Assert.Equal(0, PresetAfterCrawling(game));
            game.In(() => game.Bean<IQualityManager>().SetConfig(1));
            Assert.Equal(1, PresetAfterCrawling(game));
        }
        using var again = Open(preferences);
        Assert.Equal(1, PresetAfterCrawling(again));
        again.In(() => again.Bean<IQualityManager>().SetConfig(2));
        Assert.Equal((2, 1), (PresetAfterCrawling(again), Renderer.Of(again.Engine).Scale.Value));
    }

    [Fact]
    public void The_display_stays_on_in_the_world_but_not_in_the_menu()
    {
        using var game = TestGame.WithBeans(beans => beans
            .With<LoadSceneManager>(scenes => scenes.SceneInfos = GameScenes.All)
            .With<QualityManager>(quality => (quality.Configs, quality.UserGpuDrawerSettings) = (GraphicsPresets.All, GraphicsPresets.Grass)));
        foreach (var (scene, staysOn) in new[] { ("GameScene", true), ("MenuScene", false) })
        {
            game.Engine.Scenes.Register(scene, _ => { });
            game.In(() => game.Engine.Scenes.Load(scene, LoadMode.Additive));
            game.Step();
            Assert.Equal(staysOn, game.Engine.Module<Screen>().StaysOn);
        }
    }

    private static int PresetAfterCrawling(TestGame game)
    {
        for (var frame = 0; frame < 500; frame++)
            Renderer.Of(game.Engine).Scale.Note(0.2);
        game.Step(2);
        return game.Bean<IQualityManager>().GetCurrentConfigIndex();
    }

    private static TestGame Open(Dictionary<string, object?> preferences) => TestGame.WithBeans(beans => beans
        .With<MemoryPreferences>(made => made.Values = preferences)
        .With<QualityManager>(quality => (quality.Configs, quality.UserGpuDrawerSettings) = (GraphicsPresets.All, GraphicsPresets.Grass)));
}
