using System.Collections;
using Drelan.Bindwell.Test;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Tests.Core.Content;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Common.Database.Test;

/// <summary>Tests the rules that hold for every table of records.</summary>
public sealed class DatabaseTest : BaseLoadSceneForTest
{
    private readonly Foods foods = new(new Food(FoodType.Meat, CustomizationType.Paint1), new Food(FoodType.Mixed, ""));

    protected override string SceneName => "DatabaseTestScene";

    [SelfCheckScenario]
    public IEnumerator DatabaseIsIntegralTest()
    {
        yield return LoadDatabases();
        Assert.True(IsIntegral(foods, [FoodType.None, FoodType.Meat]));
        Assert.False(IsIntegral(foods, [FoodType.Meat, FoodType.Mixed]));
        Assert.Equal(
            $"Database {foods} does not contain item: {FoodType.Vegetable}",
            Assert.Throws<Utils.BindwellTestException>(() => IsIntegral(foods, [FoodType.Vegetable])).Message);
    }

    [SelfCheckScenario]
    public IEnumerator DatabaseIsUniqueTest()
    {
        yield return LoadDatabases();
        Assert.True(IsUnique(foods));
        Assert.False(IsUnique(new Foods([.. foods.GetEntities(), new(FoodType.Meat, "")])));
    }

    /// <summary>Whether the records with these names have a value in all their tag fields. Throws if a record is missing.</summary>
    private static bool IsIntegral<T>(IDatabase<T> database, string[] selectiveStrings) where T : class, IInfo
    {
        foreach (var tag in selectiveStrings.Where(tag => !tag.Contains("None", StringComparison.Ordinal)))
        {
            var record = database.GetEntities().FirstOrDefault(record => record.GetName() == tag)
                ?? throw new Utils.BindwellTestException($"Database {database} does not contain item: {tag}");
            if (ContentCheck.TagFields(record).Any(field => string.IsNullOrEmpty(field.Value?.ToString())))
                return false;
        }
        return true;
    }

    private static bool IsUnique<T>(IDatabase<T> database) where T : class, IInfo =>
        database.GetEntities().CountBy(record => record.GetName()).All(name => name.Value == 1);

    private IEnumerator LoadDatabases()
    {
        yield return LoadScene();
        Assert.NotNull(game.Engine.Scenes.Active.Find("Beans")!.Get<DBforTest>());
    }
}
