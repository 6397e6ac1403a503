using System.Collections.Concurrent;
using System.Text;

namespace Drelan.Kesh.Global.Network;

/// <summary>Writes the part of a class record that is the same for all objects of the class.</summary>
internal static class NrbfDefinition
{
    /// <summary>The id of the only library that streams refer to, which is the game itself.</summary>
    public const int LibraryId = 2;

    private static readonly ConcurrentDictionary<Type, byte[]> details = new();

    public static byte[] Of(Shape shape)
    {
        using var stream = new MemoryStream();
        using var output = new BinaryWriter(stream, Encoding.UTF8);
        output.Write(shape.ClassName);
        output.Write(shape.Members.Length);
        foreach (var member in shape.Members)
            output.Write(member.Name);
        foreach (var member in shape.Members)
            output.Write((byte)NrbfTypes.KindOf(member.Type));
        foreach (var member in shape.Members)
            WriteDetail(output, member.Type);
        if (!shape.IsSystem)
            output.Write(LibraryId);
        return stream.ToArray();
    }

    /// <summary>The bytes that describe the type of the items in the record of an array.</summary>
    public static byte[] DetailOf(Type element) => details.GetOrAdd(element, static element =>
    {
        using var stream = new MemoryStream();
        using var output = new BinaryWriter(stream, Encoding.UTF8);
        output.Write((byte)NrbfTypes.KindOf(element));
        WriteDetail(output, element);
        return stream.ToArray();
    });

    /// <summary>Writes what a reader needs to know about a type in addition to its <see cref="NrbfKind"/>.</summary>
    public static void WriteDetail(BinaryWriter output, Type type)
    {
        switch (NrbfTypes.KindOf(type))
        {
            case NrbfKind.Primitive: output.Write(NrbfTypes.Primitive(type)); break;
            case NrbfKind.PrimitiveArray: output.Write(NrbfTypes.Primitive(type.GetElementType()!)); break;
            case NrbfKind.SystemClass: output.Write(NrbfTypes.ClassName(type)); break;
            case NrbfKind.Class:
                output.Write(NrbfTypes.ClassName(type));
                output.Write(LibraryId);
                break;
        }
    }
}
