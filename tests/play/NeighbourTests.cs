using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Players meet a villager, speak to him, and bring him to their village.</summary>
public sealed partial class NeighbourTests
{
    private const string Cook = SpecialistNPCType.Cook;

    [Fact]
    public void A_player_invites_the_cook_and_gets_soup()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        // A player who searches for one villager must not be led to another.
        foreach (var who in new[] { Cook, SpecialistNPCType.Woodman })
            game.Until(() => game.Bean<INPCManager>().GetWalkingNPCPosition(out var place, who)
                && Vector2.Distance(new(place.X, place.Z), StoryPlaces.Camps[who]) < 1, what: $"The map leads to the camp of {who}");
        // The hunter lives beyond the land that has loaded, but the map still leads to him, whatever level a quest asks for.
        Assert.Equal(0, game.In(() => game.Bean<INPCManager>().GetNPCsCountByName(SpecialistNPCType.Hunter)));
        foreach (var level in new[] { 1, 2 })
        {
            var way = game.In(() => SceneContext.Instance
                .InjectDependenciesTo(new MapMark(MarkType.NPC, new TaskUnit(SpecialistNPCType.Hunter, level)))
                .GetWorldPosition());
            Assert.InRange(Vector2.Distance(new(way.X, way.Z), StoryPlaces.Camps[SpecialistNPCType.Hunter]), 0, MapMark.NPCRandomOffset);
        }
        game.In(() => game.Bean<INPCManager>().SetNeededNPCType(Cook, sendToRemote: false));
        Assert.True(game.In(() => game.Bean<INPCManager>().IsNPCFound(Cook)));
        var marfa = Meet(game, player.Position);
        game.Until(() => player.Words().Contains("Speak with the cook"), what: "The player can speak with the cook");

        // Without a village there is nothing to agree to, and the player can leave the talk at any time.
        player.Tap(Key.E);
        Assert.Contains("Marfa", player.Words());
        Assert.False(game.Bean<ICommonGameView>().IsActive());
        Say(player, Key.Space, Key.Space, Key.Space, Key.Digit2, Key.Space, Key.Digit1);
        Assert.True(game.Bean<ICommonGameView>().IsActive());
        game.Until(() => player.Words().Contains("Speak with the cook"), what: "The player can speak with the cook again");
        player.Tap(Key.E);
        player.Tap(Key.Escape);
        Assert.Equal(0, marfa.CurrentState);

        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        // A player who opens his bag during the talk agrees to nothing: the cook doesn't leave her camp.
        Talk(player, marfa, Key.I, Key.I);
        game.Step(50);
        Assert.True(IsCampLit());
        Talk(player, marfa, Key.Space, Key.Digit1, Key.Space, Key.Digit1);
        game.Until(() => marfa.CurrentState == 1, what: "The cook is in the village");
        game.Until(() => !IsCampLit(), 2, "The fire in her camp has gone out");
        Assert.InRange(
            Vector3.Distance(
                marfa.Transform.Position, game.In(() => game.Bean<IBuildingManager>().GetBoundaryPosts()[0].Transform.Position)), 1, 4);
        Assert.False(game.In(() => game.Bean<INPCSkillManager>().IsSpecialistActive(Cook)));
        // The map no longer searches for the cook, but she lacks an oven.
        Assert.False(
            game.In(() => SceneContext.Instance.InjectDependenciesTo(new MapMark(MarkType.NPC, new TaskUnit(Cook, 1))).IsSearched));
        Assert.Equal(BuildingType.CookStoneOven, game.In(() => game.Bean<INPCSkillManager>().GetNeededNPCBuilding(Cook)));

        Build(game, BuildingType.CookStoneOven, new(12, 0, 4));
        Build(game, BuildingType.BoxCook, new(15, 0, 4));
        game.Step(10);
        Assert.False(HasSoup());
        Talk(player, marfa, Key.Space, Key.Digit1, Key.Space, Key.Digit1);
        game.Until(() => game.Bean<INPCSkillManager>().IsSpecialistActive(Cook), what: "The cook is at her oven");
        game.Until(HasSoup, what: "Bowls of soup stand on the oven");

        var crafts = game.Bean<IWorkbenchCraftManager>();
        game.In(() =>
        {
            foreach (var (item, count)
                in new[] { (ConsumableType.HareMeat, 2), (ConsumableType.WildOnion, 4), (ConsumableType.Champignon, 2) })
                player.Bag.AddToInventory(item, count, default);
            crafts.AddCraftToQueue(Oven(), CraftType.FreshSoup, 1);
        });
        var box = game.In(() => game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<NPCBox>())
            .Single(found => found.BoxID is not null));
        game.Until(() => game.Bean<IBoxManager>().GetBoxItems(box.BoxID!).Any(item => item.itemId == ConsumableType.FreshSoup), 60,
            "There is soup in the cook's box");

        // While the cook's box is full, the next soup waits on the oven.
        game.In(() =>
        {
            foreach (var item in new[] { ConsumableType.FreshSoup, ResourceType.Stone })
                while (box.AddItem(item, 1))
                {
                }
            crafts.AddCraftToQueue(Oven(), CraftType.FreshSoup, 1);
        });
        game.Until(() => Oven().craftQueue is [{ completed: true }], 60, "There is soup on the oven");

        // The cook is at her oven again when the player comes back, and has not forgotten what she has learned.
        game.In(() => game.Bean<INPCManager>().SetNPCUpgradeState(marfa.Guid, 2, saveToRemote: true));
        game.In(() => game.Bean<IBuildingManager>().MoveBuilding(
            game.Bean<INPCSkillManager>().GetNPCMainBuilding(Cook)!.SceneObject.GetAbove<AnchoredBuilding>()!, new(-8, 1, 4)));
        game.Until(() => AtOven(marfa), what: "The cook is at the new place of her oven");
        player.Leave();
        player.PlayAlone();
        game.Step(200);
        var again = game.In(() => game.Bean<INPCManager>().GetNPCsByType(Cook).Single());
        Assert.True(AtOven(again), $"The cook is at {again.Transform.Position}.");
        Assert.Equal((2, true, 2),
            (again.CurrentState, again.IsAtWork, game.In(() => game.Bean<INPCSkillManager>().GetActualNPCLevel(Cook))));
        Assert.True(HasSoup());

        // A new oven is empty until she works at it.
        game.In(() => game.Bean<IBuildingManager>().RemoveBuilding(
            game.Bean<INPCSkillManager>().GetNPCMainBuilding(Cook)!.SceneObject, removedByMe: true, saveToRemote: true, moved: false));
        game.Until(() => again.CurrentState == 1, what: "The cook has lost her workplace");
        Build(game, BuildingType.CookStoneOven, new(12, 0, 4));
        game.Step(10);
        Assert.False(HasSoup());

        WorkbenchInstance Oven() => crafts.GetWorkbenchInstances().Single(bench => bench.isCookOven);

        bool AtOven(NPCController npc) => game.In(() => Vector3.Distance(npc.Transform.Position,
            game.Bean<INPCSkillManager>().GetSpecialBuildingPosition(Cook).Place!.Position) < 0.1f);

        bool IsCampLit() => game.In(() => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<NeighbourFire>())
            .Single(fire => fire.SceneObject.GetBelow<NPCSpawner>()!.NPCType == Cook).Flames.Active);

        bool HasSoup() => game.In(() => Assert.Single(game.Bean<INPCSkillManager>().GetNPCMainBuilding(Cook)!.ActiveStateParts).Active);
    }

    [Fact]
    public void A_cook_upgraded_by_a_guest_is_better_for_all_players()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        var here = host.In(() => host.Bean<IPlayerManager>().GetLocalPlayerPosition());
        Build(host, BuildingType.BoundaryPost, new(8, 0, 8));
        foreach (var (tool, i)
            in new[] { BuildingType.CookStoneOven, BuildingType.BoxCook, BuildingType.CookSpices }.Select((tool, i) => (tool, i)))
            Build(host, tool, new(10 + i * 2, 0, 4));
        foreach (var (cost, i) in BuildingCosts.All.Where(cost => cost.Comfort > 0).Take(14).Select((cost, i) => (cost, i)))
            Build(host, cost.Building, new(9 + i % 5, 0, 7 + i / 5));
        var marfa = Meet(host, here, state: 2);
        friends.Room.Until(() => guest.In(() => guest.Bean<INPCManager>().GetNPCsCountByName(Cook)) == 1 && Level(host) == (1, 2),
            what: "The cook can be upgraded, and the guest sees her");
        Assert.True(guest.In(() => guest.Bean<INPCManager>().AreNPCsLoaded()));

        var seen = guest.In(() => guest.Bean<INPCManager>().GetNPCsByType(Cook).Single());
        Assert.Equal(marfa.Guid, seen.Guid);
        friends.Room.Until(() => Level(guest) == (1, 2), what: "The guest's game also tells that the cook can be upgraded");

        // All players see that the cook listens to the guest, until he has finished.
        foreach (var speaks in new[] { true, false })
        {
            guest.In(() => seen.SceneObject.Get<NetworkObject>()!.Call(nameof(NPCController.RPC_Speak), Receivers.Others, speaks));
            friends.Room.Until(() => marfa.Figure.Speaker is { IsMine: false } == speaks,
                what: speaks ? "The cook listens to the guest" : "The cook no longer listens");
        }

        guest.In(() => seen.SceneObject.Get<NetworkObject>()!.Call(
            nameof(NPCController.RPC_InvokeDialogAction), Receivers.All, host.Engine.Rooms.LocalPlayer.ActorNumber));
        friends.Room.Settle();
        Assert.Equal((1, 2), Level(host));

        guest.In(() => seen.SceneObject.Get<NetworkObject>()!.Call(
            nameof(NPCController.RPC_InvokeDialogAction), Receivers.All, guest.Engine.Rooms.LocalPlayer.ActorNumber));
        friends.Room.Until(() => Level(host) == (2, 2) && Level(guest) == (2, 2), what: "The cook has the new level for both players");
        Assert.Equal(2, host.In(() => host.Bean<INPCManager>().GetNPCSaveableState(marfa.Guid).level));

        // A player who joins at that moment misses the message about the new level, and only gets the records.
        host.In(() => host.Bean<INPCManager>().SetNPCUpgradeState(marfa.Guid, 1, saveToRemote: true));
        friends.Room.Until(() => Level(guest) == (1, 2), 1, "The guest has the level from the records");

        static (int, int) Level(TestGame game) =>
            game.In(() => (game.Bean<INPCSkillManager>().GetActualNPCLevel(Cook), game.Bean<INPCSkillManager>().GetNPCLevel(Cook)));
    }

    [Fact]
    public void A_player_who_joins_during_a_conversation_sees_the_cook_listen()
    {
        using var friends = new Friends(1);
        var host = friends[0];
        Meet(host, host.In(() => host.Bean<IPlayerManager>().GetLocalPlayerPosition()));
        InteractOptionData? offer = null;
        friends.Room.Until(() => (offer = host.In(() => host.Bean<ICommonGameView>().GetInteractMenuController()
            .GetElementListByInteractionType(InteractionType.Dialog).Select(pair => pair.Key).FirstOrDefault())) is not null,
                what: "The host can speak with the cook");
        host.In(() => offer!.Callback!(null));
        var guest = friends.Join();
        friends.Room.Until(() => guest.In(() => guest.Bean<INPCManager>().GetNPCsByType(Cook)) is [{ Figure.Speaker: { } speaker }]
            && speaker == Friends.Seen(guest, host), 3, "The cook listens to the host");
    }

    [Fact]
    public void A_conversation_ends_when_the_villager_is_removed()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var marfa = Meet(game, player.Position);
        Talk(player, marfa);
        game.In(() => game.Bean<INPCManager>().DespawnNPC(marfa.Guid));
        game.Step(5);
        Assert.Equal((false, true), game.In(() => (game.Bean<IDialogsView>().IsActive(), game.Bean<ICommonGameView>().IsActive())));
    }

    [Fact]
    public void The_cook_looks_at_a_friend_who_comes_by_but_not_at_his_spirit()
    {
        using var friends = new Friends(2);
        friends.Room.Step(80);
        var (host, guest) = (friends[0], friends[1]);
        var marfa = Meet(host, host.In(() => host.Bean<IPlayerManager>().GetLocalPlayerPosition()) + new Vector3(15, 0, 0));
        guest.In(Friends.AvatarOf(guest)!.Die);
        friends.Room.Until(() => Friends.Seen(host, guest)!.IsSpirit(), what: "The friend is a spirit");
        Assert.False(LooksUp(), "The cook looks at the spirit.");
        guest.In(guest.Bean<IPlayerManager>().ResurrectLocalPlayer);
        friends.Room.Until(() => !Friends.Seen(host, guest)!.IsSpirit(), what: "The friend is alive");
        Assert.True(LooksUp(), "The cook doesn't look at the friend.");

        bool LooksUp()
        {
            guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(marfa.Transform.Position + new Vector3(3, 0, 1)));
            friends.Room.Step(50);
            return host.In(() => MathF.Abs(marfa.Figure.SceneObject.Get<Animator>()!.GazeYaw) > 10);
        }
    }

    /// <summary>A player can leave while the villager is still on his way. Then he has arrived when the world opens again.</summary>
    [Fact]
    public void A_villager_who_has_arrived_during_a_restart_completes_the_quest_for_him()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, invitation) = (player.Game, QuestLine.All.First(quest => quest.Tasks is [(SpecialistNPCType.Woodman, 1)]));
        foreach (var quest in QuestLine.All.TakeWhile(quest => quest != invitation))
            game.In(() => game.Bean<IQuestManager>().CompleteQuest(quest.Tag));
        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        Build(game, BuildingType.WoodmanChair, new(16, 0, 16));
        game.Step(10);
        var foma = Meet(game, player.Position, state: 1, who: SpecialistNPCType.Woodman);
        new VillageActions(player).Talk(foma.Transform.Position, "Speak with the woodman");
        player.Leave();
        Assert.Equal(1, foma.CurrentState);
        player.PlayAlone();
        player.Until(() => game.Bean<IQuestManager>().IsCompleted(invitation.Tag), "The quest is completed", 3);
    }

    [Theory]
    [InlineData(2, 10)]
    [InlineData(3, 15)]
    public void A_villager_who_has_lost_his_comfort_names_the_former_value(int level, int comfort)
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var (skills, buildings) = (game.Bean<INPCSkillManager>(), game.Bean<IBuildingManager>());
        Build(game, BuildingType.BoundaryPost, new(8, 0, 8));
        string[] tools = [BuildingType.WoodmanChair, BuildingType.BoxWoodman, BuildingType.WoodmanPile, BuildingType.WoodmanTreeMap];
        for (var i = 0; i <= level; i++)
            Build(game, tools[i], new(10 + i * 2, 0, 4));
        string[] cosy = [.. BuildingCosts.All.Where(cost => cost.Comfort > 0).Take(14).Select(cost => cost.Building)];
        for (var i = 0; i < cosy.Length; i++)
            Build(game, cosy[i], new(9 + i % 5, 0, 7 + i / 5));
        game.Until(() => skills.GetNPCLevel(SpecialistNPCType.Woodman) == level, what: "The workplace is good enough");
        var foma = Meet(game, player.Position, state: 2, who: SpecialistNPCType.Woodman);
        Talk(player, foma, "Speak with the woodman", Key.Space, Key.Digit1);
        game.Until(() => skills.GetActualNPCLevel(SpecialistNPCType.Woodman) == level, what: "The woodman has reached the level");

        game.In(() =>
        {
            foreach (var thing in cosy.SelectMany(buildings.GetBuildingByName).ToList())
                buildings.RemoveBuilding(thing.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
        });
        game.Until(() => skills.IsNPCLevelLost(SpecialistNPCType.Woodman), what: "The workplace is no longer good enough");
        Talk(player, foma, "Speak with the woodman", Key.Space);
        Assert.Contains($"Cold here. Comfort 0. Saplings need {comfort}. So do I.", player.Words());
    }

    [Fact]
    public void A_player_can_speak_with_a_cook_whose_oven_faces_a_wall()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, room) = (player.Game, player.Position + new Vector3(0, FloorPlan.Step, 7));
        var oven = room + new Vector3(0, 0, 2.4f);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1).Walls(0, 0, 0, 0, 1));
        game.In(() => buildings.SetFreeBuild(true));
        game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.CookStoneOven, oven, Quaternion.Identity, grounded: false, moved: false, null));
        game.Step(10);
        var marfa = Meet(game, player.Position, state: 2);
        game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(room + new Vector3(0, 0.2f, 1.2f)));
        // There is no room for her before the oven.
        game.Until(() => Vector3.Distance(marfa.Transform.Position, oven) < 1.4f, 60, "The cook stands in the wall");
        game.Until(() => player.Words().Contains("Speak with the cook"), 3, "The player can speak with the cook");
    }

    private static NPCController Meet(TestGame game, Vector3 near, int state = 0, string who = Cook) =>
        game.In(() => game.Bean<INPCManager>().SpawnNPC(
            who, near + new Vector3(0, 0, 1.5f), Quaternion.Identity, StableHash.Of(who), NPCWorldLayer.Everywhere, state,
            state < 2 ? null : game.Bean<INPCSkillManager>().GetSpecialBuildingPosition(who).Guid, saveState: true, forced: true)!);

    /// <summary>Goes to the cook and gives these answers.</summary>
    private static void Talk(SoloPlayer player, NPCController npc, params Key[] keys) => Talk(player, npc, "Speak with the cook", keys);

    private static void Talk(SoloPlayer player, NPCController npc, string offer, params Key[] keys)
    {
        var game = player.Game;
        game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(npc.Transform.Position + new Vector3(0, 0, -1.2f)));
        game.Until(() => player.Words().Contains(offer), what: $"The player can choose '{offer}'");
        // Other options may come and go until the player has been there for a while.
        game.Step(20);
        player.HoldAlt(true);
        player.Click(offer);
        player.HoldAlt(false);
        Assert.True(game.In(() => game.Bean<IDialogsView>().IsActive()));
        Say(player, keys);
    }

    private static void Say(SoloPlayer player, params Key[] keys)
    {
        foreach (var key in keys)
            player.Tap(key);
    }

    private static void Build(TestGame game, string building, Vector3 place) => game.In(() =>
    {
        game.Bean<IBuildingManager>().SetFreeBuild(true);
        game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground);
        game.Bean<IBuildingManager>().BuildOnWorldPoint(building, ground, Quaternion.Identity, grounded: true, moved: false, null);
    });
}
