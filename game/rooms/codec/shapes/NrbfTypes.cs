using System.Collections.Frozen;

namespace Drelan.Kesh.Global.Network;

/// <summary>The names and numbers that [MS-NRBF] gives to types.</summary>
internal static class NrbfTypes
{
    public const string GameLibrary = "Drelan.Kesh";
    private const string SystemLibrary = "mscorlib";

    private static readonly FrozenDictionary<Type, byte> primitives = new Dictionary<Type, byte>
    {
        [typeof(bool)] = 1,
        [typeof(byte)] = 2,
        [typeof(char)] = 3,
        [typeof(double)] = 6,
        [typeof(short)] = 7,
        [typeof(int)] = 8,
        [typeof(long)] = 9,
        [typeof(sbyte)] = 10,
        [typeof(float)] = 11,
        [typeof(TimeSpan)] = 12,
        [typeof(DateTime)] = 13,
        [typeof(ushort)] = 14,
        [typeof(uint)] = 15,
        [typeof(ulong)] = 16,
    }.ToFrozenDictionary();

    /// <summary>The number of a type whose values are written without a record; 0 for all others.</summary>
    public static byte Primitive(Type type) => primitives.GetValueOrDefault(type);

    public static bool IsSystem(Type type) =>
        (type.IsArray ? type.GetElementType()! : type).Namespace?.StartsWith("System", StringComparison.Ordinal) == true;

    /// <summary>The full name with type arguments, but without versions, so that every build of the game writes the same.</summary>
    public static string ClassName(Type type)
    {
        if (type.IsArray)
            return $"{ClassName(type.GetElementType()!)}[]";
        if (!type.IsGenericType)
            return type.FullName!;
        var arguments = type.GetGenericArguments().Select(argument =>
            $"[{ClassName(argument)}, {(IsSystem(argument) ? SystemLibrary : GameLibrary)}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
    }

    public static NrbfKind KindOf(Type type)
    {
        if (Primitive(type) != 0)
            return NrbfKind.Primitive;
        if (type == typeof(string))
            return NrbfKind.Text;
        if (type == typeof(object) || type.IsInterface)
            return NrbfKind.Object;
        if (type.IsArray && type.GetElementType() is { } element)
        {
            if (Primitive(element) != 0)
                return NrbfKind.PrimitiveArray;
            if (element == typeof(string))
                return NrbfKind.TextArray;
            if (element == typeof(object))
                return NrbfKind.ObjectArray;
        }
        return IsSystem(type) ? NrbfKind.SystemClass : NrbfKind.Class;
    }
}

/// <summary>How the format classifies the type of a member or of an array's items.</summary>
internal enum NrbfKind : byte
{
    Primitive,
    Text,
    Object,
    SystemClass,
    Class,
    ObjectArray,
    TextArray,
    PrimitiveArray,
}

/// <summary>The first byte of each record in a stream.</summary>
internal enum NrbfRecord : byte
{
    Header = 0,
    KnownClass = 1,
    SystemClass = 4,
    Class = 5,
    Text = 6,
    Array = 7,
    TypedPrimitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
}
