using System.Numerics;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Tutorial;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.Tutorial.Steps;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A host and his guests, from the menu on.</summary>
public sealed class SharedWorldTests : IDisposable
{
    private readonly TestRoom room = Companion.NewRoom();

    [Fact]
    public void Friends_share_one_world_and_keep_what_is_their_own()
    {
        var host = new Companion(room);
        var code = host.Host();
        var (first, second) = (new Companion(room), new Companion(room));
        first.Visit(code);
        var tree = Fell(first);
        second.Visit(code);
        Companion[] all = [host, first, second];
        Assert.All(all, one => Assert.Equal(Renderer.Of(host.Game.Engine).Day.Hour, Renderer.Of(one.Game.Engine).Day.Hour, 0.01f));
        Assert.All(all, one => Assert.False(Stands(tree, one)));
        Assert.All(all, one => Assert.Equal(Forest(host), Forest(one)));

        OnePicksUpWhatAnotherDropped(host, first, second);
        OneTakesWhatAnotherCooked(first, second);

        ComesBackWithoutHisBedAtHome(second);

        host.Game.In(() => host.Bag.DropTomb());
        var (place, logs) = (first.Position, first.Count(ResourceType.Log));
        var world = WorldOf(first);
        // The player leaves while his spirit is away from his body.
        first.Game.In(() =>
        {
            first.Avatar!.GoToNav();
            first.Game.Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(9, 0, 0));
        });
        room.Step(60);
        first.Leave();
        Assert.Contains("has gone home", host.Read(), StringComparison.Ordinal);
        Assert.Equal(2, host.Game.Engine.Rooms.Players.Count);
        room.Step(50);
        AssertForgotten(world);
        var menu = WorldOf(first);
        first.Click("PLAY TOGETHER", "JOIN GAME", "RecentRoom(Clone)");
        first.Arrive();
        AssertForgotten(menu);
        Assert.True(Vector3.Distance(place, first.Position) < 0.5f, $"Left at {place}, came back to {first.Position}.");
        Assert.Equal((logs, 1), (first.Count(ResourceType.Log), first.Count(ConsumableType.FriedFish)));

        host.Leave();
        foreach (var guest in new[] { first, second })
            room.Until(() => guest.IsIn("MenuScene") && guest.Read().Contains("The host has left", StringComparison.Ordinal),
                what: "The guest is in the menu and reads why");
        first.Click("Ok", "PLAY ALONE");
        first.Arrive();
        Assert.True(Stands(tree, first), "The guest's own forest lacks the tree that he felled in the host's.");
        Assert.Equal((logs, 1), (first.Count(ResourceType.Log), first.Count(ConsumableType.FriedFish)));

        // A guest who waits for the host returns without doing anything.
        Assert.Equal(code, host.Host());
        second.Arrive();
        Assert.False(Stands(tree, second));
    }

    [Fact]
    public void A_host_is_asked_before_he_sends_his_friends_home()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        // New players get their lessons at home.
        guest.Game.Global<IPreferenceManager>().SaveValue(TutorialManager.PassedKey, false);
        guest.Visit(host.Host());
        Assert.False(guest.Game.In(() => guest.Game.Bean<ITutorialManager>().IsTutorialActive()));
        host.Tap(Key.Escape);
        host.Click("CLOSE WORLD", "No", "CLOSE WORLD");
        room.Step(50);
        Assert.True(guest.Game.Engine.Rooms.InRoom);
        host.Click("Yes");
        Assert.Contains("Your friends are going home", host.Read(), StringComparison.Ordinal);
        room.Until(() => guest.IsIn("MenuScene"), what: "The guest is in the menu");
        room.Until(() => host.IsIn("GameScene") && host.Game.Engine.Rooms.OfflineMode, 60, "The host plays on alone");
    }

    [Fact]
    public void The_journal_tells_which_quests_a_player_has_been_rewarded_for_but_not_done_at_home()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Host();
        guest.Leave();
        // A player may type the code in capitals.
        guest.Visit(host.Host().ToUpperInvariant());
        host.Game.In(() => host.Game.Bean<IQuestManager>().CompleteQuest(QuestName.HelpQuest1));
        new VillageActions(guest).Claim(1);
        guest.Leave();
        guest.Host();
        guest.Tap(Key.J);
        guest.Find("QuestSlot(Clone)", "Still to be done in this world");
        Assert.Contains("You have had the reward already", guest.Words());
    }

    [Fact]
    public void An_open_journal_of_a_guest_lists_the_quests_that_begin_and_counts_their_tasks_and_his_gems()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Visit(host.Host());
        // On a real line, the next quest arrives later than the end of the one before.
        room.Conditions.Delay = 0.1;
        guest.Tap(Key.J);
        host.Game.In(() => host.Game.Bean<IQuestManager>().CompleteQuest(QuestName.HelpQuest1));
        guest.Until(() => guest.Game.Bean<IQuestView>().GetSlots().Any(slot => slot.QuestId == QuestName.HelpQuest2),
            "The journal lists the next quest", 2);
        new VillageActions(host).Have((WeaponType.StoneAxe, 1));
        guest.Until(() => guest.Words().Contains("1 of 2"), "The journal counts the host's axe", 2);
        guest.Game.In(() => guest.Game.Bean<ICurrenciesManager>().AddCurrencyAmount(CurrencyType.Gems, 1000));
        var gems = guest.Game.In(() => guest.Game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems));
        Assert.Equal($"{gems}", ((QuestView)guest.Game.Bean<IQuestView>()).Parts.CurrencyCountText.Text);
    }

    [Fact]
    public void Items_that_a_guest_brings_along_count_for_the_hosts_quests_at_once()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Host();
        new VillageActions(guest).Have((WeaponType.StoneAxe, 1));
        guest.Leave();
        var code = host.Host();
        var quests = host.Game.Bean<IQuestManager>();
        host.Game.In(() => quests.CompleteQuest(QuestName.HelpQuest1));
        guest.Visit(code);
        host.Until(() => quests.GetQuest(QuestName.HelpQuest3)!.progress[WeaponType.StoneAxe].have == 1, "The guest's axe counts", 2);
    }

    [Fact]
    public void A_lesson_does_not_send_the_host_to_the_spirit_world_while_a_friend_lies_in_his_bed()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        host.Host();
        host.Game.In(() =>
        {
            var buildings = host.Game.Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            foreach (var (building, place) in new[] { (BuildingType.BoundaryPost, 5f), (BuildingType.CampingBed, -5f) })
                buildings.BuildOnWorldPoint(
                    building, host.Position + new Vector3(place, 0, 5), Quaternion.Identity, grounded: true, moved: false, null);
        });
        host.Leave();
        var saves = host.Game.Global<IPreferenceManager>();
        saves.SaveValue(TutorialManager.PassedKey, false);
        saves.SaveValue(TutorialManager.CurrentStepKey,
            Lessons.FirstGame.ScenarioElements.Index().First(lesson => lesson.Item.Step is GoToBedAndNavTutorialStep).Index);
        guest.Visit(host.Host());

        var bed = guest.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<BedController>()).Single();
        guest.Game.In(bed.UseBed);
        new VillageActions(host).Stand(bed.Transform.Position + new Vector3(1.3f, 0, 0));
        room.Step(50);
        Assert.Contains("Go to your bed.", host.Words());
        guest.Game.In(bed.FreeBed);
        host.Until(() => host.Words().Contains("go to the spirit world"), "The lesson goes on", 2);
    }

    [Fact]
    public void A_guest_knows_a_world_again_after_its_code_has_changed()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        var code = host.Host();
        guest.Visit(code);
        var place = guest.Position + new Vector3(15, 0, 10);
        guest.Game.In(() => guest.Game.Bean<IPlayerManager>().TeleportPlayer(place));
        room.Step(100);
        guest.Hand.Press(Key.D);
        room.Step(25);
        guest.Hand.Release(Key.D);
        room.Step(25);
        place = guest.Position;
        host.Tap(Key.Escape);
        host.Click("CHANGE CODE", "Yes");
        room.Until(() => host.Game.Engine.Rooms.CurrentRoom is { } opened && opened.Name != code, what: "The world has a new code");
        host.Arrive();
        guest.Click("Ok");
        guest.Visit(host.Code());
        Assert.True(Vector3.Distance(place, guest.Position) < 0.5f, $"Left at {place}, came back to {guest.Position}.");
        var look = guest.Game.In(() => guest.Game.Bean<ICameraManager>().GetGameCameraForward());
        Assert.True(MathF.Abs(look.X) > 0.9f, $"The guest left looking to the side, and now looks towards {look}.");
        guest.Leave();
        guest.Click("PLAY TOGETHER", "JOIN GAME");
        var title = $"{host.Game.Engine.Rooms.LocalPlayer.Nickname},";
        Assert.Single(guest.Read().Split('\n'), line => line.StartsWith(title, StringComparison.Ordinal));
        guest.Click("RecentRoom(Clone)");
        guest.Arrive();
    }

    [Fact]
    public void A_guest_far_from_his_host_picks_up_and_stores_things_as_fast_as_he_likes()
    {
        var (host, guest) = (new Companion(room), new Companion(room));
        guest.Visit(host.Host());
        string[] items = [ResourceType.Stone, ResourceType.Stick, ResourceType.Flint, ResourceType.Amber];
        var boxes = guest.Game.Bean<IBoxManager>();
        guest.Game.In(() =>
        {
            foreach (var item in items)
                guest.Game.Bean<IWorldInventoryManager>().AddToTerrain(item, 1);
            boxes.NewBox(BuildingType.Chest, guest.Position + new Vector3(1.5f, 0, 0), Quaternion.Identity, default);
        });
        room.Step(30);
        room.Conditions.Delay = 0.2;
        foreach (var _ in items)
            guest.Tap(Key.Digit1);
        room.Step(50);
        Assert.All(items, item => Assert.Equal((item, 1), (item, guest.Count(item))));

        guest.Game.In(boxes.BoxInteractClick);
        room.Step(20);
        foreach (var item in items)
            for (var clicks = 0; clicks < 2; clicks++)
                guest.Click(guest.Game.In(() =>
                    guest.Game.Bean<BoxView>().Bag.Cells.First(cell => cell.Item?.GetName() == item).SceneObject));
        room.Step(100);
        Assert.All(items, item => Assert.Equal((item, 0), (item, guest.Count(item))));
    }

    public void Dispose() => room.Dispose();

    private static void Give(Companion one, string item, int count) => one.Game.In(() => one.Bag.AddToInventory(item, count, default));

    private static List<TreeInstanceInfo> Trees(Companion one)
    {
        var trees = new List<TreeInstanceInfo>();
        one.Game.In(() => one.Game.Bean<ITerrainTreesManager>().GetTreesOfType<RefreshableSourceInfo>(trees));
        return trees;
    }

    /// <summary>Checks that a scene that was left takes up no memory.</summary>
    private static void AssertForgotten(WeakReference scene)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(scene.IsAlive, "Something still refers to the scene that was left.");
    }

    /// <summary>In a method of its own, so that no local variable of the test keeps the world alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference WorldOf(Companion one) => new(one.Game.In(() => SceneContext.Instance));

    /// <summary>Returns the trees on the tile where all players start. Beyond it, each player has only the land around himself.</summary>
    private static HashSet<Vector3> Forest(Companion one) =>
        [.. Trees(one).Where(tree => tree.TerrainCoord == default).Select(tree => tree.WorldPosition)];

    private bool Stands(TreeInstanceInfo tree, Companion one)
    {
        room.Until(() => one.Game.Bean<ITerrainManager>().IsFullLoaded(), 60, "All land is loaded");
        // The trees of a tile are registered on another thread, after the tile itself has loaded.
        room.Until(() => Trees(one).Exists(other => other.Hash == tree.Hash), 30, "The tree exists");
        room.Settle();
        return Trees(one).Single(other => other.Hash == tree.Hash).IsFull;
    }

    private TreeInstanceInfo Fell(Companion one)
    {
        Give(one, WeaponType.StoneAxe, 1);
        one.Game.In(() =>
            one.Bag.EquipFromSlot(Enumerable.Range(0, 20).First(slot => one.Bag.GetSlotItem(slot)?.itemId == WeaponType.StoneAxe)));
        // The trees of distant tiles may be registered before those of near ones, and the host need not have them.
        room.Until(() => Trees(one).Exists(tree => tree.TreeTypeId == TerrainTreeType.TreeMiddle
            && Vector3.Distance(tree.WorldPosition, one.Position) < 40), what: "The forest is loaded");
        var tree = Trees(one).Where(tree => tree.TreeTypeId == TerrainTreeType.TreeMiddle).MinBy(tree =>
            Vector3.Distance(tree.WorldPosition, one.Position));
        one.Game.In(() => one.Game.Bean<IPlayerManager>().TeleportPlayer(tree.WorldPosition + new Vector3(0, 0, -1.1f)));

        var menu = one.Game.Bean<ICommonGameView>().GetInteractMenuController();
        InteractOptionData? option = null;
        room.Until(() => (option = menu.GetElementListByInteractionType(InteractionType.Harvest).Select(pair => pair.Key)
            .FirstOrDefault(offered => offered.IsAvailable && offered.CallbackData?[0].GetHashCode() == tree.Hash)) is not null,
                what: "The tree can be felled");
        one.Game.In(() => option!.Callback!(option.CallbackData));
        room.Until(() => one.Count(ResourceType.Log) > 0, 60, "There are logs in the bag");
        return tree;
    }

    private static void ComesBackWithoutHisBedAtHome(Companion guest)
    {
        var players = guest.Game.Bean<IPlayerManager>();
        guest.Game.In(() => players.SetLastBed("at home", new(300, 0, 300)));
        guest.Game.In(players.PlaceLocalPlayerOnRespawnPosition);
        Assert.True(guest.Position.Length() < 50, $"The guest wakes up at {guest.Position}.");
    }

    private void OnePicksUpWhatAnotherDropped(Companion host, params Companion[] guests)
    {
        var stack = host.Game.In(() => host.Game.Bean<IWorldInventoryManager>().AddToTerrain(ResourceType.Stone, 3).Single());
        room.Settle();
        foreach (var guest in guests)
        {
            var ground = guest.Game.Bean<IWorldInventoryManager>();
            guest.Game.In(() => ground.Pickup(ground.GetLoot(stack)!));
        }
        room.Settle();
        Assert.Equal([0, 3], guests.Select(guest => guest.Count(ResourceType.Stone)).Order());
    }

    private void OneTakesWhatAnotherCooked(Companion guest, Companion cook)
    {
        var (benches, own) = (guest.Game.Bean<IWorkbenchCraftManager>(), cook.Game.Bean<IWorkbenchCraftManager>());
        cook.Game.In(() => own.NewWorkbench(BuildingType.Bonfire, cook.Position + new Vector3(2, 0, 0), Quaternion.Identity));
        room.Until(() => own.GetWorkbenchInstances().Count == 1, what: "The fire exists");
        var fire = own.GetWorkbenchInstances()[0].guid;
        Give(cook, ConsumableType.Fish, 1);
        cook.Game.In(() => own.AddCraftToQueue(own.GetWorkbenchInstance(fire)!, CraftType.FriedFish, 1));
        room.Until(() => benches.GetWorkbenchInstance(fire) is { craftQueue.Count: 1 } seen && seen.IsSlotCompleted(0),
            what: "The fish is done");
        guest.Game.In(() => benches.ClaimItem(benches.GetWorkbenchInstance(fire)!, 0, default));
        room.Until(() => guest.Count(ConsumableType.FriedFish) == 1 && own.GetWorkbenchInstance(fire)!.craftQueue.Count == 0,
            what: "The fish is taken");
    }
}
