using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Indicators;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

public sealed class HudTests : IDisposable
{
    private readonly TestGame game = ScreensGame.Mission();

    private CommonGameView View => (CommonGameView)game.Bean<ICommonGameView>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_game_opens_with_the_HUD_and_the_back_key_toggles_the_menu()
    {
        game.Step(3);
        Assert.True(View.IsActive() && game.In(() => View.SceneObject.Active));
        var menu = game.Bean<IGameplayMenuView>();
        game.In(() => View.BackButtonClicked(false));
        Assert.True(menu.IsActive());
        game.In(() => View.BackButtonClicked(false));
        Assert.False(menu.IsActive());
        Assert.True(View.IsActive());
    }

    [Fact]
    public void Death_closes_the_menu_and_its_question()
    {
        game.Step(3);
        var (menu, question) = (game.Bean<IGameplayMenuView>(), game.Bean<IYesNoView>());
        game.In(menu.Open);
        game.In(() => question.OpenWithStandardConfig("", null, null));
        game.In(game.Bean<ICommonGameUIController>().OnPlayerDeath);
        Assert.False(menu.IsActive() || question.IsActive());
        Assert.True(View.IsActive());
    }

    [Fact]
    public void The_options_list_every_key()
    {
        var keys = typeof(GameKeys).GetFields()
            .Where(key => key.Name != nameof(GameKeys.Developer))
            .Select(key => GameKeys.Name((Key)key.GetRawConstantValue()!));
        var listed = game.In(() =>
            View.SceneObject.Parent!.Find("Options")!.AllBelow<Label>(inactiveToo: true).Select(label => label.Text).ToArray());
        Assert.All(keys, key => Assert.Contains(key, listed));
    }

    [Fact]
    public void An_emote_is_played_by_its_number_and_the_strip_closes()
    {
        game.Step(3);
        var strip = View.Parts.Emotes.SceneObject;
        game.Bean<ISocialAnimsManager>().GetSelectedAnim(1).Returns(new SocialAnim("Wave") { Icon = "open-palm" });
        Tap(Key.G);
        Assert.True(strip.Active);
        Tap(Key.Digit2);
        game.Bean<ISocialAnimsManager>().Received(1).PlaySocialAnim(1);
        game.Until(() => !strip.Active, seconds: 2, what: "The strip with the story's step disappears");
        Tap(Key.G);
        game.In(() => View.BackButtonClicked(false));
        Assert.False(strip.Active || game.Bean<IGameplayMenuView>().IsActive());
        Tap(Key.G);
        game.In(game.Bean<ICommonGameUIController>().OnPlayerDeath);
        Assert.False(strip.Active || game.In(() => View.Parts.EmoteButton.Find("Lit")!.Get<Image>()!.Sprite) == Surfaces.Chosen);

        void Tap(Key key)
        {
            game.Engine.Module<InputDevices>().Script.Tap(key);
            game.Step(3);
        }
    }

    [Fact]
    public void A_lesson_feels_taps_with_a_finger_while_the_mouse_is_captured()
    {
        var (lesson, hand) = (game.Bean<ITutorialView>(), game.Engine.Module<InputDevices>().Script);
        game.In(lesson.Open);
        game.In(() => lesson.SetPointerArea(TutorialPointerType.Empty));
        game.In(lesson.SetFullscreenTapArea);
        game.Step(3);
        Assert.True(game.Engine.Module<Screen>().CursorCaptured);
        hand.Touch(1, game.Engine.Module<Screen>().Size / 2);
        game.Step();
        hand.Lift(1);
        game.Step();
        Assert.False(lesson.IsActive());
    }

    [Fact]
    public void The_first_touch_shows_the_on_screen_controls_and_the_next_one_uses_them()
    {
        game.Step(3);
        var walked = 0f;
        game.Bean<IInputManager>().SubscribeToInputEvent(InputType.VerticalMove, value => walked = value);
        var stick = game.In(() => View.SceneObject.Find("Controls/Action controls/Walk")!.Rect().ScreenRect.Centre);
        var hand = game.Engine.Module<InputDevices>().Script;
        Push();
        Assert.Equal(0, walked);
        Push();
        Assert.Equal(1, walked, 0.001f);
        hand.Lift(1);
        game.Step();
        Assert.Equal(0, walked);

        // The right thumb turns the view from where it rests.
        var turned = 0f;
        game.Bean<IInputManager>().SubscribeToInputEvent(InputType.Horizontal, value => turned = value);
        var rest = game.Engine.Module<Screen>().Size * new Vector2(0.9f, 0.4f);
        hand.Touch(2, rest);
        game.Step();
        hand.Touch(2, rest - new Vector2(60, 0));
        game.Step();
        Assert.NotEqual(0, turned);
        // At half the frame rate, the same speed of the thumb turns it equally fast.
        var speed = turned;
        hand.Touch(2, rest - new Vector2(180, 0));
        game.Step(seconds: 2 * GameClock.PhysicsStep);
        Assert.Equal(speed, turned, 0.001f);

        // The things that lie here, which make room for this thumb, do not hide what the player can do.
        Assert.True(game.In(() => Place("Actions").Right <= Place("Finds").Left));

        Rect Place(string list) => View.SceneObject.Find(list)!.Rect().ScreenRect;

        void Push()
        {
            hand.Lift(1);
            game.Step();
            hand.Touch(1, stick);
            game.Step();
            hand.Touch(1, stick + new Vector2(0, 300));
            game.Step();
        }
    }

    [Fact]
    public void Only_the_nearest_marks_are_shown()
    {
        var controller = game.Bean<ICommonGameUIController>();
        TargetMarkContainer[] marks = [.. Enumerable.Range(0, 7).Select(i =>
            new TargetMarkContainer(i, TargetMarkType.Quest, i, default, null)
            {
                DistanceToPlayer = 70 - i * 10, ScreenPosition = new(i, 5, 3),
            })];
        game.In(() => Array.ForEach(marks, controller.AddTargetMark));
        game.Step(2);
        Assert.Equal([2f, 3, 4, 5, 6], ShownMarks());
        game.In(() => controller.RemoveTargetMark(marks[6]));
        game.In(() => controller.RemoveTargetMark(marks[6]));
        game.Step();
        Assert.Equal([1f, 2, 3, 4, 5], ShownMarks());
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(1, 0)]
    public void The_mark_of_an_enemy_stays_on_the_screen(float x, float y)
    {
        var size = game.Engine.Module<Screen>().Size;
        var mark = new TargetMarkContainer(1, TargetMarkType.EnemyTarget, 1, default, game.Bean<ITargetMarkManager>()
            .GetTargetMarkInfo(TargetMarkType.EnemyTarget))
        {
            ScreenPosition = new(size * new Vector2(x, y), 0),
        };
        game.In(() => game.Bean<ICommonGameUIController>().AddTargetMark(mark));
        game.Step();
        var picture = game.In(() =>
            View.Parts.MarksPlace.AllBelow<TargetMarkEnemyObject>().Single().SceneObject.Find("Round")!.Rect().ScreenRect);
        Assert.InRange(picture.Centre.X, picture.Width / 2, size.X - picture.Width / 2);
        Assert.InRange(picture.Centre.Y, picture.Height / 2, size.Y - picture.Height / 2);
    }

    [Theory]
    [InlineData("click")]
    [InlineData("tap")]
    [InlineData("key")]
    public void A_tip_closes_at_the_next_press(string press)
    {
        var (tip, hand) = (game.Bean<IItemTipView>(), game.Engine.Module<InputDevices>().Script);
        // The left thumb lies on the stick meanwhile.
        hand.Touch(1, default);
        game.Step();
        game.In(() => tip.SetData("", 0, 0, "", default));
        game.In(tip.Open);
        game.Step(3);
        Assert.True(tip.IsActive());
        if (press == "click")
            hand.Press(MouseButton.Left);
        else if (press == "tap")
            hand.Touch(2, new(400, 300));
        else
            hand.Press(Key.W);
        game.Step();
        Assert.False(tip.IsActive());
    }

    [Fact]
    public void A_double_click_leaves_the_tip_open_that_it_has_opened()
    {
        var (tip, hand) = (game.Bean<IItemTipView>(), game.Engine.Module<InputDevices>().Script);
        var item = View.Parts.InventoryButton.Get<Button>()!;
        item.Clicked = () =>
        {
            tip.SetData("", 0, 0, "", default);
            tip.Open();
        };
        hand.Press(GameKeys.FreeMouse);
        game.Step(3);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            hand.Click(game.In(() => item.RectTransform.ScreenRect.Centre));
            game.Step(6);
        }
        Assert.True(tip.IsActive());
    }

    [Fact]
    public void Effect_tips_show_percentages_on_one_line_each()
    {
        game.Bean<ILocalizationManager>().Translate(Arg.Any<string>()).Returns(call => call.Arg<string>());
        var effect = game.Bean<IDatabaseManager>().GetInfo<EffectInfo>(EffectType.StaminaRegenBuff);
        game.Bean<IEffectsManager>().GetEffectByName(EffectType.StaminaRegenBuff).Returns(effect);
        game.In(() => game.Bean<IEffectTipUIController>().ShowEffectTip(EffectType.StaminaRegenBuff, default));
        Assert.Equal($"+30% {PlayerStatType.StaminaRegen}", ((EffectTipView)game.Bean<IEffectTipView>()).DescLabel.Text);
    }

    [Fact]
    public void A_highlighted_tool_button_is_switched_off_by_a_second_press()
    {
        var (on, off) = (new LayeredSprite(), new LayeredSprite());
        var images = game.In(() =>
            new[] { new SceneObject("1", new RectTransform()).Add<Image>(), new SceneObject("2", new RectTransform()).Add<Image>() });
        var bar = new ToolBarCustomization(
            [new(ToolBarButtonsType.Craft, images[0], on, off), new(ToolBarButtonsType.Inventory, images[1], on, off)]);
        bar.SetIconsByType(ToolBarButtonsType.Inventory);
        Assert.Equal([off, on], images.Select(image => image.Sprite));
        bar.SetIconsByType(ToolBarButtonsType.Craft);
        Assert.Equal([on, off], images.Select(image => image.Sprite));
        bar.SetIconsByType(ToolBarButtonsType.Craft);
        Assert.Equal([off, off], images.Select(image => image.Sprite));
    }

    [Fact]
    public void The_screen_is_dark_for_the_given_time_after_a_death()
    {
        var panel = game.Bean<IBlackoutPanelView>();
        game.In(() => panel.MakeScreenDark(3.5f, "You died", 0.1f));
        game.Step(60);
        var dark = game.In(() => panel.GetSceneObject()!.Find("Dark")!.Get<Image>()!);
        Assert.True(dark.Color.A > 0.95f);
        game.In(() => panel.MakeScreenDark(3.5f, "Again", 0.1f));
        Assert.Equal(0, dark.Color.A);
        game.Step(170);
        Assert.True(panel.IsActive());
        game.Step(10);
        Assert.False(panel.IsActive());
    }

    [Fact]
    public void The_HUD_shows_health_stamina_and_effects_as_they_change()
    {
        var bars = game.In(() => View.SceneObject.AllBelow<PlayerIndicators>().Single());
        var (player, effects) = (game.Bean<IPlayerManager>(), game.Bean<IEffectsManager>());
        Tell(player, new PlayerHealthChangedEventParameters(null, MaxHp: 200, Hp: 50));
        Tell(player, new LocalPlayerStaminaChangedEventParameters(null, MaxStamina: 50, Stamina: 20));
        Assert.Equal((0.25f, 0.4f, true), (bars.Health.Value, bars.Stamina.Value, bars.StaminaRow.ActiveSelf));
        Assert.Same(bars.HealthLowSprite, bars.Health.Fill.Sprite);
        Tell(player, new LocalPlayerStaminaChangedEventParameters(null, MaxStamina: 50, Stamina: 50));
        Assert.False(bars.StaminaRow.ActiveSelf);

        var effect = game.Bean<IDatabaseManager>().GetInfo<EffectInfo>(EffectType.StaminaRegenBuff);
        effects.GetEffectByName(EffectType.StaminaRegenBuff).Returns(effect);
        effects.GetCurrentEffectLength(EffectType.StaminaRegenBuff).Returns(9);
        foreach (var (action, count) in new[] { (EffectAction.Applied, 1), (EffectAction.Applied, 1), (EffectAction.Ended, 0) })
        {
            Tell(effects, new OnEffectEventParameters(EffectType.StaminaRegenBuff, null, action));
            game.Step();
            Assert.Equal(count, bars.EffectsHolder.AllBelow<PlayerEffectSlot>().Count());
        }

        // Deep cold has the same effects as fatigue.
        var fatigue = game.Bean<IDatabaseManager>().GetInfo<EffectInfo>(EffectType.StaminaRegenDebuff);
        effects.GetEffectByName(EffectType.StaminaRegenDebuff).Returns(fatigue);
        Tell(effects, new OnEffectEventParameters(EffectType.StaminaRegenDebuff, null, EffectAction.Applied));
        foreach (var isTired in new[] { false, true })
        {
            game.Bean<ISleepManager>().IsTired.Returns(isTired);
            game.Step();
            Assert.Equal(isTired, bars.EffectsHolder.AllBelow<PlayerEffectSlot>().Count == 1);
        }

        void Tell<T>(object service, T change) => game.In(() => service.ReceivedCalls()
            .SelectMany(call => call.GetArguments()).OfType<Action<T>>().ToList().ForEach(listener => listener(change)));
    }

    /// <summary>They would look like keys of the tool bar there.</summary>
    [Fact]
    public void The_key_of_a_thing_is_hidden_on_the_tool_bar_and_at_its_edge()
    {
        game.Step(3);
        var bar = game.In(() => View.Parts.Weapons.SceneObject.Rect().ScreenRect);
        game.In(() => View.GetInteractMenuController().ShowInteractMenu(
            true, new InteractOptionData { OptionName = InteractOptionName.UseWorkbench, IsAvailable = true, Place = Vector3.One }));
        foreach (var (above, isShown) in new[] { (-20, false), (5, false), (60, true) })
        {
            game.Bean<ICameraManager>().WorldToScreenPoint(default).ReturnsForAnyArgs(new Vector3(bar.Centre.X, bar.Top + above, 4));
            game.Step();
            Assert.Equal(isShown, game.In(() => View.SceneObject.Find("Keys on things")!.Children[0].Active));
        }
    }

    [Fact]
    public void The_bar_of_a_creature_shows_its_health_unless_it_is_far_away_or_behind_a_wall()
    {
        game.Bean<ICameraManager>().IsInCameraFrustrum(default).ReturnsForAnyArgs(true);
        var (wolf, place) = (Substitute.For<IBarBearer>(), game.In(() => new SceneObject("Wolf").Transform));
        wolf.Transform.Returns(place);
        wolf.BarSize.Returns(1);
        wolf.IsInSight.Returns(true);
        wolf.MaxHealth.Returns(80);
        wolf.Health.Returns(80);
        var bars = (MobsHealthBarsManager)game.Bean<IMobsHealthBarsManager>();
        game.In(() => bars.ShowMobHealthBar(wolf));
        var bar = game.In(() => bars.BarsHolder.AllBelow<MobHealthBar>().Single());
        wolf.Health.Returns(20);
        foreach (var (away, isSeen) in new[] { (30, false), (10, true) })
        {
            game.In(() => place.Position = new(0, 0, away));
            game.Step(30);
            Assert.Equal((isSeen, 0.25f), (bar.Seen.ActiveSelf, bar.Fill.Value));
        }
        game.In(() => game.Engine.Scenes.Active.Add(new ObjectBuilder(new SceneObject("Wall")).At(0, 0, 5).OnLayer(GameLayers.Building)
            .With<BoxCollider>(wall => wall.Size = new(4, 4, 0.2f)).Built));
        game.Step(30);
        Assert.False(bar.Seen.ActiveSelf);
        wolf.Health.Returns(0);
        game.Step(30);
        Assert.Empty(game.In(() => bars.BarsHolder.AllBelow<MobHealthBar>()));
    }

    private float[] ShownMarks() => game.In(() => View.Parts.MarksPlace.Children
        .Where(child => child.ActiveSelf && child.Get<TargetMarkObject>() is not null)
        .Select(child => MathF.Round(child.Transform.Position.X)).Order().ToArray());
}
