using System.Collections.Concurrent;
using System.Numerics;

namespace Drelan.Kesh.Global.JSON;

/// <summary>
/// The names under which types stand in saves. Only the game's own types and the plain ones listed here can be named, so no
/// text can have anything else made.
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

    /// <summary>The full name. Inside generic names the qualifiers are our own, so that no upgrade orphans a save.</summary>
    public static string NameOf(Type type)
    {
        if (type.IsArray)
            return NameOf(type.GetElementType()!) + "[]";
        if (!type.IsGenericType)
            return type.FullName!;
        // The compiler's own lists, which "[..]" makes for read-only members, can't be made by anybody else.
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

    /// <summary>Whether values of the type can be saved part by part.</summary>
    public static bool IsKnown(Type type) => IsOurs(type) || plain.ContainsKey((type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!);

    /// <summary>What to make where only an interface or a base is asked for.</summary>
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
        return Array.Find(makeable, candidate => type.IsAssignableFrom(candidate.MakeGenericType(arguments)))?.MakeGenericType(arguments) ?? type;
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
                ?? AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).Select(assembly => assembly.GetType(name)).FirstOrDefault(type => type is not null);
        var generic = Find(name[..bracket]);
        var arguments = Arguments(name[(bracket + 1)..^1]).Select(Find).ToArray();
        return generic is not { IsGenericTypeDefinition: true } || arguments.Contains(null) || generic.GetGenericArguments().Length != arguments.Length
            ? null
            : generic.MakeGenericType(arguments!);
    }

    /// <summary>The names in "[Name, Qualifier],[Name, Qualifier]", whatever the qualifiers say.</summary>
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
