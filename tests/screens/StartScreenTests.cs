using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BuildTools.Version;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Menu.PopUpMessage;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

public sealed class StartScreenTests
{
    private readonly IGameStartManager starts = Substitute.For<IGameStartManager>();
    private readonly ITimeManager time = Substitute.For<ITimeManager>();

    private static Dictionary<string, object?> Known => new() { [GameStartUIController.IntroStartedKey] = true,
        [GameStartUIController.IntroSeenKey] = true, [FirstCustomizationUiController.ChosenKey] = true };

    [Fact]
    public void A_start_waits_for_the_server_time_and_the_last_pressed_button_counts()
    {
        using var game = Open(Known);
        var controller = game.Bean<IGameStartUIController>();
        game.In(controller.OfflineButtonPressed);
        game.Step(50);
        game.In(controller.StartMasterButtonPressed);
        starts.DidNotReceiveWithAnyArgs().StartGame(default, "");
        time.IsServerTimeAvailable().Returns(true);
        game.Until(() => starts.ReceivedCalls().Any(call => call.GetMethodInfo().Name == nameof(starts.StartGame)), seconds: 3);
        starts.Received(1).StartGame(GameStartType.Master, "");
        game.Step(200);
        starts.ReceivedWithAnyArgs(1).StartGame(default, "");
    }

    [Fact]
    public void The_menu_returns_with_one_message_if_there_is_no_server_time()
    {
        using var game = Open(Known);
        var (view, message) = (game.Bean<IGameStartView>(), game.Bean<IPopUpMessageView>());
        game.In(() => ((GameStartView)view).StartOfflineButtonClicked());
        Assert.False(view.IsActive());
        game.Until(message.IsActive, seconds: 12);
        Assert.True(view.IsActive());
        game.Engine.Module<InputDevices>().Script.Tap(Key.Enter);
        game.Step(500);
        Assert.False(message.IsActive());
    }

    [Fact]
    public void A_new_player_chooses_a_look_once_and_starts_in_his_own_world()
    {
        time.IsServerTimeAvailable().Returns(true);
        var preferences = new Dictionary<string, object?> { [GameStartUIController.IntroStartedKey] = true };
        using (var game = Open(preferences))
        {
            var look = (FirstCustomizationView)game.Bean<IFirstCustomizationView>();
            Assert.True(look.IsActive());
            game.In(() =>
            {
                look.Change(CustomizationSlot.Hair, -1);
                look.Change(CustomizationSlot.HairColor, 2);
                look.SetUserName("~{Yaromir}~ the Brave");
                look.GameStartButtonPressed();
            });
            Assert.False(look.IsActive());
            starts.Received(1).StartGame(GameStartType.Offline, "");
        }
        var state = Assert.IsType<CustomizationState>(preferences[ChosenLook.FirstStartPlayerStateKey]);
        Assert.Equal(CustomizationType.Hair6Prince, state.Customizations![ModelSubmeshSlot.Hair]);
        Assert.Equal((CustomizationType.Paint3, CustomizationType.Paint3), (state.HairColor, state.FaceVegetationColor));
        Assert.Equal("~{Yaromir}~", preferences[GameStartManager.NicknameKey]);
        // The chosen look is kept for the first game, however often the menu is opened before it.
        using var again = Open(preferences);
        Assert.True(again.Bean<IGameStartView>().IsActive());
        Assert.Same(state, preferences[ChosenLook.FirstStartPlayerStateKey]);
    }

    [Fact]
    public void The_intro_is_for_a_player_alone_whose_minimised_game_stops()
    {
        using var game = Open([]);
        Assert.True(game.Engine.Rooms.OfflineMode);
    }

    [Fact]
    public void The_figure_turns_while_it_is_dragged_and_not_when_it_is_only_pressed()
    {
        using var game = Open(new() { [GameStartUIController.IntroStartedKey] = true });
        game.Step(5);
        var figure = game.In(() => game.Engine.Scenes.Active.Roots.Single(root => root.Get<PlayerMannequin>() is not null && root.Active))
            .Get<PlayerMannequin>()!.MannequinTransform!;
        var (hand, place) = (game.Engine.Module<InputDevices>().Script, game.Engine.Module<Screen>().Size * new Vector2(0.2f, 0.5f));
        Assert.InRange(Turned(pixels: 20), 15, 120);
        Assert.InRange(Turned(pixels: 0), 0, 1);
        Assert.InRange(Turned(pixels: 3), 15, 120);

        // Returns the angle in degrees after half a second, and some time for the figure to come to rest.
        float Turned(float pixels)
        {
            var before = figure.LocalRotation;
            hand.MoveTo(place);
            hand.Press(MouseButton.Left);
            for (var frame = 0; frame < 25; frame++)
            {
                game.Step();
                hand.MoveBy(new(pixels, 0));
            }
            hand.Release(MouseButton.Left);
            game.Step(100);
            return Maths.Angle(before, figure.LocalRotation);
        }
    }

    [Fact]
    public void A_guest_waits_for_a_lost_host_until_he_cancels()
    {
        Action<GameStartEventParameters>? tell = null;
        starts.When(manager => manager.AddListener<GameStartErrorEvent>(
                Arg.Any<Action<GameStartEventParameters>>(), Arg.Any<Common.EventController.EventContextType>()))
            .Do(call => tell += call.Arg<Action<GameStartEventParameters>>());
        using var game = Open(Known);
        game.In(() => tell!(new(ErrorMessage: "TRYTORECONNECTMESSAGE", MasterLost: true)));
        var message = game.Bean<IPopUpMessageView>();
        Assert.True(message.IsActive());
        game.In(message.Close);
        starts.Received(1).CancelWaitingForMaster();
    }

    [Fact]
    public void The_start_screen_shows_the_version()
    {
        using var game = Open(Known);
        Assert.Equal(game.Engine.Rooms.AppVersion, game.Bean<VersionDisplay>().VersionLabel!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_custom_graphics_preset_is_saved_when_the_options_or_the_game_close(bool endsGame)
    {
        using var game = Open(Known);
        var (view, quality) = (game.Bean<IOptionsView>(), game.Bean<IQualityManager>());
        game.In(view.Open);
        // Only the choice of a preset is saved at once. The player's own preset is saved when the screen closes.
        game.In(() => quality.GetUserConfigIndex().Returns(3));
        game.In(() => quality.GetCurrentConfigIndex().Returns(3));
        game.In(quality.ClearReceivedCalls);
        game.In(endsGame ? game.Engine.Dispose : view.Close);
        quality.Received(1).SetConfig(3);
    }

    [Fact]
    public void The_options_show_the_chosen_volumes_and_speeds_and_change_them()
    {
        var (sounds, camera) = (Substitute.For<ISoundManager>(), Substitute.For<ICameraManager>());
        sounds.GetMusicVolume().Returns(0.125f);
        sounds.GetSoundVolume().Returns(0.25f);
        sounds.GetEffectVolume().Returns(0.375f);
        sounds.GetVoicesVolume().Returns(0.5f);
        camera.GetCameraSensitivity().Returns(1.5f);
        camera.GetBowAimingCameraSensitivity().Returns(2);
        using var game = ScreensGame.Menu(Known, () =>
        {
            Mocks.Add<ISoundManager>(sounds);
            Mocks.Add<ICameraManager>(camera);
        });
        var parts = ((OptionsView)game.Bean<IOptionsView>()).Parts;
        Slider[] sliders = [parts.MusicVolume, parts.SoundVolume, parts.EffectVolume, parts.VoicesVolume, parts.CameraSensitivity,
            parts.BowCameraAiming];
        Assert.Equal([0.125f, 0.25f, 0.375f, 0.5f, 1.5f, 2], sliders.Select(slider => slider.Value));
        game.In(() => Array.ForEach(sliders, slider => slider.Changed!(slider.Value / 2)));
        sounds.Received(1).SetMusicVolume(0.0625f);
        sounds.Received(1).SetSoundVolume(0.125f);
        sounds.Received(1).SetEffectVolume(0.1875f);
        sounds.Received(1).SetVoicesVolume(0.25f);
        camera.Received(1).SetCameraSensitivity(0.75f);
        camera.Received(1).SetBowShootingCameraSensitivity(1);
    }

    [Fact]
    public void Numbers_in_the_options_change_with_the_language()
    {
        using var game = Open(Known);
        var (options, texts) = ((OptionsView)game.Bean<IOptionsView>(), game.Bean<ILocalizationManager>());
        texts.Translate("{0} m").Returns("{0} m");
        game.In(options.Open);
        game.Step();
        texts.Translate("{0} m").Returns("{0} м");
        texts.GetCurrentLanguageType().Returns(LanguageType.Ru);
        game.Step();
        Assert.EndsWith("0 м", options.Parts.RenderDistance.SceneObject.Get<SliderValueLabel>()!.Label.Text);
    }

    /// <summary>The player does not answer the question whether to keep the preset.</summary>
    [Theory]
    [InlineData(new[] { 2 }, "waits", 0)]
    [InlineData(new[] { 2, 1 }, "waits", 0)]
    [InlineData(new[] { 2 }, "closes the options", 0)]
    [InlineData(new[] { 2 }, "ends the game", 0)]
    [InlineData(new[] { 2 }, "changes it", 2)]
    public void A_graphics_preset_that_is_not_confirmed_returns_to_the_last_kept_one(int[] tried, string player, int left)
    {
        using var game = Open(Known);
        var (quality, options, preset) = (game.Bean<IQualityManager>(), (OptionsView)game.Bean<IOptionsView>(), 0);
        quality.GetCurrentConfigIndex().Returns(_ => preset);
        quality.SetConfig(Arg.Do<int>(index => preset = index));
        game.In(() =>
        {
            options.Open();
            foreach (var index in tried)
                options.Parts.GraphicButtons[index].Click();
            if (player == "changes it")
                options.Parts.RenderDistance.Settled!(300);
            if (player == "closes the options")
                options.Close();
        });
        if (player == "ends the game")
            game.Engine.Dispose();
        else
            game.Until(() => !options.Parts.KeepPrompt.SceneObject.Active, what: "The question disappears");
        Assert.Equal(left, preset);
    }

    private TestGame Open(Dictionary<string, object?> preferences) => ScreensGame.Menu(preferences, () =>
    {
        Mocks.Add<IGameStartManager>(starts);
        Mocks.Add<ITimeManager>(time);
    });
}
