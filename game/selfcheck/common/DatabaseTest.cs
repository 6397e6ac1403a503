using Drelan.Bindwell.Test;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Common.Database.Test;

/// <summary>Marks the scene of the tables.</summary>
public sealed class DBforTest : Component;

/// <summary>What holds for each table of records.</summary>
public static class DatabaseTest
{
    /// <summary>Whether the records of these tags have all their tags. A tag without its record throws.</summary>
    public static bool IsIntegral<T>(IDatabase<T> database, IEnumerable<string> selectiveStrings) where T : class, IInfo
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

    public static bool IsUnique<T>(IDatabase<T> database) where T : class, IInfo =>
        database.GetEntities().CountBy(record => record.GetName()).All(name => name.Value == 1);
}
