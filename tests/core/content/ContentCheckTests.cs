using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.Effects;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Core.Content;

public sealed class ContentCheckTests
{
    /// <summary>Tags that no category lists, as the content has added them.</summary>
    private static readonly string[] added =
    [
        Needs.RestedWeak, Needs.RestedStrong, Conversations.VelesVizuvBeaten, Conversations.VizuvBeaten, InteractOptionName.More,
        .. new[] { DialogName.CookIntro, DialogName.WoodmanIntro, DialogName.HunterIntro }.Select(Conversations.Again),
    ];

    [Fact]
    public void All_content_passes_the_content_check()
    {
        using var game = new TestGame();
        var faults = game.In(() => ContentCheck.Faults(ContentDatabases.All, AllObjects(game.Engine)));
        Faults.None(faults.Where(fault => !added.Any(tag => fault.Contains($"'{tag}' is not a tag", StringComparison.Ordinal))));
    }

    [Fact]
    public void The_content_check_finds_every_kind_of_fault()
    {
        using var game = new TestGame();
        var kitchen = game.In(() => new SceneObject("Kitchen"));
        game.In(() => kitchen.Add<Cook>(cook => cook.Courses = [[new(""), new("Soup")]]));
        Database[] databases =
        [
            new Foods(
                new Food(FoodType.Meat, "Paint"), new Food(FoodType.Meat, CustomizationType.Paint1), new Food(FoodType.Mixed, ""),
                new Food(FoodType.None, "")),
            new Meals(new Meal(
                "Dinner", new Course(FoodType.Vegetable), new Course(FoodType.None), new Course("Soup") { IsServed = false })),
        ];

        Assert.Equal(
            [
                "Two records are named 'Food/Meat'.",
                "Food/Meat.Colour: 'Paint' is not a tag of CustomizationTypes.",
                "Food/Mixed.Colour is not set.",
                "Dinner.Course.Food: 'Food/Vegetable' has no record.",
                "Kitchen.Cook.Course.Food: 'Soup' is not a tag of FoodTypes.",
                "FoodTypes: 'Food/Vegetable' has no record.",
            ],
            ContentCheck.Faults(databases, kitchen));
    }

    [Fact]
    public void Tag_categories_keep_the_order_and_the_repetitions_of_their_rows()
    {
        Assert.Equal(["Food/None", "Food/Meat", "Food/Vegetable", "Food/Mixed"], SelectiveStringTagsContainer.FoodTypes);
        Assert.Equal("InventoryButtonTrack", SelectiveStringTagsContainer.TrackedElement[6]);
        Assert.Contains("Trash/Cedar\u0421one", SelectiveStringTagsContainer.TerrainTreeTypes);
    }

    [Fact]
    public void No_two_constants_of_a_category_hold_the_same_tag()
    {
        var copies = typeof(SelectiveStringTagsContainer).Assembly.GetTypes()
            .Where(type => type.Namespace == typeof(SelectiveStringTagsContainer).Namespace)
            .SelectMany(type => type.GetFields()
                .Where(field => field.IsLiteral && field.FieldType == typeof(string))
                .GroupBy(field => field.GetRawConstantValue())
                .Where(same => same.Count() > 1)
                .Select(same => $"{type.Name}: {string.Join(", ", same.Select(field => field.Name))}"));
        Faults.None(copies);
    }

    [Fact]
    public void Every_burning_fire_in_the_land_warms_players()
    {
        using var game = new TestGame();
        game.In(() => game.Engine.Templates.AddFrom(typeof(ContentDatabases).Assembly));
        Faults.None(game.In(() => game.Engine.Templates.All
            .Where(template => template.Model.AllBelow<AudioSource>(inactiveToo: true).Any(source =>
                source.Sound == NatureSounds.Fire && source.SceneObject.GetAbove<BonfireTrigger>() is null))
            .Select(template => template.Model.Name).ToArray()));
    }

    /// <summary>Returns the models of all templates and the objects of all scenes, none of which are started.</summary>
    private static IEnumerable<SceneObject> AllObjects(GameEngine engine)
    {
        var content = typeof(ContentDatabases).Assembly;
        engine.Templates.AddFrom(content);
        var scenes = AttributeScanner.Find<SceneAttribute, Action<SceneBuilder>>(content, mark => mark.Name).Select(found =>
        {
            var scene = new Scene(found.Name);
            found.Method(new(scene));
            return scene;
        });
        return [.. engine.Templates.All.Select(template => template.Model), .. scenes.SelectMany(scene => scene.Roots)];
    }

    private sealed record Course(string Food)
    {
        public bool IsServed { get; init; } = true;

        [SelectiveString(nameof(IsServed), true, nameof(SelectiveStringTagsContainer.FoodTypes))]
        public string Food { get; } = Food;
    }

    private sealed class Cook : Component
    {
        public IReadOnlyList<IReadOnlyList<Course>> Courses { get; set; } = [];
    }

    private sealed record Meal(string Name, params Course[] Courses) : IInfo
    {
        public string GetName() => Name;
    }

    private sealed class Meals(params Meal[] meals) : Database<Meal>(meals);
}
