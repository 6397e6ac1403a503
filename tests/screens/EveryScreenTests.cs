using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Tour;
using Drelan.Kesh.Tour.Life;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>All screens of the real game, as the tour opens them for its pictures.</summary>
public sealed class EveryScreenTests
{
    /// <summary>Windows to test: nearly square, wide, and the smallest one.</summary>
    private static readonly (int Width, int Height)[] shapes = [(1024, 768), (2560, 1080), (640, 360)];

    [Fact]
    public void Texts_fit_their_places_in_every_language_and_window_size()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var found = new List<string>();
        foreach (var stop in Stops.All.Where(stop => stop.Name.StartsWith("screen-", StringComparison.Ordinal)))
        {
            // Stops that need a game of their own are tested in three languages only: one with short words, one with long ones, and one in
            // which a key without a translation stands out.
            foreach (var language in stop.From is null ? [LanguageType.En, LanguageType.De, LanguageType.Ru] : Texts.All.Keys)
            {
                guide.Visit(stop, language);
                Read($"{stop.Name} {language}");
            }
            foreach (var (width, height) in shapes)
            {
                guide.Resize(width, height);
                Read($"{stop.Name} {width}x{height}");
            }
            guide.Resize(1280, 720);
        }
        Faults.None(found);

        void Read(string where) => found.AddRange(MisprintsIn(game, where));
    }

    [Fact]
    public void Every_screen_can_be_used_and_closed_by_keys_alone()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var (ui, screen, hand) =
            (game.Engine.Module<UserInterface>(), game.Engine.Module<Screen>(), game.Engine.Module<InputDevices>().Script);
        var found = new List<string>();
        var left = 0;
        foreach (var stop in Stops.All.Where(stop => stop.Name.StartsWith("screen-", StringComparison.Ordinal) && stop.From is not null))
        {
            guide.Visit(stop);
            if (screen.CursorCaptured)
                continue;
            var open = game.In(() => SceneContext.Instance.GetBean<IPanelManager>().GetOpenedViewByImportance());
            var missed = game.In(Clickable);
            // Some screens use Tab for something else, but none uses it while Shift is held.
            hand.Press(Key.LeftShift);
            for (var presses = missed.Count + 100; presses > 0 && missed.Count > 0; presses--)
            {
                hand.Tap(Key.Tab);
                game.Step(2);
                missed.Remove(ui.KeyStop!);
            }
            hand.Release(Key.LeftShift);
            found.AddRange(
                missed.Select(widget => $"{stop.Name}: {widget.SceneObject.Parent?.Name}/{widget.SceneObject.Name} is out of reach"));

            hand.Tap(Key.Escape);
            game.Step(5);
            if (game.In(() => SceneContext.Instance.GetBean<IPanelManager>().GetOpenedViewByImportance()) != open)
                left++;
            else if (open is not (IGameStartView or IFirstCustomizationView or SleepView or BlackoutPanelView or CommonGameView))
                found.Add($"{stop.Name}: Escape does not close {open}");
        }
        Faults.None(found);
        Assert.InRange(left, 30, int.MaxValue);

        // Elements that fill the screen are only the background for others.
        HashSet<Widget> Clickable() => [.. ui.Canvases.SelectMany(canvas => canvas.SceneObject.AllBelow<Widget>())
            .Where(widget => widget.Interactable && widget.RectTransform.ScreenRect is var place
                && place.Width * place.Height < screen.Width * screen.Height / 2
                && ui.ElementAt(place.Centre)?.GetAbove<Widget>() == widget)];
    }

    [Fact]
    public void Arrow_keys_and_Enter_are_about_the_entry_of_a_list_that_Tab_has_led_to()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var (ui, hand) = (game.Engine.Module<UserInterface>(), game.Engine.Module<InputDevices>().Script);
        Widget? clicked = null;
        ui.WidgetClicked += widget => clicked = widget;
        var found = new List<string>();
        foreach (var name in new[] { "crafting", "workbench", "plans", "journal", "pets" })
        {
            guide.Visit(Stops.All.First(stop => stop.Name == "screen-" + name));
            var entries = game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<Widget>())
                .Select(widget => widget.SceneObject).Where(entry => IsChosen(entry) is not null).ToList());
            GoTo(1);
            Tap(Key.Right);
            var afterArrow = Chosen();
            GoTo(0);
            Tap(Key.Enter);
            var afterEnter = Chosen();
            Tap(Key.Enter);
            if ((afterArrow, afterEnter, entries.Contains(clicked!.SceneObject)) is var seen && seen != (2, 0, false))
                found.Add($"{name}: {seen}");

            int Chosen() => game.In(() => entries.FindIndex(entry => IsChosen(entry) == true));

            void GoTo(int entry)
            {
                // Some screens use Tab for something else, but none uses it while Shift is held.
                hand.Press(Key.LeftShift);
                game.Until(() =>
                {
                    Tap(Key.Tab);
                    return ui.KeyStop?.SceneObject == entries[entry];
                });
                hand.Release(Key.LeftShift);
            }
        }
        Faults.None(found);

        void Tap(Key key)
        {
            hand.Tap(key);
            game.Step(20);
        }

        static bool? IsChosen(SceneObject entry) => entry.Get<CraftUISlot>()?.IsSelected ?? entry.Get<BuildingUISlot>()?.IsSelected()
            ?? entry.Get<QuestSlot>()?.Choice.Enabled ?? entry.Get<GalleryCell>()?.Tile.IsChosen;
    }

    [Fact]
    public void Fingers_reach_every_button_of_the_HUD_and_close_the_screens_that_have_no_button_for_it()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var hand = game.Engine.Module<InputDevices>().Script;
        foreach (var (name, hint) in new[]
        {
            ("bag", null), ("crafting", null), ("workbench", null), ("plans", null), ("pets", null),
            ("placing", "DONE"), ("taking-down", "DONE"),
        })
        {
            guide.Visit(Stops.All.First(stop => stop.Name == "screen-" + name));
            hand.Touch(1, game.In(() => hint is null ? new(20, 300) : Place(hint)));
            game.Step(2);
            hand.Lift(1);
            game.Step(5);
            Assert.True(game.In(() => SceneContext.Instance.GetBean<IPanelManager>().GetOpenedViewByImportance()) is CommonGameView, name);
            Assert.True(game.Engine.Module<InputDevices>().UsesFingers, name);
        }

        var ui = game.Engine.Module<UserInterface>();
        var hud = game.In(() => (CommonGameView)SceneContext.Instance.GetBean<ICommonGameView>());
        var buttons = game.In(() =>
            hud.SceneObject.AllBelow<Button>().Where(button => button.RectTransform.ScreenRect.Width > 0).ToArray());
        Assert.Contains(hud.Parts.MapContainer.Get<Button>(), buttons);
        Assert.All(buttons, button =>
            Assert.Null(game.In(() => ui.ElementAt(button.RectTransform.ScreenRect.Centre)?.Get<InputTouchPad>())));
        Assert.Same(hud.Parts.MapContainer,
            game.In(() => ui.ElementAt(hud.Parts.MapContainer.Rect().ScreenRect.Centre)?.GetAbove<Button>()?.SceneObject));

        Vector2 Place(string hint) => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<FingerKey>())
            .Single(key => key.IsActive && key.SceneObject.Name == hint).SceneObject.Rect().ScreenRect.Centre;
    }

    [Fact]
    public void Hints_name_keys_or_on_screen_controls_depending_on_what_the_player_used_last()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        var devices = game.Engine.Module<InputDevices>();
        guide.Visit(Stops.All.First(stop => stop.Name == "lesson-fight"));
        Assert.Contains("Shift", Keys());
        Touch();
        Assert.Empty(Keys());
        devices.Script.Tap(Key.W);
        game.Step();
        Assert.Contains("Shift", Keys());

        var (found, seen) = (new List<string>(), 0);
        foreach (var stop in Stops.All.Where(stop =>
            stop.Name.StartsWith("screen-", StringComparison.Ordinal) && stop.From == Resident.Life))
        {
            Touch();
            guide.Visit(stop);
            // Some stops press a key themselves.
            if (!devices.UsesFingers)
                continue;
            seen++;
            found.AddRange(Keys().Select(key => $"{stop.Name}: {key}"));
            foreach (var language in stop.Name is "screen-bag" or "screen-bag-self" or "screen-options-Keys" ? Texts.All.Keys : [])
            {
                game.In(() => GlobalContext.Instance.GetBean<ILocalizationManager>().ChangeLanguage(language));
                found.AddRange(MisprintsIn(game, $"{stop.Name} {language}"));
            }
        }
        Faults.None(found);
        Assert.InRange(seen, 20, int.MaxValue);

        string[] Keys() => game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<KeyName>())
            .Where(name => name.IsActive).Select(name => name.Key).ToArray());

        void Touch()
        {
            devices.Script.Touch(1, new(3, 200));
            game.Step();
            devices.Script.Lift(1);
            game.Step();
        }
    }

    [Fact]
    public void Death_closes_every_screen_and_accepts_no_offer()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        var guide = new Guide(game.Engine);
        foreach (var stop in Stops.All.Where(stop =>
            stop.Name.StartsWith("screen-", StringComparison.Ordinal) && stop.From == Resident.Life))
        {
            guide.Visit(stop);
            Faults.None(Die());
        }
        var isAccepted = false;
        game.In(() => game.Bean<IDialogsManager>().StartDialog(DialogName.VelesMain, () => isAccepted = true, "", "", ""));
        Faults.None(Die());
        Assert.False(isAccepted);

        // Returns the screens that are still open, without the one on which the player can come back to life.
        string[] Die() => game.In(() =>
        {
            game.Bean<ICommonGameUIController>().OnPlayerDeath();
            Assert.True(game.Bean<ICommonGameView>().IsActive());
            return game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<IView>(inactiveToo: true))
                .Where(view => view.IsActive() && view is IBackButtonListener and not CommonGameView).Select(view => $"{view}").ToArray();
        });
    }

    [Fact]
    public void Texts_of_the_tutorial_fit_in_every_language()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        new Guide(game.Engine).Visit(Stops.All.First(stop => stop.Name == "lesson-fight"));
        var bubble = game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<LessonBubble>()).Single());
        var lessons = Texts.Written[LanguageType.En].Split('\n').Where(line => line.StartsWith("Tutorial/", StringComparison.Ordinal))
            .Select(line => line.Split(';')[0]).ToArray();
        var found = new List<string>();
        foreach (var language in Texts.All.Keys)
        {
            game.In(() => GlobalContext.Instance.GetBean<ILocalizationManager>().ChangeLanguage(language));
            foreach (var lesson in lessons)
            {
                game.In(() => bubble.Say(lesson));
                found.AddRange(MisprintsIn(game, $"{lesson} {language}"));
            }
        }
        Assert.NotEmpty(lessons);
        Faults.None(found);
    }

    [Fact]
    public void The_longest_message_fits_between_all_that_the_player_can_do_in_every_language()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        new Guide(game.Engine).Visit(Stops.All.First(stop => stop.Name == "screen-hud-said"));
        var texts = game.In(() => GlobalContext.Instance.GetBean<ILocalizationManager>());
        var hud = game.In(() => (CommonGameView)SceneContext.Instance.GetBean<ICommonGameView>());
        var (quests, options, call) = game.In(() => (hud.GetQuestTrackView()!.SceneObject.Rect().ScreenRect,
            hud.GetInteractMenuController().SceneObject.Rect().ScreenRect, hud.Parts.ReturnToBattle.RectTransform.ScreenRect));
        var message = game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<TextAnnouncement>()).Single());
        foreach (var language in Texts.All.Keys)
        {
            game.In(() => texts.ChangeLanguage(language));
            game.In(() => message.SetText(texts.Translate("Saves are not kept."), Color.White, isCurved: false));
            var plate = game.In(() => message.Plate!.RectTransform.ScreenRect);
            Assert.InRange(plate.Left, quests.Right, plate.Right);
            Assert.InRange(plate.Right, plate.Left, options.Left);
            // The message rises from the middle towards the call to return to a fight.
            var rise = message.FloatingSpeed * message.Lifetime * message.Plate!.RectTransform.Scale.X;
            Assert.InRange(360 + plate.Height / 2 + rise, 360, call.Bottom);
            Faults.None(MisprintsIn(game, $"{language}"));
        }
    }

    [Fact]
    public void Names_of_items_fit_their_card_in_every_language()
    {
        using var game = new TestGame(new() { Width = 1280, Height = 720 }, GameContent.AddTo);
        game.Engine.Scenes.AddFrom(typeof(Stop).Assembly);
        new Guide(game.Engine).Visit(Stops.All.First(stop => stop.Name == "screen-thing"));
        var found = game.In(() =>
        {
            var texts = GlobalContext.Instance.GetBean<ILocalizationManager>();
            var card = game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<ItemCard>()).Single().Title;
            var items = game.Bean<IDatabaseManager>().GetAllInfoByType<IItemInfo>().ToArray();
            return Texts.All.Keys.SelectMany(language =>
            {
                texts.ChangeLanguage(language);
                return items.Select(item => card.Text = texts.Translate(item.GetTitle()))
                    .Where(_ => card.LayInto(card.RectTransform.Size).Lines.TearsWords).Select(name => $"{language}: {name}").ToArray();
            }).ToArray();
        });
        Faults.None(found);
    }

    private static string[] MisprintsIn(TestGame game, string where) => game.In(() =>
        new TextLayoutChecker(game.Engine, GlobalContext.Instance.GetBean<ILocalizationManager>()).Find()
            .Select(fault => $"{where}: {fault}")
            .ToArray());
}
