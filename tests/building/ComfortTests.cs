using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using NSubstitute;

namespace Drelan.Kesh.Tests.Building;

public sealed class ComfortTests
{
    private const string Bench = "Bench", Torch = "Torch", Rug = "Rug";

    /// <summary>Each bench gives 2 within 10 m. Torches give 3 within 5 m, but only once. A rug gives 4, but only to itself.</summary>
    [Theory]
    [InlineData("Bench 0, Bench 3", 1, 4, 4)]
    [InlineData("Torch 0, Torch 3", 1, 3, 6)]
    [InlineData("Torch 0", 5, 0, 3)]
    [InlineData("Bench 0, Torch 4, Rug 1", 1, 5, 5)]
    [InlineData("Rug 0, Bench 0", 0, 2, 4)]
    [InlineData("Bench 0, Torch 6", 2, 5, 2)]
    public void Comfort_adds_up_within_reach_and_counts_some_buildings_only_once(string places, float point, int there, int forTheFirst)
    {
        var buildings = Substitute.For<IBuildingManager>();
        var states = places.Split(", ").Select(text => text.Split(' ')).Select((parts, i) =>
            new BuildingState { guid = $"{i}", buildingName = parts[0], position = new(float.Parse(parts[1]), 0, 0) }).ToArray();
        buildings.GetBuildingStates().Returns([]);
        var told = default(Action<OnBuildEventParameters>);
        buildings.When(it => it.AddListener<OnBuildEvent>(Arg.Any<Action<OnBuildEventParameters>>(), EventContextType.Scene))
            .Do(call => told = call.Arg<Action<OnBuildEventParameters>>());
        using var game = TestGame.WithBeans(beans =>
        {
            Mocks.Add<IBuildingManager>(buildings);
            beans.With<DatabaseManager>(index => index.Databases = [new BuildingsDatabase(
            [
                new(Bench) { ComfortBonus = 2, ComfortAreaRadius = 10, StackableComfort = true },
                new(Torch) { ComfortBonus = 3, ComfortAreaRadius = 5 }, new(Rug) { ComfortBonus = 4 },
            ])]).With<HouseComfortManager>();
        });
        var comfort = game.Bean<IHouseComfortManager>();
        var sum = 0;
        game.In(() => comfort.AddListener<OnComfortEvent>(change => sum += change.ComfortChange, EventContextType.Scene));
        Tell(BuildAction.Created);
        Assert.Equal((there, forTheFirst), (comfort.GetComfortLevelInPoint(new(point, 0, 0)), comfort.GetComfortLevelFor("0")));
        Assert.True(sum > 0);
        Tell(BuildAction.Destroyed);
        Assert.Equal((0, 0, 0), (comfort.GetComfortLevelInPoint(new(point, 0, 0)), comfort.GetComfortLevelFor("0"), sum));

        void Tell(BuildAction action) => game.In(() =>
        {
            foreach (var building in states)
                told!(new(building.guid, building.buildingName, building.position, action));
        });
    }
}
