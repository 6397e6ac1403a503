using System.Collections;
using System.Reflection;
using Drelan.Kesh.Common.Database;

namespace Drelan.SelectiveStrings;

/// <summary>Finds the faults of authored content that the compiler can't see. The game itself never runs it.</summary>
public sealed class ContentCheck
{
    private const BindingFlags OwnMembers =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<string> faults = [];
    private readonly Dictionary<string, IInfo> records = [];
    private readonly HashSet<string> keyCategories = [];
    private readonly HashSet<object> visited = new(ReferenceEqualityComparer.Instance);

    private ContentCheck(IEnumerable<IInfo> infos)
    {
        foreach (var info in infos)
        {
            if (!records.TryAdd(info.GetName(), info))
                faults.Add($"Two records are named '{info.GetName()}'.");
            foreach (var field in TagFields(info))
                if (field.Value as string == info.GetName())
                    keyCategories.UnionWith(field.Mark.ValidTagsContainerName);
        }
    }

    /// <summary>
    /// One line for each name given twice, each tag without its record, and each field that holds no tag, one of another
    /// category, or one whose record is missing. Categories whose tables are not among the given ones are left out.
    /// </summary>
    public static IReadOnlyList<string> Faults(IEnumerable<Database> databases)
    {
        var check = new ContentCheck(databases.SelectMany(database => database.Records));
        foreach (var info in check.records.Values)
            check.CheckFields(info, info.GetName());
        check.CheckCategories();
        return check.faults;
    }

    private void CheckCategories()
    {
        foreach (var category in keyCategories.Order(StringComparer.Ordinal))
            foreach (var tag in (SelectiveStringTagsContainer.Find(category) ?? []).Distinct())
                if (!Exists(tag))
                    faults.Add($"{category}: '{tag}' has no record.");
    }

    /// <summary>Checks the tags of a record and of all records inside it.</summary>
    private void CheckFields(object record, string path)
    {
        if (!visited.Add(record))
            return;
        foreach (var (member, value, mark) in TagFields(record))
            if (value is IEnumerable<string> tags)
                foreach (var tag in tags)
                    CheckTag(tag, mark, $"{path}.{member}");
            else
                CheckTag(value as string, mark, $"{path}.{member}");
        foreach (var part in Parts(record))
            CheckFields(part, $"{path}.{part.GetType().Name}");
    }

    private void CheckTag(string? tag, SelectiveStringAttribute mark, string place)
    {
        var categories = mark.ValidTagsContainerName.Where(name => SelectiveStringTagsContainer.Find(name) is not null).ToArray();
        if (string.IsNullOrEmpty(tag))
            faults.Add($"{place} is not set.");
        else if (categories.Length == 0)
            return;
        else if (categories.Where(name => SelectiveStringTagsContainer.Find(name)!.Contains(tag)).ToArray() is not { Length: > 0 } found)
            faults.Add($"{place}: '{tag}' is no tag of {string.Join(", ", categories)}.");
        else if (found.Any(keyCategories.Contains) && !Exists(tag))
            faults.Add($"{place}: '{tag}' has no record.");
    }

    private bool Exists(string tag) => tag.Contains("None", StringComparison.Ordinal) || records.ContainsKey(tag);

    /// <summary>The tag fields of a record that mean something as its other fields are.</summary>
    internal static IEnumerable<(string Member, object? Value, SelectiveStringAttribute Mark)> TagFields(object record) =>
        from type in Chain(record.GetType())
        from member in type.GetMembers(OwnMembers)
        let mark = member.GetCustomAttribute<SelectiveStringAttribute>()
        where mark is not null
        where mark.ConditionalSourceField is null || Equals(Read(record, mark.ConditionalSourceField), mark.NeededFieldValue)
        select (member.Name, Value(member, record), mark);

    /// <summary>The records inside a record, also those in its lists. Those with a name of their own are checked by themselves.</summary>
    private static IEnumerable<object> Parts(object record) =>
        from type in Chain(record.GetType())
        from field in type.GetFields(OwnMembers)
        from part in field.GetValue(record) is IEnumerable list ? list.Cast<object?>() : [field.GetValue(record)]
        where part is not (null or Enum or IInfo) && IsRecord(part.GetType())
        select part;

    private static object? Read(object record, string name) => Chain(record.GetType())
        .SelectMany(type => type.GetMember(name, OwnMembers))
        .Select(member => Value(member, record))
        .FirstOrDefault();

    private static object? Value(MemberInfo member, object record) =>
        member is PropertyInfo property ? property.GetValue(record) : ((FieldInfo)member).GetValue(record);

    private static IEnumerable<Type> Chain(Type? type)
    {
        for (; type is not null && type != typeof(object); type = type.BaseType)
            yield return type;
    }

    /// <summary>Records are plain data of the game; what belongs to the engine, such as templates, holds no tags.</summary>
    private static bool IsRecord(Type type) =>
        type.Namespace is { } name && name.StartsWith("Drelan.", StringComparison.Ordinal) && type.Assembly != typeof(SceneObject).Assembly;
}
