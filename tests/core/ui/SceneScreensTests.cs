using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.UI;

/// <summary>The screens of a scene as the game builds them, used with mouse and keyboard.</summary>
public sealed class SceneScreensTests : IDisposable
{
    private readonly TestGame game = new(new() { Width = 1920, Height = 1080 }, GameContent.AddTo);
    private InteractMenuController menu = null!;

    public SceneScreensTests() => game.Open(scene => scene
        .Object("Services", o => o
            .With<LocalizationManager>(texts => texts.Files = Texts.All)
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<PoolManager>()
            .With<BackButtonManager>()
            .With<CanvasManager>())
        .Object("Context", o => o.With<SceneContext>(context =>
        {
            context.IsTestContext = true;
            context.SingletonBeanPresetObjects = [scene.Scene.Find("Services")!];
        }))
        .Canvas(views =>
        {
            views
                .Element("Home", home => home.With<Home>().Inactive()
                    .Element("Menu", list => list.Pin(Anchor.Centre, 0, 0, 340, 400).Column(gap: 10).With(out menu)))
                .Element("Question", QuestionScreen.Build);
            menu.OptionsHolder = menu.SceneObject;
            menu.InteractElement = menu.SceneObject.ModelOf<InteractElementView>(HudTemplates.Deed);
            return views.Built.Child("Home")!.Get<Home>()!;
        }));

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_default_view_opens_after_the_start_and_gets_the_back_key()
    {
        var home = game.Bean<Home>();
        Assert.True(home.WasReady);
        Assert.True(home.GetSceneObject().Active);

        game.Engine.Module<InputDevices>().Script.Tap(Key.Escape);
        game.Step();
        Assert.Equal(1, home.BackKeys);

        game.In(() => game.Bean<IYesNoView>().OpenWithStandardConfig("ARE YOU SURE?", null, null));
        game.Engine.Module<InputDevices>().Script.Tap(Key.Escape);
        game.Step(2);
        Assert.False(game.Bean<IYesNoView>().IsActive());
        Assert.Equal(1, home.BackKeys);
    }

    /// <summary>Otherwise, the player would stay before the loading screen for good.</summary>
    [Fact]
    public void A_view_that_fails_to_close_does_not_keep_the_next_scene_from_loading()
    {
        game.Bean<Home>().CloseFails = true;
        var listener = (Action<SceneEventParametrs>)game.Bean<ILoadSceneManager>().ReceivedCalls()
            .Single(call => call.GetMethodInfo() is { Name: nameof(ILoadSceneManager.AddListener) } method
                && method.GetGenericArguments() is [var kind] && kind == typeof(BeforeLoadSceneEvent))
            .GetArguments()[0]!;
        game.In(() => listener(default!));
        Assert.Single(game.TakeErrors());
    }

    [Fact]
    public void A_question_is_answered_by_a_click()
    {
        var answers = new List<string>();
        var question = game.Bean<IYesNoView>();
        game.In(() => question.OpenWithStandardConfig("ARE YOU SURE?", () => answers.Add("yes"), () => answers.Add("no")));
        Click("Question/Cloth/Yes");
        game.In(() => question.OpenWithSpecificConfig(new(
            new(false, "OK"), new(true, "OK", () => answers.Add("fine")), null, "{0} or {1}", ["Oak", 2])));
        Assert.Equal("Oak or 2", Find("Question/Cloth/Message").Get<Label>()!.Text);
        Assert.False(Find("Question/Cloth/Yes").Active);
        Click("Question/Cloth/No");
        game.In(() => question.OpenWithStandardConfig("ARE YOU SURE?", null, null));
        Assert.Equal("Yes", Find("Question/Cloth/Yes/Text").Get<Label>()!.Text);
        // The second click of a double click must not answer a question that the first one has brought.
        Click("Question/Cloth/No");
        Assert.True(question.IsActive());
        game.Step(20);
        Click("Question/Cloth/No");

        Assert.Equal(["yes", "fine"], answers);
        Assert.False(question.IsActive());
    }

    [Theory]
    [InlineData(-1, 2)]
    [InlineData(5, 5)]
    public void The_waiting_panel_closes_by_itself_even_while_the_game_is_paused(float timer, float seconds)
    {
        game.Engine.Clock.Scale = 0;
        game.In(() => game.Bean<ISceneCanvas>().ToggleWaitingPanel(true, "Wait", timer));
        var panel = Find("Waiting");
        game.Step((int)(seconds / 0.1f) - 1, 0.1);
        Assert.True(panel.Active);
        game.Step(2, 0.1);
        Assert.False(panel.Active);
    }

    [Fact]
    public void The_interaction_menu_shows_all_options_and_an_option_may_remove_itself()
    {
        var done = new List<string>();
        InteractOptionData Option(string name, InteractionType type = InteractionType.None) =>
            new() { OptionName = name, IsAvailable = true, InteractionType = type };

        var (door, bed, chest) = (Option(InteractOptionName.DoorPush, InteractionType.Door), Option(InteractOptionName.BedSleep),
            Option(InteractOptionName.OpenChest, InteractionType.Chest));
        bed.AdditionalMessage = " (3)";
        chest.IsAvailable = false;
        chest.Callback = _ => done.Add("chest");
        door.Callback = _ =>
        {
            done.Add("door");
            menu.ShowInteractMenu(false, door);
        };
        game.In(() => menu.ShowInteractMenu(true, [door, bed, chest, door]));
        Assert.Equal(["Push the door", "Sleep (3)", "Open the chest"], Shown());
        Click("Home/Menu/2");
        Click("Home/Menu/0");

        Assert.Equal(["door"], done);
        Assert.Equal(["Sleep (3)", "Open the chest"], Shown());
        Assert.Null(menu.GetElementByInteractionType(InteractionType.Door));
        Assert.Single(menu.GetElementListByInteractionType(InteractionType.Chest));

        game.In(() => menu.ShowInteractMenu(true, Option("InteractMenu/Nobody/Knows")));
        // Options that are not available come last, as the keys are for the others.
        Assert.Equal(["Sleep (3)", "InteractMenu/Nobody/Knows", "Open the chest"], Shown());
        Assert.NotEmpty(game.TakeErrors());
    }

    [Theory]
    [InlineData(false, new[] { "Move the post", "Open the chest" })]
    [InlineData(true, new[] { "Open the chest", "Move the post" })]
    public void An_object_keeps_its_key_in_the_menu_until_the_player_leaves_it(bool leaves, string[] shown)
    {
        var (post, chest) = (Offer(InteractOptionName.BoundaryPostMove, "post"), Offer(InteractOptionName.OpenChest, "chest"));
        game.In(() => menu.ShowInteractMenu(true, [post, chest]));
        game.In(() => menu.ShowInteractMenu(false, post));
        if (leaves)
            menu.Forget("post");
        game.Step(20);
        game.In(() => menu.ShowInteractMenu(true, Offer(InteractOptionName.BoundaryPostMove, "post")));
        Assert.Equal(shown, Shown());
    }

    [Fact]
    public void An_option_that_becomes_available_takes_no_key_from_others()
    {
        var (tree, bed) = (Offer(InteractOptionName.Harvest, "tree"), Offer(InteractOptionName.BedSleep, "bed"));
        tree.IsAvailable = false;
        game.In(() => menu.ShowInteractMenu(true, [tree, bed]));
        Assert.Equal(["Sleep", "Harvest"], Shown());
        game.In(() => menu.ShowInteractMenu(false, tree));
        game.In(() => menu.ShowInteractMenu(true, Offer(InteractOptionName.Harvest, "tree")));
        Assert.Equal(["Sleep", "Harvest"], Shown());
    }

    [Fact]
    public void Options_without_a_free_key_are_on_further_pages()
    {
        var village = new InteractOptionData { OptionName = InteractOptionName.BoundaryPostUpgrade };
        var cat = Offer(InteractOptionName.Pet, "cat");
        cat.ComesLast = true;
        game.In(() =>
        {
            menu.Rows = 2;
            menu.ShowInteractMenu(true, [cat, village, Offer(InteractOptionName.Cook, "fire")]);
        });
        Assert.Equal(["Cook", "More"], Shown());
        Press(key: 2);
        Assert.Equal(["Pet", "More"], Shown());

        game.In(() => menu.ShowInteractMenu(
            true, [Offer(InteractOptionName.OpenChest, "chest"), Offer(InteractOptionName.DoorPush, "door")]));
        Assert.Equal(["Cook", "Open the chest", "More"], Shown());
        Press(key: 2);
        Assert.Equal(["Push the door", "More"], Shown());

        // If the player presses the key once too often for the last flower, it must not stroke the cat.
        game.In(() => menu.ShowInteractMenu(false,
            [.. menu.GetElementListByInteractionType(InteractionType.None).Select(pair => pair.Key).Where(option => option != cat)]));
        Assert.Empty(Shown());
        game.Step(20, 0.1);
        Assert.Equal(["Pet"], Shown());

        void Press(int key) => game.In(() => menu.GetButton(key)!.Click());
    }

    /// <summary>Players need a moment to see that an option has moved to another key.</summary>
    [Fact]
    public void A_key_does_what_it_stood_for_when_the_player_decided_to_press_it()
    {
        var done = new List<string>();
        var (flower, chest, fire) = (Thing("flower"), Thing("chest"), Thing("fire"));
        flower.InteractionType = InteractionType.Pick;
        game.In(() => menu.ShowInteractMenu(true, [flower, chest, fire]));
        game.Step(20);
        game.In(() => menu.ShowInteractMenu(false, flower));
        Press(key: 1);
        game.Step(20);
        Press(key: 1);
        Assert.Equal(["chest", "fire"], done);

        // Whoever presses a key again and again to pick up everything must not open the chest at the end.
        game.In(() => menu.ShowInteractMenu(false, [chest, fire]));
        game.In(() => menu.ShowInteractMenu(true, flower));
        game.In(() => menu.ShowInteractMenu(true, [chest, fire]));
        game.Step(20);
        game.In(() => menu.ShowInteractMenu(false, flower));
        for (var presses = 0; presses < 3; presses++)
            Press(key: 0);
        Assert.Equal(["chest", "fire"], done);
        // Whoever still goes on means the chest.
        Press(key: 0);
        Assert.Equal(["chest", "fire", "chest"], done);

        // Players open no chests by pressing a key again and again: the second press is for the fire.
        game.In(() => menu.ShowInteractMenu(false, chest));
        Press(key: 0);
        Assert.Equal(["chest", "fire", "chest"], done);
        Press(key: 0);
        Assert.Equal(["chest", "fire", "chest", "fire"], done);

        InteractOptionData Thing(string name) => new()
        {
            OptionName = InteractOptionName.Empty, Thing = name, IsAvailable = true, Callback = _ => done.Add(name),
        };

        void Press(int key)
        {
            game.In(() => menu.GetButton(key)?.Click());
            game.Step(15);
        }
    }

    [Fact]
    public void An_object_offers_options_only_to_the_local_player_and_only_if_usable()
    {
        var canUse = false;
        var (me, friend) = game.In(() => (Avatar(), Avatar()));
        var (players, screen) = (Substitute.For<IPlayerManager>(), Substitute.For<ICommonGameView>());
        players.GetLocalPlayerTransform().Returns(me.Transform);
        screen.GetInteractMenuController().Returns(menu);
        game.In(() =>
        {
            Mocks.Add<IPlayerManager>(players);
            Mocks.Add<ICommonGameView>(screen);
        });
        var option = new InteractOptionData { OptionName = InteractOptionName.UseWorkbench, IsAvailable = true };
        var bench = game.In(() => SceneContext.Instance.InjectDependenciesTo(new InteractObject([option], () => canUse)));

        game.In(() => bench.OnTriggerEnter(me));
        canUse = true;
        game.In(() => bench.OnTriggerStay(friend));
        Assert.Empty(Shown());
        game.In(() => bench.OnTriggerStay(me));
        Assert.Equal(["Use the workbench"], Shown());
        game.In(() => bench.OnTriggerExit(friend));
        Assert.NotEmpty(Shown());
        canUse = false;
        game.In(() => bench.OnTriggerStay(me));
        Assert.Empty(Shown());
        canUse = true;
        game.In(() => bench.OnTriggerStay(me));
        Assert.NotEmpty(Shown());
        game.In(() => bench.OnTriggerExit(me));
        Assert.Empty(Shown());

        // An opening box does the same: the player counts as gone, and its options disappear.
        game.In(() => bench.OnTriggerEnter(me));
        Assert.NotEmpty(Shown());
        game.In(() => bench.SetEntered(false));
        game.In(bench.ClearOptions);
        Assert.Empty(Shown());
    }

    private static Collider Avatar() => new SceneObject("Avatar") { Tag = ObjectTags.Player }.Add<BoxCollider>();

    private static InteractOptionData Offer(string name, string thing) =>
        new() { OptionName = name, Thing = thing, IsAvailable = true, Callback = _ => { } };

    private string[] Shown() => [.. menu.SceneObject.Children
        .Where(option => option.ActiveSelf)
        .Select(option => option.Get<InteractElementView>()!.InteractText.Text)];

    /// <summary>Finds an element of the canvas. A number in the path is the index of a child.</summary>
    private SceneObject Find(string path)
    {
        var at = game.Engine.Scenes.Active.Find("Screens")!;
        foreach (var step in path.Split('/'))
            at = int.TryParse(step, out var place) ? at.Children[place] : at.Child(step)!;
        return at;
    }

    private void Click(string path)
    {
        game.Engine.Module<InputDevices>().Script.Click(game.In(() => Find(path).Rect().ScreenRect.Centre));
        game.Step(3);
    }

    private sealed class Home : BaseView, IBackButtonListener
    {
        private bool isStarted;

        public bool WasReady { get; private set; }

        public int BackKeys { get; private set; }

        public bool CloseFails { get; set; }

        public override void PostResolved()
        {
            base.PostResolved();
            isStarted = true;
        }

        public override void Open()
        {
            WasReady = isStarted;
            base.Open();
        }

        public override void Close()
        {
            if (CloseFails)
                throw new InvalidOperationException("This view can't be closed.");
            base.Close();
        }

        public override IUIController? GetCurrentController() => null;

        public override ViewType GetViewType() => ViewType.Content;

        public void BackButtonClicked(bool isSceneContext) => BackKeys++;
    }
}
