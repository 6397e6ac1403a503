using System.Collections.Concurrent;
using System.Numerics;

namespace Drelan.Kesh.Global.Network;

/// <summary>How the values of one type are written as a class record: the name and members, and how to build a value from them.</summary>
internal abstract class Shape(Type type, ShapeMember[] members)
{
    private static readonly ConcurrentDictionary<Type, Shape> known = new(
    [
        new(typeof(Vector3), new Vector3SerializationSurrogate()),
        new(typeof(Vector2), new Vector2SerializationSurrogate()),
        new(typeof(Quaternion), new QuaternionSerializationSurrogate()),
        new(typeof(Guid), new GuidSerializationSurrogate()),
        new(typeof(Dictionary<Guid, Guid>), new IDictionaryGuidSerializationSurrogate()),
    ]);

    public Type Type { get; } = type;

    public string ClassName { get; } = NrbfTypes.ClassName(type);

    public bool IsSystem { get; } = NrbfTypes.IsSystem(type);

    public ShapeMember[] Members { get; } = members;

    /// <summary>The part of the class record that describes the type. It follows the object's id and is always the same.</summary>
    public byte[] Definition => field ??= NrbfDefinition.Of(this);

    /// <summary>Whether <see cref="Definition"/> refers to the game's library.</summary>
    public bool NeedsLibrary { get; } =
        !NrbfTypes.IsSystem(type) || Array.Exists(members, member => NrbfTypes.KindOf(member.Type) == NrbfKind.Class);

    public static Shape Of(Type type) => known.GetOrAdd(type, Make);

    /// <summary>Creates an empty value, to which its own members can refer while they are being read. Structs are boxed.</summary>
    public abstract object Create();

    /// <summary>Sets the values of all members, in the order of <see cref="Members"/>, and returns the finished object.</summary>
    public abstract object Fill(object made, ReadOnlySpan<object?> values);

    private static Shape Make(Type type)
    {
        if (type.IsEnum)
            return new EnumShape(type);
        if (!type.IsGenericType)
            return new RecordShape(type);
        var definition = type.GetGenericTypeDefinition();
        var collection = definition == typeof(List<>) ? typeof(ListShape<>)
            : definition == typeof(Dictionary<,>) ? typeof(DictionaryShape<,>)
            : definition == typeof(HashSet<>) ? typeof(SetShape<>)
            : null;
        return collection is null
            ? new RecordShape(type)
            : (Shape)Activator.CreateInstance(collection.MakeGenericType(type.GetGenericArguments()))!;
    }
}

internal sealed record ShapeMember(string Name, Type Type, Func<object, object?> Get)
{
    /// <summary>The type's number from <see cref="NrbfTypes.Primitive"/>; 0 if its values are written as records.</summary>
    public byte Primitive { get; } = NrbfTypes.Primitive(Type);
}
