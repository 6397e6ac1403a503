using System.Collections.Concurrent;
using System.Numerics;

namespace Drelan.Kesh.Global.JSON;

/// <summary>
/// Maps types to their names in saves. Only the types of the game and the ones listed here have names, so that a manipulated save
/// can't create any other object.
/// </summary>
internal static class TypeNames
{
    private static readonly Dictionary<string, Type> plain = new[]
    {
        typeof(object), typeof(string), typeof(char), typeof(bool), typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int),
        typeof(uint), typeof(long), typeof(ulong), typeof(float), typeof(double), typeof(decimal), typeof(DateTime), typeof(DateTimeOffset),
        typeof(TimeSpan), typeof(Guid), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion), typeof(List<>),
        typeof(Dictionary<,>), typeof(HashSet<>), typeof(Queue<>), typeof(Stack<>), typeof(LinkedList<>), typeof(SortedSet<>),
        typeof(SortedDictionary<,>), typeof(SortedList<,>), typeof(KeyValuePair<,>), typeof(Nullable<>), typeof(ConcurrentDictionary<,>),
        typeof(ConcurrentQueue<>),
    }.ToDictionary(type => type.FullName!);

    private static readonly ConcurrentDictionary<string, Type> found = new();

    /// <summary>
    /// Returns the full name of the type. In generic types, fixed words replace the names and versions of assemblies, so that saves
    /// stay readable after an upgrade.
    /// </summary>
    public static string NameOf(Type type)
    {
        if (type.IsArray)
            return NameOf(type.GetElementType()!) + "[]";
        if (!type.IsGenericType)
            return type.FullName!;
        // The compiler's own read-only lists, which "[..]" creates, can't be created by name: save them as normal lists.
        if (type.Name[0] == '<')
            return NameOf(typeof(List<>).MakeGenericType(type.GetGenericArguments()));
        var arguments = type.GetGenericArguments().Select(argument => $"[{NameOf(argument)}, {(IsOurs(argument) ? "Kesh" : "System")}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(",", arguments)}]";
    }

    public static Type? Find(string name)
    {
        if (found.TryGetValue(name, out var type))
            return type;
        type = Parse(name);
        return type is null ? null : found.GetOrAdd(name, type);
    }

    /// <summary>Whether values of the type can be saved member by member.</summary>
    public static bool IsKnown(Type type) =>
        IsOurs(type) || plain.ContainsKey((type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!);

    /// <summary>Returns the type to create if the declared type is an interface or <see cref="object"/>.</summary>
    public static Type Concrete(Type type, JsonKind kind)
    {
        if (type == typeof(object))
            return kind switch
            {
                JsonKind.True or JsonKind.False => typeof(bool),
                JsonKind.Integer => typeof(long),
                JsonKind.Floating => typeof(double),
                JsonKind.Text => typeof(string),
                JsonKind.Array => typeof(List<object>),
                _ => typeof(Dictionary<string, object>),
            };
        if (!type.IsInterface || !type.IsGenericType)
            return type;
        var arguments = type.GetGenericArguments();
        Type[] makeable = arguments.Length == 2 ? [typeof(Dictionary<,>)] : [typeof(List<>), typeof(HashSet<>)];
        return Array.Find(makeable, candidate => type.IsAssignableFrom(candidate.MakeGenericType(arguments)))?.MakeGenericType(arguments)
            ?? type;
    }

    private static bool IsOurs(Type type) => IsOurs(type.Assembly);

    private static bool IsOurs(System.Reflection.Assembly assembly) => assembly.FullName!.StartsWith("Drelan.", StringComparison.Ordinal);

    private static Type? Parse(string name)
    {
        if (name.EndsWith("[]", StringComparison.Ordinal))
            return Find(name[..^2])?.MakeArrayType();
        var bracket = name.IndexOf('[');
        if (bracket < 0)
            return plain.GetValueOrDefault(name)
                ?? AppDomain.CurrentDomain.GetAssemblies()
                    .Where(IsOurs)
                    .Select(assembly => assembly.GetType(name))
                    .FirstOrDefault(type => type is not null);
        var generic = Find(name[..bracket]);
        var arguments = Arguments(name[(bracket + 1)..^1]).Select(Find).ToArray();
        return generic is not { IsGenericTypeDefinition: true }
            || arguments.Contains(null)
            || generic.GetGenericArguments().Length != arguments.Length
            ? null
            : generic.MakeGenericType(arguments!);
    }

    /// <summary>Returns the names in "[Name, Qualifier],[Name, Qualifier]" and ignores the qualifiers.</summary>
    private static IEnumerable<string> Arguments(string list)
    {
        var (depth, start, end) = (0, 0, -1);
        for (var at = 0; at < list.Length; at++)
            switch (list[at])
            {
                case '[' when depth++ == 0:
                    (start, end) = (at + 1, -1);
                    break;
                case ']' when --depth == 0:
                    yield return list[start..(end < 0 ? at : end)];
                    break;
                case ',' when depth == 1 && end < 0:
                    end = at;
                    break;
            }
    }
}
