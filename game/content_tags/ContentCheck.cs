using System.Collections;
using System.Reflection;
using Drelan.Kesh.Common.Database;

namespace Drelan.SelectiveStrings;

/// <summary>
/// Finds errors in the content that the compiler can't detect, such as references to missing records. The game itself does not run
/// it.
/// </summary>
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
    /// Returns one line per error: names that are used twice, tags without a record, and fields whose tag is missing, belongs to
    /// another category or has no record. Categories without a table among the given ones are not checked for records.
    /// </summary>
    /// <param name="objects">
    /// Objects of scenes and templates, whose components are checked too. Their tags may be missing, as the game sets some of them later.
    /// </param>
    public static IReadOnlyList<string> Faults(IEnumerable<Database> databases, params IEnumerable<SceneObject> objects)
    {
        var check = new ContentCheck(databases.SelectMany(database => database.Records));
        foreach (var info in check.records.Values)
            check.CheckFields(info, info.GetName(), mustBeSet: !IsNone(info.GetName()));
        foreach (var component in objects.SelectMany(tree => tree.AllBelow<Component>(inactiveToo: true)))
            check.CheckFields(component, $"{component.SceneObject.Root}.{component.GetType().Name}", mustBeSet: false);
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

    /// <summary>Checks the tags of a record or component and of all objects inside it.</summary>
    /// <param name="mustBeSet">Whether a missing tag is an error.</param>
    private void CheckFields(object record, string path, bool mustBeSet)
    {
        if (!visited.Add(record))
            return;
        foreach (var (member, value, mark) in TagFields(record))
            if (value is IEnumerable<string> tags)
                foreach (var tag in tags)
                    CheckTag(tag, mark, $"{path}.{member}", mustBeSet);
            else
                CheckTag(value as string, mark, $"{path}.{member}", mustBeSet);
        foreach (var part in Parts(record))
            CheckFields(part, $"{path}.{part.GetType().Name}", mustBeSet);
    }

    private void CheckTag(string? tag, SelectiveStringAttribute mark, string place, bool mustBeSet)
    {
        var categories = mark.ValidTagsContainerName.Where(name => SelectiveStringTagsContainer.Find(name) is not null).ToArray();
        if (string.IsNullOrEmpty(tag))
        {
            if (mustBeSet)
                faults.Add($"{place} is not set.");
        }
        else if (categories.Length == 0)
            return;
        else if (categories.Where(name => SelectiveStringTagsContainer.Find(name)!.Contains(tag)).ToArray() is not { Length: > 0 } found)
            faults.Add($"{place}: '{tag}' is not a tag of {string.Join(", ", categories)}.");
        else if (found.Any(keyCategories.Contains) && !Exists(tag))
            faults.Add($"{place}: '{tag}' has no record.");
    }

    private bool Exists(string tag) => IsNone(tag) || records.ContainsKey(tag);

    private static bool IsNone(string tag) => tag.Contains("None", StringComparison.Ordinal);

    /// <summary>Returns the tag fields of a record, without those that its other fields make irrelevant.</summary>
    internal static IEnumerable<(string Member, object? Value, SelectiveStringAttribute Mark)> TagFields(object record) =>
        from type in Chain(record.GetType())
        from member in type.GetMembers(OwnMembers)
        let mark = member.GetCustomAttribute<SelectiveStringAttribute>()
        where mark is not null
        where mark.ConditionalSourceField is null || Equals(Read(record, mark.ConditionalSourceField), mark.NeededFieldValue)
        select (member.Name, Value(member, record), mark);

    /// <summary>
    /// Returns the objects inside a record or component, including those in lists. Components and the records of the tables are left out,
    /// as they are checked separately.
    /// </summary>
    private IEnumerable<object> Parts(object record) =>
        from type in Chain(record.GetType())
        from field in type.GetFields(OwnMembers)
        from part in Items(field.GetValue(record))
        where part is not (null or Enum or Component) && IsRecord(part.GetType())
        where part is not IInfo info || !records.ContainsKey(info.GetName())
        select part;

    /// <summary>Returns the items of a list or dictionary and of all lists in it, or the value itself if it is neither.</summary>
    private static IEnumerable<object?> Items(object? value) =>
        (value is IDictionary map ? map.Values : value) is IEnumerable list and not string
            ? list.Cast<object?>().SelectMany(Items)
            : [value];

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

    /// <summary>Whether the type is plain data of the game. Types of the engine, such as templates, contain no tags.</summary>
    private static bool IsRecord(Type type) =>
        type.Namespace is { } name && name.StartsWith("Drelan.", StringComparison.Ordinal) && type.Assembly != typeof(SceneObject).Assembly;
}
