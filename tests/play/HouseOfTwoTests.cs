using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Two friends put up one house from both sides.</summary>
public sealed class HouseOfTwoTests : IDisposable
{
    private readonly TestRoom room = Companion.NewRoom();
    private readonly Companion host;
    private readonly string code;
    private readonly Vector3 place;
    private readonly Companion guest;

    public HouseOfTwoTests()
    {
        host = new(room);
        code = host.Host();
        guest = new(room);
        guest.Visit(code);
        place = host.Position + new Vector3(0, FloorPlan.Step, 5);
        Put(host, BuildingType.BoundaryPost, new(-3, -FloorPlan.Step, 0));
    }

    public void Dispose() => room.Dispose();

    [Fact]
    public void It_stands_the_same_for_both_whoever_leaves_and_comes_back()
    {
        var parts = HouseDrawings.Cabin.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            if (i == parts.Count / 2)
            {
                guest.Leave();
                guest.Click("PLAY TOGETHER", "JOIN GAME", "RecentRoom(Clone)");
                guest.Arrive();
            }
            Put(i % 2 == 0 ? host : guest, parts[i].Piece.Tag, parts[i].Place, parts[i].Yaw);
        }
        room.Step(20);
        var built = Pieces(host);
        Assert.Equal(parts.Count + 1, built.Count);
        Assert.Equal(built, Pieces(guest));

        host.Leave();
        Assert.Equal(code, host.Host());
        guest.Arrive();
        Assert.Equal(built, Pieces(host));
        Assert.Equal(built, Pieces(guest));
    }

    [Fact]
    public void What_stood_upstairs_comes_down_with_all_that_is_in_it()
    {
        Put(host, BuildingType.WoodenFloor, default);
        var wall = Put(guest, BuildingType.WoodenWall, new(0, 0, -1.2f));
        Put(host, BuildingType.WoodenFloor, new(0, 2.4f, 0));
        Put(host, BuildingType.WoodenWall, new(0, 2.4f, 1.2f), 180);
        Put(guest, BuildingType.WoodenBed, new(-0.5f, 2.4f, 0));
        Put(guest, BuildingType.StrawWreath, new(0, 3.8f, 1.05f), 180);
        Put(guest, BuildingType.Chest, new(0.6f, 2.4f, 0));
        room.Step(20);
        host.Game.In(() => ChestOf(host).AddItem(new() { itemId = ResourceType.Amber, stackSize = 7 }, null));
        room.Step(10);

        guest.Game.In(() => Boxes(guest).BoxInteractClick(ChestOf(guest).id));
        room.Step(20);
        Assert.True(host.Game.In(() => ChestOf(host).gameObject!.Get<ChestController>()!.IsOpen), "The friend sees no open lid.");
        guest.Tap(Key.Escape);

        guest.Game.In(() =>
        {
            Buildings(guest).RemoveBuilding(Buildings(guest).GetBuildingById(wall!)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            guest.Game.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        room.Step(120);
        foreach (var one in new[] { host, guest })
        {
            Assert.Equal([BuildingType.BoundaryPost, BuildingType.WoodenBed, BuildingType.WoodenFloor], Pieces(one).Select(piece => piece.Name));
            Assert.Equal(place.Y, one.Game.In(() => Buildings(one).GetBuildingByName(BuildingType.WoodenBed)[0].gameObject!.Transform.Position.Y), 0.02f);
            var chest = one.Game.In(() => ChestOf(one));
            Assert.Equal(place.Y, chest.position.Y, 0.02f);
            Assert.Equal(place.Y, chest.gameObject!.Transform.Position.Y, 0.02f);
            Assert.Equal(7, one.Game.In(() => chest.GetItemStackCount(0)));
            Assert.False(one.Game.In(() => chest.gameObject!.Get<ChestController>()!.IsOpen));
        }
    }

    [Fact]
    public void Whoever_clicks_twice_has_built_and_paid_once()
    {
        Put(host, BuildingType.WoodenFloor, default);
        Put(host, BuildingType.WoodenFloor, new(0, 0, 2.4f));
        guest.Game.In(Buildings(guest).UnlockAllScheme);
        room.Weather.Delay = 0.05;
        var dweller = new Dweller(guest);
        foreach (var (kind, plan, building, at) in new[]
        {
            ("Furniture", "Chest", BuildingType.Chest, default), ("Furniture", "Wooden table", BuildingType.WoodenTable, new Vector3(0, 0, 2.4f)),
            ("House", "Wooden floor", BuildingType.WoodenFloor, new(0, -0.2f, -2)), ("Camp", "Campfire", BuildingType.Bonfire, new(-5.5f, -0.2f, -1)),
        })
        {
            var parts = BuildingCosts.All.Single(cost => cost.Building == building).Parts;
            dweller.EmptyBag();
            dweller.Have(parts.Select(part => (part.Item, part.Amount * 2)));
            guest.Choose(kind, plan);
            guest.LookAt(place + at);
            room.Step(10);
            for (var clicks = 0; clicks < 2; clicks++)
            {
                guest.Hand.Press(MouseButton.Left);
                room.Step(2);
                guest.Hand.Release(MouseButton.Left);
                room.Step(4);
            }
            room.Step(40);
            guest.Tap(Key.Escape);
            Assert.All(parts, part => Assert.Equal((plan, part.Amount), (plan, guest.Count(part.Item))));
        }
    }

    private static IBuildingManager Buildings(Companion one) => one.Game.Bean<IBuildingManager>();

    private static BoxManager Boxes(Companion one) => (BoxManager)one.Game.Bean<IBoxManager>();

    private static BoxInstance ChestOf(Companion one) => Boxes(one).All.Single(box => box.type == BoxType.Chest);

    private static List<(string Name, Vector3 Place)> Pieces(Companion one) => one.Game.In(() => Buildings(one).GetBuildingStates()
        .Where(building => building.gameObject.IsAlive()).Select(building => (building.state.buildingName, building.state.position))
        .OrderBy(piece => piece.buildingName).ThenBy(piece => piece.position.ToString()).ToList());

    private string? Put(Companion one, string building, Vector3 at, float yaw = 0)
    {
        var made = one.Game.In(() =>
        {
            Buildings(one).SetFreeBuild(true);
            return Buildings(one).BuildOnWorldPoint(building, place + at, Maths.Yaw(yaw), grounded: at.Y <= 0, moved: false, null);
        });
        room.Step(4);
        return made;
    }
}
