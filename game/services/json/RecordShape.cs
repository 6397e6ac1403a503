/*
 * Saves and restores objects field by field. The constructor walks the type and its base types
 * once by reflection and collects the fields to save; Write goes through that list in order, and
 * Read finds the same members by name. Parts that can't be written or read are skipped one at a
 * time, so one bad member does not cost the whole record. Nothing changes after construction, and
 * Shape.Of keeps one instance per type.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Everything that is made of named members.</summary>
internal sealed class RecordShape : Shape
{
    /// <summary>
    /// DeclaredOnly fits the walk in the constructor: reflection does not return the private fields
    /// of base types from a derived type, so each level is asked for its own.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Type type;
    /// <summary>
    /// False for classes without a parameterless constructor, private ones included. Read then
    /// creates them without running any constructor or field initializer, so members missing in the
    /// save stay zero or null.
    /// </summary>
    private readonly bool isConstructed;
    private readonly List<Member> members = [];
    private readonly Dictionary<string, Member>.AlternateLookup<ReadOnlySpan<char>> byName;

    public RecordShape(Type type)
    {
        if (!TypeNames.IsKnown(type) || typeof(Delegate).IsAssignableFrom(type) || IsOfScene(type))
            throw new NotSupportedException($"{type} can't be saved.");
        this.type = type;
        isConstructed = type.IsValueType || type.GetConstructor(Own, []) is not null;
        var names = new Dictionary<string, Member>();
        // Goes from the derived type up. If a base type has a field with the same saved name,
        // TryAdd refuses it and only the derived one is saved.
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(Own))
                if (NameOf(field) is { } name && names.TryAdd(name, new(field, $"\"{name}\":")))
                    members.Add(names[name]);
        byName = names.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    private sealed record Member(FieldInfo Field, string Prefix);

    public override bool IsShared => !type.IsValueType;

    public override bool IsObject(object value) => true;

    public override void Write(JsonWriter writer, object value)
    {
        writer.Text.Add('{');
        var isFirst = true;
        foreach (var member in members)
        {
            // The comma comes before the outcome is known and is cut again if the member fails.
            // With a=1, a failing b and c=3, the text goes from {"a":1, back to {"a":1 and ends as
            // {"a":1,"c":3}.
            if (!isFirst)
                writer.Text.Add(',');
            if (writer.TryWrite(member.Prefix, member.Field.GetValue(value), member.Field.FieldType))
                isFirst = false;
            else if (!isFirst)
                writer.Text.CutTo(writer.Text.Length - 1);
        }
        writer.Text.Add('}');
    }

    public override object? Read(JsonReader reader, JsonValue json, object? existing)
    {
        if (json.Kind != JsonKind.Object)
            throw new FormatException($"{json.Kind} is no {type.Name}.");
        // Also true of interfaces, which can't be created either.
        if (type.IsAbstract)
            throw new FormatException($"Nothing says which {type.Name} it is.");
        var record = isConstructed ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);
        // Must come before the members are read, because one of them can refer back to this
        // record.
        reader.Created(record);
        // Unknown names are ignored, and a member that can't be read keeps its value. The record
        // stays boxed as object, so SetValue also works on structs.
        foreach (var (name, value) in json.Members)
            if (byName.TryGetValue(name.Raw, out var member)
                && reader.TryRead(value, member.Field.FieldType, member.Field.GetValue(record), out var read))
                member.Field.SetValue(record, read);
        return record;
    }

    /// <summary>The name it is saved under; none when it is not saved.</summary>
    private static string? NameOf(FieldInfo field)
    {
        if (field.IsDefined(typeof(NotSerializedAttribute)) || typeof(Delegate).IsAssignableFrom(field.FieldType) || IsOfScene(field.FieldType))
            return null;
        var name = field.Name;
        if (name is ['<', ..])
            return PropertyOf(field) is { } property ? Cased(field, property) : null;
        return field.IsPublic || field.IsDefined(typeof(SerializeFieldAttribute)) ? Cased(field, name) : null;
    }

    /// <summary>The property behind which the compiler put the field, when everybody can read it and somebody can set it.</summary>
    private static string? PropertyOf(FieldInfo field)
    {
        // The field <Speed>k__BackingField gives Speed. With { get; private set; } it is saved,
        // with { get; } alone it is not.
        var name = field.Name[1..field.Name.IndexOf('>')];
        var property = field.DeclaringType!.GetProperty(name, Own);
        return property is { GetMethod.IsPublic: true, SetMethod: not null } ? name : null;
    }

    /// <summary>Vectors, rotations and colours have small letters in saves.</summary>
    private static string Cased(FieldInfo field, string name) =>
        field.DeclaringType!.Namespace == "System.Numerics" || field.DeclaringType == typeof(Color) ? name.ToLowerInvariant() : name;

    /// <summary>Nothing that stands in a scene can be saved.</summary>
    private static bool IsOfScene(Type type) =>
        typeof(Component).IsAssignableFrom(type) || type == typeof(SceneObject) || type == typeof(Transform) || typeof(IBean).IsAssignableFrom(type);
}
