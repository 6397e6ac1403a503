using System.Numerics;
using Drelan.Kesh.Content.Tutorial;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class LessonTests
{
    [Fact]
    public void A_new_player_completes_the_tutorial()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();

        player.Reads("W A S D");
        // All four keys count.
        player.Hold(Key.W, 0.7);
        player.Hold(Key.D, 0.7);
        player.Reads("Look round");
        player.LookAbout();

        player.Reads("Follow the arrow");
        player.GoToArrow();
        player.Reads("pick up");
        player.Hold(Key.None, 1.5);
        Assert.Equal("Deed(Clone)", player.PointedAt);
        player.Tap(Key.E);

        player.Reads("open crafting");
        player.Tap(Key.Escape);
        // A player who is alone must first open his world to others.
        Assert.True(player.Words().Contains("Let friends in") && !player.Words().Contains("Invite friends"));
        player.Click("BACK TO GAME");
        player.Tap(Key.C);
        player.Reads("Choose the wooden spear");
        // If the player has used the material for a knife, he gets what he lacks for the spear.
        player.Game.In(() => player.Bag.RemoveInventoryItem(ResourceType.Rope, 1));
        player.ClickTarget();
        player.Reads("Press this button");
        player.ClickTarget();
        player.Reads("close crafting");
        player.Tap(Key.C);

        player.Reads("open your bag");
        player.Tap(Key.I);
        player.Reads("Choose the spear");
        player.Leaves(Key.I, "open your bag");
        player.Reads("Choose the spear");
        player.ClickTarget();
        player.Reads("Take it in your hand");
        player.ClickTarget();
        player.Reads("close your bag");
        Assert.True(player.Game.In(() => player.Bag.IsItemEquipped(WeaponType.WoodenSpear)));
        player.Tap(Key.I);

        player.Reads("Something red is moving");
        player.Reads("He won't leave");
        player.SeesAside(MobType.Fox);
        player.Beat(MobType.Fox);
        player.Reads("Nothing is wasted");
        player.TakeAll();

        player.BuildsAsTold("Choose the boundary post", "put up the post", new(5, 0, 5));
        player.Reads("Your post stands");
        player.BuildsAsTold("Choose the camp bed", "put up the bed", new(-4, 0, 6));

        player.Reads("Go to your bed");
        // Where the bed can be used, but its arrow is out of reach: it must not stay in the spirit world.
        player.GoToArrow(within: 3.2f);
        player.Reads("go to the spirit world");
        player.Tap(Key.F);
        player.Reads("Somebody is waiting here");
        player.SeesArrowAbove(NPCName.Veles);
        player.GoToArrow(within: 2.4f);
        player.Reads("speak with Veles");
        player.Tap(Key.E);
        // A player who leaves the conversation too early is sent back to it.
        player.Step(60);
        player.Tap(Key.Escape);
        player.Reads("speak with Veles");
        Assert.DoesNotContain("Wake up", player.Words());
        player.Tap(Key.E);
        player.TalkToTheEnd();
        player.Reads("wake up");
        player.Tap(Key.Enter);

        player.Reads("open the journal");
        player.Tap(Key.J);
        player.Reads("Choose this quest");
        Assert.True(player.SeesLessonBefore<IQuestView>());
        // The player has to choose the quest himself, also if he closes the journal and opens it again.
        player.Tap(Key.J);
        player.Reads("open the journal");
        player.Tap(Key.J);
        player.Reads("Choose this quest");
        player.ClickTarget();
        player.Reads("close the journal");
        Assert.False(player.IsCoveredByWords("Follow"));
        player.Click("Follow");
        player.Step(20);
        Assert.True(player.Game.In(() => player.Game.Bean<IQuestView>().IsActive()));
        player.Tap(Key.J);
        player.Game.Until(() => !player.HasLesson, what: "The lessons end");
        Assert.NotNull(player.Game.In(() => player.Game.Bean<IQuestTrackManager>().GetTracked()));
    }

    [Fact]
    public void A_player_who_closes_screens_of_a_lesson_is_led_back_to_it()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.LearnsRestlessly();
        Assert.True(player.Game.In(() => player.Game.Bean<IBuildingManager>().HasBuilding(BuildingType.CampingBed)));
    }

    [Fact]
    public void A_player_completes_the_tutorial_by_clicking_only_the_highlighted_buttons()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.LearnsByMouse();
        Assert.True(player.Game.In(() => player.Game.Bean<IBuildingManager>().HasBuilding(BuildingType.CampingBed)));
    }

    [Fact]
    public void A_player_who_looks_at_other_plans_is_led_back_to_the_right_one()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<UnlockBuildingSchemeStep>(player);
        player.Reads("open building");
        player.Tap(Key.B);
        player.Reads("Choose the boundary post");
        player.Tap(Key.Tab);
        player.Reads("Open the plans for a camp");
        player.ClickTarget();
        player.Reads("Choose the boundary post");
        player.ClickTarget();
        player.Reads("Press this button");

        // Another plan that he can pay, to the left of the post.
        player.Game.In(() =>
        {
            foreach (var item in (string[])[ResourceType.Stick, ResourceType.Grass])
                player.Bag.AddToInventory(item, 10, player.Position);
        });
        player.Tap(Key.Left);
        player.Reads("Choose the boundary post");
        player.Tap(Key.Enter);
        player.Until(() => player.Game.In(() => player.Game.Bean<IBuildApplyView>().GetTemporaryBuildingName()) == BuildingType.CampingBed,
            "The bed can be placed");
        player.Tap(Key.B);
        player.Reads("Choose the boundary post");
        player.ClickTarget();
        player.Reads("Press this button");
        player.ClickTarget();
        player.Reads("put up the post");
    }

    [Fact]
    public void A_lesson_ends_if_a_friend_has_already_built_the_boundary_post()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<UnlockBuildingSchemeStep>(player);
        player.Reads("open building");
        player.Tap(Key.B);
        player.Reads("Choose the boundary post");
        player.Game.In(() =>
        {
            var buildings = player.Game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(
                BuildingType.BoundaryPost, player.Position + new Vector3(5, 0, 5), Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Reads("Choose the camp bed");
    }

    /// <summary>A friend may take the fox's loot before the player does.</summary>
    [Fact]
    public void Another_fox_comes_if_the_first_is_lost_or_its_loot_is_gone()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<MobSpawnTutorialStep>(player);
        player.Reads("He won't leave");
        player.Step(60);
        player.Shorten(player.Position + new Vector3(0, 9, 40));
        player.Reads("Something red is moving");
        player.Beat(MobType.Fox);
        player.Reads("Nothing is wasted");
        player.Game.In(player.Game.Bean<IWorldInventoryManager>().RemoveAll);
        player.Reads("Something red is moving");
        // The player can't be hurt in this lesson, but he can if he skips it.
        player.Game.In(player.Game.Bean<ITutorialManager>().SkipGameTutorial);
        Assert.False(player.Avatar!.PlayerHealth.IsFrozen);
    }

    [Fact]
    public void A_player_who_has_lost_his_spear_makes_another_one()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Bag.AddToInventory(WeaponType.WoodenSpear, 1, default));
        GoOnAt<ChangeInventoryElementStep>(player);
        player.Reads("open your bag");
        player.Tap(Key.I);
        player.Reads("Choose the spear");
        player.Game.In(() => player.Bag.RemoveInventoryItem(WeaponType.WoodenSpear, 1));
        player.Reads("open crafting");
        player.Until(() => player.PointedAt == "Craft", "The button for crafting is shown");
    }

    [Theory]
    [InlineData(WeaponType.StoneAxe)]
    // A part of the spear itself.
    [InlineData(ResourceType.Stick)]
    public void A_player_with_a_full_bag_can_make_his_spear(string content)
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<CraftTutorialElementStep>(player);
        player.Game.In(() =>
        {
            player.Game.Bean<ICraftManager>().UnlockScheme(CraftType.WoodenSpear);
            while (!player.Bag.IsInventoryFull())
                player.Bag.AddToInventory(content, 1, default);
        });
        player.Reads("open crafting");
        player.Tap(Key.C);
        player.Until(
            () => player.Words().Any(words => words.StartsWith("Your bag was full")), "The player reads why things lie beside him");
        player.Reads("Choose the wooden spear");
        player.ClickTarget();
        player.Reads("Press this button");
        player.ClickTarget();
        player.Reads("close crafting");
    }

    [Fact]
    public void A_player_with_a_full_bag_can_leave_the_loot_of_the_fox()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<MobSpawnTutorialStep>(player);
        player.Reads("He won't leave");
        player.Game.In(() =>
        {
            while (!player.Bag.IsInventoryFull())
                player.Bag.AddToInventory(WeaponType.StoneAxe, 1, default);
        });
        player.Beat(MobType.Fox);
        player.Reads("open building");
    }

    [Fact]
    public void A_player_builds_another_bed_if_a_friend_has_removed_his_first()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<GoToBedAndNavTutorialStep>(player);
        player.Reads("Your post stands");
    }

    /// <summary>The player must be able to act, although everything but the lesson's button is dark.</summary>
    [Fact]
    public void A_player_who_dies_during_a_lesson_can_resurrect()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<UnlockBuildingSchemeStep>(player);
        player.Reads("open building");
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        player.Until(() => player.Avatar!.IsSpirit(), "The dead player becomes a spirit");
        player.Step(2);
        Assert.DoesNotContain("open building", player.Words());
        player.HoldAlt(true);
        player.Click("Come back to life");
        player.Until(() => !player.Avatar!.IsSpirit(), "The spirit comes back to life");
        player.Reads("open building");
    }

    /// <summary>The fight protects the player's health. If he had none then, he could never live again.</summary>
    [Fact]
    public void The_fox_waits_until_a_dead_player_lives_again()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        GoOnAt<MobSpawnTutorialStep>(player);
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        player.Until(() => player.Avatar!.IsSpirit(), "The dead player becomes a spirit");
        player.Step(20);
        player.Tap(Key.Enter);
        player.Reads("He won't leave");
        player.Step(20);
        Assert.True(player.Avatar!.IsLiving);
    }

    [Fact]
    public void A_player_who_has_run_far_away_is_shown_the_way_back()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.Shorten(new(0, 9, 70));
        GoOnAt<SecondTutorialStep>(player);
        player.Reads("Follow the arrow");
        player.Until(() => player.Arrow() is { } place && Maths.Flat(place).Length() < 1, "An arrow leads to the first glade");
    }

    [Fact]
    public void A_player_who_builds_outside_the_first_glade_is_shown_the_way_back()
    {
        using var pupil = new TutorialPlayer();
        pupil.PlayAlone();
        pupil.Shorten(new(0, 9, 32));
        GoOnAt<UnlockBuildingSchemeStep>(pupil);
        pupil.PlansAsTold("Choose the boundary post", "put up the post");
        pupil.LookAt(pupil.Position + new Vector3(0, 0, 8));
        pupil.Until(() => pupil.Arrow() is { } place && Maths.Flat(place).Length() < 1, "An arrow leads to the first glade");
    }

    [Fact]
    public void A_lesson_about_the_world_covers_no_screen()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.Reads("W A S D");
        player.Tap(Key.Escape);
        player.Click("My look");
        player.Until(() => player.Words().Contains("Hairstyles"), "The looks are shown");
        Assert.DoesNotContain("walk", player.Words());
        player.Tap(Key.Escape);
        player.Reads("W A S D");
        player.Until(() => player.Words().Contains("walk"), "The lesson is shown again");
    }

    [Fact]
    public void No_colon_stands_between_a_key_and_its_action_in_any_language()
    {
        using var player = new TutorialPlayer();
        player.PlayAlone();
        player.Reads("W A S D");
        var languages = player.Game.Global<ILocalizationManager>();
        foreach (var language in languages.GetAvailableLanguages())
        {
            player.Game.In(() => languages.ChangeLanguage(language));
            player.Step(2);
            Assert.DoesNotContain(player.Words(), word => word.Trim().StartsWith(':'));
        }
    }

    [Fact]
    public void The_tutorial_continues_after_a_restart_and_can_be_skipped()
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var player = new TutorialPlayer(new() { SaveFolder = saves }))
        {
            player.PlayAlone();
            player.Reads("W A S D");
            player.Hold(Key.W, 1.4);
            player.LookAbout();
            player.Reads("Follow the arrow");
            player.Leave();
            player.PlayAlone();
            player.Reads("Follow the arrow");
        }
        using (var player = new TutorialPlayer(new() { SaveFolder = saves }))
        {
            player.PlayAlone();
            player.Reads("Follow the arrow");
            player.Shorten(player.Game.In(() => player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<MobSpawner>())
                .MinBy(home => home.Transform.Position.LengthSquared())!.Transform.Position));
            player.Tap(Key.Z);
            player.Click("No");
            player.HoldAlt(true);
            player.Click("Skip all lessons", "Yes");
            player.HoldAlt(false);
            Assert.False(player.HasLesson);
            player.Until(() => player.Game.Bean<IMobManager>().GetNearMobs(40).Count > 0, "A creature appears", 8);
            player.Leave();
            player.PlayAlone();
            Assert.False(player.HasLesson);
        }
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>Leaves the game, and comes back at the given lesson.</summary>
    private static void GoOnAt<T>(TutorialPlayer player) where T : TutorialStep
    {
        player.Leave();
        var lesson = Lessons.FirstGame.ScenarioElements.Index().First(lesson => lesson.Item.Step is T).Index;
        player.Game.In(() => player.Game.Global<IPreferenceManager>().SaveValue(TutorialManager.CurrentStepKey, lesson));
        player.PlayAlone();
    }
}
