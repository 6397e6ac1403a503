using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;
using Dishes = Drelan.Kesh.Content.Items.Dishes;
using RunningQuests = Drelan.Kesh.Content.Quests.Quests;

namespace Drelan.Kesh.Tests.Quests;

public sealed class QuestLineTests
{
    private static readonly CraftScheme[] recipes = [.. Recipes.All, .. Dishes.All];

    [Fact]
    public void Quests_teach_every_recipe_and_building_plan_exactly_once()
    {
        var given = QuestLine.KnownPlans.Concat(Recipes.KnownFromTheStart).Concat(QuestLine.All.SelectMany(quest => quest.Teaches));
        // Players can't build tombs themselves.
        var all = recipes
            .Select(recipe => recipe.CraftName)
            .Concat(BuildingCosts.All.Select(cost => cost.Building))
            .Except([BuildingType.Tomb]);
        Assert.Equal(all.Order(StringComparer.Ordinal), given.Order(StringComparer.Ordinal));
    }

    /// <summary>Only earlier quests may have taught what a quest needs.</summary>
    [Fact]
    public void Every_quest_can_be_completed_with_what_is_available_by_then() => Assert.All(QuestLine.All, quest =>
    {
        var player =
            new Learner(Before(quest).SelectMany(done => done.Teaches).Concat(QuestLine.KnownPlans).Concat(Recipes.KnownFromTheStart));
        Assert.All(quest.Tasks, task =>
            Assert.True(player.CanDo(task.Name, task.Count), $"Players can't get {task.Count} {task.Name} yet."));
    });

    [Fact]
    public void Every_quest_has_a_journal_page()
    {
        var texts = Texts.All[LanguageType.En].Split('\n').Select(line => line.Split(';')[0]).ToHashSet();
        Assert.Equal(QuestLine.All.Count, RunningQuests.All.Count);
        Assert.All(RunningQuests.All, quest =>
        {
            Assert.True(Icons.Knows(quest.Icon) && quest.Picture is not null, quest.Icon);
            Assert.Subset(texts, new HashSet<string>([quest.Title, quest.Description]));
            Assert.Equal(QuestType.Help, quest.GetQuestType());
            Assert.Distinct(quest.Tasks.Select(task => task.Name));
        });
    }

    private static IEnumerable<QuestStep> Before(QuestStep quest) =>
        quest.After.Select(QuestLine.Get).SelectMany(step => Before(step).Append(step)).Distinct();

    /// <summary>A player who knows only the given recipes and plans, but beats every creature and has unlimited time.</summary>
    private sealed class Learner
    {
        private readonly HashSet<string> known;
        private readonly HashSet<string> had = [];
        private readonly HashSet<string> built = [];

        public Learner(IEnumerable<string> known)
        {
            this.known = [.. known];
            int before;
            do
            {
                before = had.Count + built.Count;
                Gather();
                Make();
            }
            while (had.Count + built.Count > before);
        }

        public bool CanDo(string task, int count) => task.Split('/')[0] switch
        {
            "Items" => had.Contains(task),
            "NPC" => CanHave(Neighbours.All.Single(one => one.Tag == task), count),
            // Players may have spent all their gems, and get more only from quests.
            _ => built.Contains(task) && (task != BuildingType.Chest || VillageLevels.Chests[count].Gems == 0)
                && (task != BuildingType.BoundaryPost || VillageLevels.All.Take(count - 1).All(level =>
                    level.Gems == 0 && level.Price.All(part => had.Contains(part.Item)))),
        };

        private void Gather()
        {
            var loot = Forage.All.Select(thing => thing.LootTypeName).Concat(Forage.Catch.Select(thing => thing.LootType))
                .Concat(Sources.All.Where(source => HasTool(source.RequiredToolType)).Select(source => source.LootType))
                .Concat(Wildlife.All.Select(creature => creature.Loot)).ToHashSet();
            had.UnionWith(LootTables.All
                .Where(table => loot.Contains(table.LootType))
                .SelectMany(table => table.Units)
                .Select(unit => unit.DropItem));
        }

        private void Make()
        {
            had.UnionWith(recipes.Where(recipe => known.Contains(recipe.CraftName) && HasPlaceFor(recipe)
                && recipe.CraftComponents.All(part => had.Contains(part.Item.GetName())))
                    .Select(recipe => recipe.CraftResult.Item.GetName()));
            built.UnionWith(BuildingCosts.All
                .Where(cost => known.Contains(cost.Building) && cost.Parts.All(part => had.Contains(part.Item)))
                .Select(cost => cost.Building));
        }

        private bool HasTool(ToolType tool) =>
            tool == ToolType.None || Weapons.Tools.Any(made => made.ToolType == tool && had.Contains(made.GetName()));

        private bool HasPlaceFor(CraftScheme recipe) =>
            !recipe.IsWorkbenchCraft() || built.Contains(recipe is CulinaryRecipe ? BuildingType.Bonfire : BuildingType.StrawWorkbench);

        private bool CanHave(Neighbour neighbour, int level) => built.Contains(neighbour.Workshop[0].Building) && (level == 1
            || (neighbour.Workshop.Where(piece => built.Contains(piece.Building)).Sum(piece => piece.Skill)
                    >= neighbour.SkillPerLevel * level
                && BuildingCosts.All.Where(cost => built.Contains(cost.Building)).Sum(cost => cost.Comfort)
                    >= neighbour.ComfortPerLevel * level));
    }
}
