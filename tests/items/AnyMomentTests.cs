using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>
/// A guest hands something over, and a game is killed at every single step of that: while his save is written, while the host is
/// asked, while the host writes, while the answer is on its way, and while the guest writes it down. Disks and connections are so
/// slow that each of these takes frames of its own.
/// </summary>
public sealed class AnyMomentTests : IDisposable
{
    /// <summary>Frames from the request until its answer is on the guest's disk, and some more.</summary>
    private const int Longest = 24;

    private readonly string folder = Directory.CreateTempSubdirectory("kesh-moments-").FullName;
    private readonly TestRoom room = TestRoom.Apart(0);

    public static TheoryData<string> Ways => [.. ways.Keys];

    /// <summary>Actions that can be done and undone, so that the world is the same at the beginning of each round.</summary>
    private static readonly Dictionary<string, Action<TestGame>[]> ways = new()
    {
        ["the ground"] =
        [
            game => game.Bean<IInventoryManager>().DropInventoryItem(0),
            game => game.Bean<IWorldInventoryManager>().Take(game.Bean<IWorldInventoryManager>().GetNearLoots()),
        ],
        ["a bench"] =
        [
            game => game.Bean<IWorkbenchCraftManager>()
                .AddCraftToQueue(game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0], CookDish, 5),
            game => game.Bean<IWorkbenchCraftManager>()
                .RemoveCraftFromQueue(game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0], 0),
        ],
        ["a chest"] = [game => Move(game, BoxMoveKind.PutInAll), game => Move(game, BoxMoveKind.TakeOutAll)],
        ["a tomb"] =
        [
            game => game.Bean<IInventoryManager>().DropTomb(),
            game =>
            {
                foreach (var tomb in Boxes(game).GetMyTombsWithPrices().Keys)
                    Boxes(game).Open(tomb);
            },
        ],
        ["a wall"] =
        [
            game => game.Bean<IBuildingManager>().BuildOnWorldPoint(Wall, default, Quaternion.Identity, grounded: true, moved: false, null),
            game =>
            {
                foreach (var wall in game.Bean<IBuildingManager>().GetBuildingStates().ToArray())
                    game.Bean<IBuildingManager>().RemoveBuilding(wall.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            },
            game => game.Bean<IWorldInventoryManager>().Take(game.Bean<IWorldInventoryManager>().GetNearLoots()),
        ],
        ["gems"] = [game => Chest(game).Upgrade()],
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void No_item_is_lost_or_doubled_if_a_game_is_killed(string way)
    {
        var (host, guest) = (new Visitor(room, Path.Combine(folder, "host"), 2), new Visitor(room, Path.Combine(folder, "guest"), 2));
        host.Come();
        guest.Come();
        ItemMoves.Begin([host.Game!], frames => room.Step(frames));
        foreach (var item in new[] { Wood, Apple })
            guest.Game!.In(() => guest.Game!.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(item), 10));
        foreach (var player in new[] { host, guest })
            player.Game!.Bean<IPreferenceManager>().SaveSoon();
        room.Step(40);
        var before = Count();
        foreach (var killed in new[] { guest, host })
            for (var moment = 0; moment < Longest; moment++)
                foreach (var act in ways[way])
                {
                    room.Conditions.Delay = 0.08;
                    guest.Game!.In(() => act(guest.Game!));
                    room.Step(moment);
                    killed.Go(killed: true);
                    // A guest who has lost his host goes back to the menu.
                    if (host.Game is null)
                    {
                        if (guest.Game is not null)
                            guest.Go(killed: false);
                        host.Come();
                    }
                    guest.Come();
                    room.Conditions.Delay = 0;
                    room.Step(40);
                    Assert.Empty(guest.Game!.In(() => guest.Game!.Bean<IPreferenceManager>()
                        .LoadValue(HandOverManager.UnansweredKey, new List<HandOver>())));
                    Assert.Equal($"{before} at {moment}", $"{Count()} at {moment}");
                }

        string Count() =>
            string.Join(", ", ItemMoves.Count([host.Game!, guest.Game!])) + $", gems {guest.Game!.In(() => Worth(guest.Game!))}";
    }

    [Fact]
    public void Clothes_and_weapons_from_a_refused_tomb_are_worn_again_if_the_bag_is_full()
    {
        var (host, guest) = (new Visitor(room, Path.Combine(folder, "host"), 2), new Visitor(room, Path.Combine(folder, "guest"), 2));
        host.Come();
        guest.Come();
        guest.Game!.In(() =>
        {
            var bag = guest.Game!.Bean<IInventoryManager>();
            bag.EquipItem(Item(Hat));
            bag.EquipItem(Item(Sword));
            bag.TakeWeapon(1);
            bag.EquipItem(Item(Axe));
            bag.AddToInventory(Item(Wood), 20 * bag.GetInventorySize(), default);
            guest.Game!.Bean<IPreferenceManager>().EmergencySave();
            room.Conditions.Delay = 0.08;
            bag.DropTomb();
        });
        room.Step(3);
        host.Go(killed: true);
        guest.Go(killed: false);
        host.Come();
        guest.Come();
        room.Conditions.Delay = 0;
        room.Step(40);
        Assert.Equal(Hat, guest.Game!.In(() => guest.Game!.Bean<IInventoryManager>().GetEquippedItem(EquipmentSlot.Hat)?.GetName()));
        Assert.Empty(guest.Game!.In(guest.Game!.Bean<IWorldInventoryManager>().GetNearLoots));
    }

    public void Dispose()
    {
        room.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Counts gems, and the levels of the chest, which cost a gem each.</summary>
    private static int Worth(TestGame game) => game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems) + Chest(game).level;

    private static void Move(TestGame game, BoxMoveKind kind) =>
        SceneContext.Instance.InjectDependenciesTo(new BoxExchange()).Move(Chest(game), new(kind));

    private static BoxInstance Chest(TestGame game) => Boxes(game).All.First(box => box.type == BoxType.Chest);

    private static BoxManager Boxes(TestGame game)
    {
        var boxes = (BoxManager)game.Bean<IBoxManager>();
        boxes.BoxLevels = [.. Enumerable.Range(0, 200).Select(level => new BoxLevelInfo(Math.Min(level, 1), 12))];
        return boxes;
    }
}
