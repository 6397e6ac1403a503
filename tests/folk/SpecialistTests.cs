using System.Numerics;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.SelectiveStrings.BuildingType;

namespace Drelan.Kesh.Tests.Folk;

/// <summary>How the buildings around the cook's oven decide her level.</summary>
public sealed class SpecialistTests
{
    private const string Cook = SpecialistNPCType.Cook;

    /// <param name="near">What stands beside the oven, in the order of building.</param>
    /// <param name="far">What stands too far from the oven.</param>
    [Theory]
    [InlineData("", "", 99, 10, 1, BoxCook)]
    [InlineData($"{CookSpices} {BoxCook}", "", 99, 20, 2, CookBarrel)]
    [InlineData($"{CookSpices} {CookSpices} {CookSpices}", "", 99, 14, 1, BoxCook)]
    [InlineData($"{CookSpices}", $"{BoxCook}", 99, 14, 1, BoxCook)]
    [InlineData($"{CookSpices} {BoxCook}", "", 9, 20, 1, CookBarrel)]
    [InlineData($"{CookSpices} {BoxCook} {CookStoneOven}", "", 14, 20, 2, CookBarrel)]
    [InlineData($"{CookSpices} {BoxCook} {CookBarrel} {CookBarrel2} {CookBarrel3} {CookBarrel4}", "", 15, 30, 3, null)]
    public void A_specialist_needs_tools_and_comfort(string near, string far, int comfort, int skill, int level, string? asksFor)
    {
        using var village = new Village(comfort);
        village.Put(CookStoneOven, 0);
        foreach (var building in near.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            village.Put(building, 5);
        foreach (var building in far.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            village.Put(building, 13);

        Assert.Equal((skill, level, asksFor),
            (village.Skills.GetNPCSkillValue(Cook), village.Skills.GetNPCLevel(Cook), village.Skills.GetNeededNPCBuilding(Cook)));
        Assert.Equal(skill >= 20 && comfort < 10, village.Skills.IsMoreComfortNeeded(Cook));
    }

    [Fact]
    public void The_next_oven_replaces_one_that_is_gone()
    {
        using var village = new Village(comfort: 99);
        var (first, second) = (village.Put(CookStoneOven, 0), village.Put(CookStoneOven, 3));
        village.Put(CookSpices, 5);
        Assert.Equal(first, village.Skills.GetNPCMainBuilding(Cook)!.SceneObject);
        Assert.False(village.Skills.NPCBuildingCanBeBuilt(CookStoneOven));

        village.Game.In(() => first.SetActive(false));
        Assert.Equal(second, village.Skills.GetNPCMainBuilding(Cook)!.SceneObject);
        village.Game.In(() => second.SetActive(false));
        Assert.False(village.Skills.IsMainNPCBuildingPlaced(Cook));
        Assert.Equal(14, village.Skills.GetNPCSkillValue(Cook));
        Assert.True(village.Skills.NPCBuildingCanBeBuilt(CookStoneOven));
    }

    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(1, true, 1)]
    [InlineData(3, true, 3)]
    public void A_specialist_at_work_puts_one_gift_for_each_level_into_his_box(int level, bool isAtWork, int gifts)
    {
        using var village = new Village(comfort: 99);
        var (game, given) = (village.Game, 0);
        game.Bean<INPCManager>().GetNPCsCountByName(Cook).Returns(1);
        game.Bean<INPCManager>().IsAnySpecialistAtWork(Cook).Returns(isAtWork);
        game.Bean<IInventoryManager>().GetMaxStackSize(null!).ReturnsForAnyArgs(99);
        game.Bean<IBoxManager>().WhenForAnyArgs(boxes => boxes.ConcurrentChange([], [], null)).Do(call =>
        {
            given++;
            call.Arg<Action<bool>>()(true);
        });
        game.In(() =>
        {
            game.Engine.Rooms.OfflineMode = true;
            game.Engine.Rooms.Create("", new());
            game.Bean<NPCSkillManager>().OnEvent(new(NetworkEventCodes.UpdateNPCLevel, 0, true, new object[] { 7, Cook, level }));
        });
        village.Put(CookStoneOven, 0);
        village.Put(BoxCook, 5).Get<NPCBox>()!.SetBoxInstance(new() { size = 9 });
        game.Step((int)(Neighbours.BoxFillsEvery / 0.3f) + 2, 0.3);
        Assert.Equal(gifts, given);
    }

    private sealed class Village : IDisposable
    {
        public Village(int comfort)
        {
            Game = TestGame.WithBeans(beans => beans.With<NPCSkillManager>(skills => skills.NpcLevelsSettings = WorkshopExtensions.Levels));
            Game.Bean<IHouseComfortManager>().GetComfortLevelInPoint(default).ReturnsForAnyArgs(comfort);
        }

        public TestGame Game { get; }

        public INPCSkillManager Skills => Game.Bean<INPCSkillManager>();

        /// <param name="away">Distance from the middle in metres.</param>
        public SceneObject Put(string building, float away)
        {
            var piece = Game.In(() =>
            {
                var made = new ObjectBuilder(new SceneObject(building)).At(new Vector3(away, 0, 0))
                    .With<AnchoredBuilding>(anchored => anchored.BuildingName = building).Workshop(building);
                Game.Engine.Scenes.Active.Add(made);
                return made.Built;
            });
            Game.Step();
            return piece;
        }

        public void Dispose() => Game.Dispose();
    }
}
