using System.Numerics;
using Drelan.Kesh.Content.Tutorial;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class LessonTests
{
    [Fact]
    public void A_newcomer_learns_to_live()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();

        pupil.Reads("W A S D");
        pupil.Hold(Key.W, 1.4);
        pupil.Reads("Look round");
        pupil.LookAbout();

        pupil.Reads("Follow the arrow");
        pupil.GoToArrow();
        pupil.Reads("pick up");
        pupil.Hold(Key.None, 1.5);
        Assert.Equal("Deed(Clone)", pupil.PointedAt);
        pupil.Tap(Key.E);

        pupil.Reads("open crafting");
        pupil.Tap(Key.Escape);
        // A player who is alone must first open his world to others.
        Assert.True(pupil.Words().Contains("Let friends in") && !pupil.Words().Contains("Invite friends"));
        pupil.Click("BACK TO GAME");
        pupil.Tap(Key.C);
        pupil.Reads("Choose the wooden spear");
        // If the player has used the material for a knife, he gets what he lacks for the spear.
        pupil.Game.In(() => pupil.Bag.RemoveInventoryItem(ResourceType.Rope, 1));
        pupil.ClickTarget();
        pupil.Reads("Press this button");
        pupil.ClickTarget();
        pupil.Reads("close crafting");
        pupil.Tap(Key.C);

        pupil.Reads("open your bag");
        pupil.Tap(Key.I);
        pupil.Reads("Choose the spear");
        pupil.Leaves(Key.I, "open your bag");
        pupil.Reads("Choose the spear");
        pupil.ClickTarget();
        pupil.Reads("Take it in your hand");
        pupil.ClickTarget();
        pupil.Reads("close your bag");
        Assert.True(pupil.Game.In(() => pupil.Bag.IsItemEquipped(WeaponType.WoodenSpear)));
        pupil.Tap(Key.I);

        pupil.Reads("Something red is moving");
        pupil.Reads("He won't leave");
        pupil.SeesAside(MobType.Fox);
        pupil.Beat(MobType.Fox);
        pupil.Reads("Nothing is wasted");
        pupil.TakeAll();

        pupil.BuildsAsTold("Choose the boundary post", "put up the post", new(5, 0, 5));
        pupil.Reads("Your post stands");
        pupil.BuildsAsTold("Choose the camp bed", "put up the bed", new(-4, 0, 6));

        pupil.Reads("Go to your bed");
        pupil.GoToArrow();
        pupil.Reads("go to the spirit world");
        pupil.Tap(Key.F);
        pupil.Reads("Somebody is waiting here");
        pupil.SeesArrowAbove(NPCName.Veles);
        pupil.GoToArrow();
        pupil.Reads("speak with Veles");
        pupil.Tap(Key.E);
        // A player who leaves the conversation too early is sent back to it.
        pupil.Step(60);
        pupil.Tap(Key.Escape);
        pupil.Reads("speak with Veles");
        pupil.Tap(Key.E);
        pupil.TalkToTheEnd();
        pupil.Reads("wake up");
        pupil.Tap(Key.Enter);

        pupil.Reads("open the journal");
        pupil.Tap(Key.J);
        pupil.Reads("Choose this quest");
        Assert.True(pupil.SeesLessonBefore<IQuestView>());
        pupil.ClickTarget();
        pupil.Reads("close the journal");
        Assert.False(pupil.IsCoveredByWords("Follow"));
        pupil.Click("Follow");
        pupil.Step(20);
        Assert.True(pupil.Game.In(() => pupil.Game.Bean<IQuestView>().IsActive()));
        pupil.Tap(Key.J);
        pupil.Game.Until(() => !pupil.HasLesson, what: "The end of the lessons");
        Assert.NotNull(pupil.Game.In(() => pupil.Game.Bean<IQuestTrackManager>().GetTracked()));
    }

    [Fact]
    public void Who_turns_away_from_a_lesson_is_led_back_to_it()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        pupil.LearnsRestlessly();
        Assert.True(pupil.Game.In(() => pupil.Game.Bean<IBuildingManager>().HasBuilding(BuildingType.CampingBed)));
    }

    [Fact]
    public void Who_clicks_whatever_a_lesson_points_at_learns_it_all()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        pupil.LearnsByMouse();
        Assert.True(pupil.Game.In(() => pupil.Game.Bean<IBuildingManager>().HasBuilding(BuildingType.CampingBed)));
    }

    [Fact]
    public void Where_a_friend_has_put_up_the_post_the_next_lesson_begins()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        GoOnAt<UnlockBuildingSchemeStep>(pupil);
        pupil.Reads("open building");
        pupil.Tap(Key.B);
        pupil.Reads("Choose the boundary post");
        pupil.Game.In(() =>
        {
            var buildings = pupil.Game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            buildings.BuildOnWorldPoint(BuildingType.BoundaryPost, pupil.Position + new Vector3(5, 0, 5), Quaternion.Identity, grounded: true, moved: false, null);
        });
        pupil.Reads("Choose the camp bed");
    }

    /// <summary>A friend may take the fox's loot before the player does.</summary>
    [Fact]
    public void Who_shakes_off_the_fox_or_finds_nothing_of_it_meets_another_one()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        GoOnAt<MobSpawnTutorialStep>(pupil);
        pupil.Reads("He won't leave");
        pupil.Step(60);
        pupil.Shorten(pupil.Position + new Vector3(0, 9, 40));
        pupil.Reads("Something red is moving");
        pupil.Beat(MobType.Fox);
        pupil.Reads("Nothing is wasted");
        pupil.Game.In(pupil.Game.Bean<IWorldInventoryManager>().RemoveAll);
        pupil.Reads("Something red is moving");
    }

    [Fact]
    public void Whose_bed_a_friend_has_taken_down_builds_another_one()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        GoOnAt<GoToBedAndNavTutorialStep>(pupil);
        pupil.Reads("Your post stands");
    }

    /// <summary>The player must be able to act, although everything but the lesson's button is dark.</summary>
    [Fact]
    public void Who_falls_during_a_lesson_comes_back_to_life()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        GoOnAt<UnlockBuildingSchemeStep>(pupil);
        pupil.Reads("open building");
        pupil.Game.In(() => pupil.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        pupil.Until(() => pupil.Avatar!.IsSpirit(), "The end of the fall");
        pupil.HoldAlt(true);
        pupil.Click("Come back to life");
        pupil.Until(() => !pupil.Avatar!.IsSpirit(), "Life");
    }

    [Fact]
    public void Who_has_run_far_away_is_shown_the_way_back()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        pupil.Shorten(new(0, 9, 70));
        GoOnAt<SecondTutorialStep>(pupil);
        pupil.Reads("Follow the arrow");
        pupil.Until(() => pupil.Arrow() is { } place && Maths.Flat(place).Length() < 1, "An arrow to the first glade");
    }

    [Fact]
    public void Who_would_build_outside_the_first_glade_is_shown_the_way_back()
    {
        using var pupil = new Pupil();
        pupil.PlayAlone();
        pupil.Shorten(new(0, 9, 32));
        GoOnAt<UnlockBuildingSchemeStep>(pupil);
        pupil.PlansAsTold("Choose the boundary post", "put up the post");
        pupil.LookAt(pupil.Position + new Vector3(0, 0, 8));
        pupil.Until(() => pupil.Arrow() is { } place && Maths.Flat(place).Length() < 1, "An arrow to the first glade");
    }

    [Fact]
    public void Who_leaves_goes_on_where_he_was_and_who_knows_it_all_skips_the_rest()
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var pupil = new Pupil(new() { SaveFolder = saves }))
        {
            pupil.PlayAlone();
            pupil.Reads("W A S D");
            pupil.Hold(Key.W, 1.4);
            pupil.LookAbout();
            pupil.Reads("Follow the arrow");
            pupil.Leave();
            pupil.PlayAlone();
            pupil.Reads("Follow the arrow");
        }
        using (var pupil = new Pupil(new() { SaveFolder = saves }))
        {
            pupil.PlayAlone();
            pupil.Reads("Follow the arrow");
            pupil.Tap(Key.Z);
            pupil.Click("Yes");
            Assert.False(pupil.HasLesson);
            pupil.Leave();
            pupil.PlayAlone();
            Assert.False(pupil.HasLesson);
        }
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>Leaves the game, and comes back at the given lesson.</summary>
    private static void GoOnAt<T>(Pupil pupil) where T : TutorialStep
    {
        pupil.Leave();
        var lesson = Lessons.FirstGame.ScenarioElements.Index().First(lesson => lesson.Item.Step is T).Index;
        pupil.Game.In(() => pupil.Game.Global<IPreferenceManager>().SaveValue(TutorialManager.CurrentStepKey, lesson));
        pupil.PlayAlone();
    }
}
