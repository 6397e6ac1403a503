using System.Numerics;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Tests.Rooms;
using Drelan.Rooms;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Intruder;

namespace Drelan.Kesh.Tests.Play;

/// <summary>A guest's game makes calls and objects that no fair game would, each of which would hurt another player.</summary>
public sealed class TamperedGuestTests : IDisposable
{
    private readonly Friends friends = new(2);

    private TestGame Host => friends[0];

    private TestGame Guest => friends[1];

    private IInventoryManager Bag => Host.Bean<IInventoryManager>();

    public void Dispose() => friends.Dispose();

    [Fact]
    public void A_guest_cannot_wound_others_or_take_things_from_their_bags()
    {
        var me = Friends.AvatarOf(Host)!;
        Host.In(() => Bag.SetInventorySize(20));
        foreach (var (item, amount) in Wildlife.Summoning.Append((ConsumableType.FriedFish, 3)))
            Host.In(() => Bag.AddToInventory(item, amount, default));
        var before = Things();

        Guest.In(() =>
        {
            var seen = Friends.Seen(Guest, Host)!;
            seen.NetworkObject.Call("RPCApplyDamage", Receivers.All, new DamageContainer { DamageAmount = 1e6f });
            seen.NetworkObject.Call("RPCApplyEffect", Receivers.All, EffectType.Poison);
            Guest.Bean<IPetsManager>().SpawnPet(PetType.Dog1, saveState: false);
        });
        friends.Room.Settle();
        var dog = Guest.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<PetController>()).Single();
        for (var i = 0; i < 3; i++)
            Guest.In(() => dog.SceneObject.Get<NetworkObject>()!.Call("FeedInteractStart_RPC", Receivers.All, me.PlayerId.ToString()));
        var vizuv = Guest.In(() => Guest.Engine.Rooms
            .Spawn(BossName.Vizuv, me.Transform.Position, Quaternion.Identity, Host.Engine.Rooms.LocalPlayer.ActorNumber)
            .Get<NetworkObject>()!);
        // Vizuv leaves at once if nobody is at his pond, but not in a tampered game. The host's game has to see him alive before he dies.
        Guest.In(() => vizuv.SceneObject.Get<BossBehaviour>()!.Enabled = false);
        friends.Room.Step(50);
        Guest.In(() => vizuv.Call("RPCDie", Receivers.All));
        friends.Room.Step(50);

        Assert.False(me.IsDead() || me.IsSpirit());
        Assert.False(Host.In(() => Host.Bean<IEffectsManager>().IsEffectActive(EffectType.Poison)));
        Assert.Equal(before, Things());
        Assert.False(Host.In(() => Host.Bean<IMainQuestManager>().IsVizuvBeaten()));
    }

    [Fact]
    public void Characters_and_creatures_that_a_guest_invents_are_left_out()
    {
        var here = Friends.AvatarOf(Host)!.Transform.Position;
        Guest.In(() =>
        {
            Guest.Engine.Rooms.Spawn(SpecialistNPCType.Cook, here, Quaternion.Identity, 700);
            // If the green imp were elsewhere already, the story could not bring him to the temple.
            Guest.Engine.Rooms.Raise(
                NetworkEventCodes.SpawnNPC, new NPCSpawnData { guid = 700, npcName = NPCName.ImpGreen, position = here }, Receivers.All);
        });
        var stranger = Enter(friends.Room, Host.Global<IGameIdManager>().GetCurrentGameId());
        friends.Room.Step();
        var hare = ((long)Host.Engine.Rooms.Players.Keys.Max() << 32) | 1;
        Say(stranger, ToServer.Spawn, wire =>
        {
            wire.Long(hare);
            wire.Text(MobType.Hare);
            wire.Vector(here);
            wire.Rotation(Quaternion.Identity);
            Host.Engine.Rooms.Values.Write(wire, new object[] { "nothing", 1 });
        });
        Say(stranger, ToServer.GiveOwner, wire =>
        {
            wire.Long(hare);
            wire.Int(Host.Engine.Rooms.LocalPlayer.ActorNumber);
        });
        friends.Room.Step(50);
        Assert.All([Host, Guest], game => Assert.Equal(["No InstantiationData Hare(Clone)"], game.TakeErrors()));
        Assert.Null(Host.Bean<INPCManager>().GetNPCByGuid(700));
    }

    [Fact]
    public void Quests_go_on_beside_a_guest_with_impossible_stacks()
    {
        Guest.In(() =>
        {
            for (var slot = 0; slot < 2; slot++)
                Guest.Bean<IInventoryManager>().SetItem(slot, new() { itemId = ResourceType.Amber, stackSize = int.MaxValue, slot = slot });
            Guest.Bean<IInventoryManager>().SaveInventoryState();
        });
        friends.Room.Settle();
        Guest.TakeErrors();
        Assert.Equal(0, Host.In(() => Bag.GetItemInventoriesCount(ResourceType.Amber)));
    }

    [Fact]
    public void Players_can_reach_villagers_whom_a_guest_has_met_first()
    {
        var camp = StoryPlaces.Camps[SpecialistNPCType.Hunter];
        Guest.In(() => Guest.Engine.Rooms.Raise(NetworkEventCodes.SpawnNPC, new NPCSpawnData
        {
            guid = 0, npcName = SpecialistNPCType.Hunter, position = new(camp.X + 5000, 500, camp.Y), rotation = Quaternion.Identity,
        }, Receivers.All));
        friends.Room.Step(5);
        var hunter = Host.Bean<INPCManager>().GetNPCsByType(SpecialistNPCType.Hunter).Single();
        Assert.True(hunter.IsInCamp);
        Assert.NotEqual(0, hunter.Guid);
        Host.In(() => Host.Bean<IPlayerManager>().TeleportPlayer(new(camp.X, 18, camp.Y - 4)));
        friends.Room.Until(() => hunter.Transform.Position.Y < 30, what: "The hunter stands on the ground");
    }

    [Fact]
    public void A_guest_cannot_take_the_village_from_the_host()
    {
        var (here, far) = (Friends.AvatarOf(Host)!.Transform.Position, new Vector3(90_000, 0, 90_000));
        var buildings = Host.Bean<IBuildingManager>();
        Host.In(() =>
        {
            buildings.SetFreeBuild(true);
            foreach (var (building, at) in new[] { (BuildingType.BoundaryPost, 4), (BuildingType.CookStoneOven, -4) })
                buildings.BuildOnWorldPoint(building, here + new Vector3(at, 0, 4), Quaternion.Identity, true, false, null);
        });
        friends.Room.Step(50);
        Host.In(() => buildings.SetBuildingLevel(buildings.GetBoundaryPosts().Single().AnchoredBuilding!.Guid, 2));
        friends.Room.Step(20);
        var before = Village();

        Guest.In(() =>
        {
            var (seen, work) = (Guest.Bean<IBuildingManager>(), Guest.Bean<IWorkbenchCraftManager>());
            var post = seen.GetBoundaryPosts().Single().AnchoredBuilding!;
            seen.SetBuildingLevel(post.Guid, 0);
            seen.MoveBuilding(post, far);
            work.MoveWorkbench(work.GetWorkbenchInstances().Single(), far);
        });
        friends.Room.Step(50);
        Assert.Equal(before, Village());
        foreach (var height in new[] { 800, -800 })
        {
            Guest.In(() => Guest.Bean<IBuildingManager>().MoveBuilding(
                Guest.Bean<IBuildingManager>().GetBoundaryPosts().Single().AnchoredBuilding!, here + new Vector3(4, height, 4)));
            friends.Room.Step(20);
            friends.Room.Until(() => Village() == before, 60, $"The post is back on the ground from {height} m");
        }

        // With one more player than is possible, the record could not be loaded after a restart.
        Guest.In(() =>
        {
            var oven = Guest.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances().Single();
            var crowded = new WorkbenchInstance
            {
                guid = oven.guid, buildingName = oven.buildingName, isCookingPlace = true, isCookOven = true, position = oven.position,
                interactingPlayers = [.. Enumerable.Range(0, WorkbenchInstance.MostPlayers).Select(_ => Guid.NewGuid())],
            };
            Guest.Engine.Rooms.Raise(NetworkEventCodes.RoomPropertiesSync, new object[]
            {
                RoomPropPrefix.Workbench, true, "request", new[] { oven }, new[] { crowded }, Array.Empty<string>(), false,
            }, Receivers.Master);
        });
        friends.Room.Step(20);
        var benches = Host.Bean<IWorkbenchCraftManager>();
        Host.In(() => benches.UseWorkbench(benches.GetWorkbenchInstances().Single()));
        var bench = benches.GetWorkbenchInstances().Single();
        Assert.Contains(Host.In(() => Host.Bean<IPlayersIdManager>().GetLocalPlayerId()), bench.interactingPlayers);
        Assert.True(bench.IsSound());

        string Village() => Host.In(() =>
            $"{buildings.GetBoundaryPosts().Single().Transform.Position} {buildings.GetBoundaryPosts().Single().CurrentLevel} "
            + $"{Host.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances().Single().position}");
    }

    [Fact]
    public void A_guest_cannot_take_the_chests_of_the_village_or_their_places()
    {
        var (here, far) = (Friends.AvatarOf(Host)!.Transform.Position, new Vector3(90_000, 0, 90_000));
        var buildings = Host.Bean<IBuildingManager>();
        Host.In(() => buildings.SetFreeBuild(true));
        foreach (var (building, at) in new[] { (BuildingType.BoundaryPost, 4), (BuildingType.Chest, -4) })
        {
            Host.In(() => buildings.BuildOnWorldPoint(building, here + new Vector3(at, 0, 4), Quaternion.Identity, true, false, null));
            friends.Room.Step(50);
        }
        var before = Chests(Host);

        var boxes = Guest.Bean<IBoxManager>();
        var chest = boxes.GetBuiltBoxes().Single();
        foreach (var trick in new Action[]
        {
            () => boxes.ConcurrentChange(chest, new(chest) { position = far }, null),
            () => boxes.ConcurrentChange(chest, new(chest) { size = 0 }, null),
            // At the last level, nobody could enlarge it again.
            () => boxes.ConcurrentChange(chest, new(chest) { level = boxes.GetMaxBoxLevel() }, null),
            () => boxes.ConcurrentChange(chest, new(chest) { visible = false }, null),
            // Whoever has paid gems for its size would lose them.
            () => ((BoxManager)boxes).Forget(chest),
            () => boxes.ConcurrentChange(null, new() { type = BoxType.Chest, buildingName = BuildingType.Chest, size = 12 }, null),
            () => boxes.ConcurrentChange(null, new() { type = BoxType.Chest, visible = true, size = 12 }, null),
            () => boxes.UpdateBox(new() { type = BoxType.Chest, buildingName = BuildingType.Chest, visible = true, position = far }),
            // The materials of a chest would count towards the most that the village can hold.
            () => boxes.UpdateBox(new() { type = BoxType.Tomb, buildingName = BuildingType.Chest, visible = true }),
        })
        {
            Guest.In(trick);
            friends.Room.Step(20);
            Assert.Equal((before, before), (Chests(Host), Chests(Guest)));
        }

        static string Chests(TestGame game) => game.In(() => $"{game.Bean<IBoxManager>().GetCurrBoxesCount()} places taken: "
            + string.Join(", ", game.Bean<IBoxManager>().GetBuiltBoxes()
                .Where(chest => chest.IsVisible())
                .Select(chest => $"level {chest.level}, {chest.size} slots at {chest.position}")));
    }

    /// <summary>
    /// Players build a chest from the best one that was taken down before. A guest's game can invent such a record, also with an id that is
    /// too long to be loaded again.
    /// </summary>
    [Theory]
    [InlineData(36)]
    [InlineData(150)]
    public void A_guest_cannot_keep_others_from_building_chests(int idLength)
    {
        var boxes = Host.Bean<IBoxManager>();
        var old = new BoxInstance(new string('a', idLength)) { type = BoxType.Chest, deleted = true, level = boxes.GetMaxBoxLevel() };
        Guest.In(() => Guest.Bean<IBoxManager>().UpdateBox(old));
        friends.Room.Step(50);
        Host.In(() => boxes.NewBox(BuildingType.Chest, Friends.AvatarOf(Host)!.Transform.Position, Quaternion.Identity, default));
        Assert.True(Assert.Single(Host.In(boxes.GetBuiltBoxes)) is { visible: true, size: > 0, id.Length: < 100 });
    }

    /// <summary>The thief has written the guest's player id into his own saves.</summary>
    [Fact]
    public void Only_its_owner_can_take_what_is_in_a_tomb()
    {
        var thief = friends.Join(Guest.Bean<IPlayersIdManager>().GetLocalPlayerId());
        Guest.In(() => Guest.Bean<IInventoryManager>().AddToInventory(ResourceType.Log, 3, default));
        Guest.In(Guest.Bean<IInventoryManager>().DropTomb);
        friends.Room.Step(20);
        var boxes = thief.Bean<IBoxManager>();
        var tomb = thief.In(() => boxes.GetMyTombsWithPrices().Keys.Single());
        var before = Content();
        foreach (var trick in new Action[]
        {
            () => boxes.Open(tomb),
            // Its contents would lie on the ground.
            () => boxes.ConcurrentChange(tomb, new(tomb) { deleted = true }, null),
            () => boxes.UpdateBox(new(tomb) { position = new(90_000, 0, 90_000) }),
            // With more items than the owner can ask for at once, he could never take anything out again.
            () => boxes.ConcurrentChange([], [new() { itemId = ResourceType.Stick, boxId = tomb.id, equipped = true }], null),
        })
        {
            thief.In(trick);
            friends.Room.Step(20);
            Assert.Equal(before, Content());
        }
        Guest.In(() => Guest.Bean<IBoxManager>().Open(tomb));
        friends.Room.Step(20);
        Assert.Equal(3, Guest.In(() => Guest.Bean<IInventoryManager>().GetItemInventoryCount(ResourceType.Log)));

        string Content() => Host.In(() =>
            $"{Host.Bean<IBoxManager>().GetBox(tomb.id)?.position} "
            + string.Join(' ', Host.Bean<IBoxManager>().GetBoxItems(tomb.id).Select(item => item.itemId)));
    }

    private string Things() => Host.In(() => string.Join(' ', Enumerable.Range(0, Bag.GetInventorySize())
        .Select(Bag.GetSlotItem)
        .OfType<InventoryItem>()
        .Select(item => $"{item.itemId} {item.stackSize}")));
}
