using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes objects with named members.</summary>
internal sealed class RecordConverter : JsonConverter
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Type type;
    private readonly bool isConstructed;
    private readonly List<Member> members = [];
    private readonly Dictionary<string, Member>.AlternateLookup<ReadOnlySpan<char>> byName;

    public RecordConverter(Type type)
    {
        if (!TypeNames.IsKnown(type) || typeof(Delegate).IsAssignableFrom(type) || IsOfScene(type))
            throw new NotSupportedException($"{type} can't be saved.");
        this.type = type;
        isConstructed = type.IsValueType || type.GetConstructor(Own, []) is not null;
        var names = new Dictionary<string, Member>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(Own))
                if (NameOf(field) is { } name && names.TryAdd(name, new(field, $"\"{name}\":")))
                    members.Add(names[name]);
        byName = names.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    /// <param name="Prefix">The name in quotation marks, followed by a colon.</param>
    private sealed record Member(FieldInfo Field, string Prefix)
    {
        private readonly Lazy<NullRule> nulls = new(() => NullRule.Of(Field));

        /// <summary>How to write the member, if its declared type is enough to know that. Null for types whose values decide.</summary>
        public JsonConverter? Converter { get; } = Field.FieldType.IsPrimitive || Field.FieldType.IsEnum || IsVector(Field.FieldType)
            ? Of(Field.FieldType)
            : null;

        /// <summary>
        /// Sets the field. Ignores null, and removes null from lists, where the declaration does not allow it: the rest of the game
        /// relies on that.
        /// </summary>
        public void Fill(object record, object? value)
        {
            if (value is IList { IsFixedSize: false } list && list.Contains(null) && !nulls.Value.Allows(value))
                for (var i = list.Count - 1; i >= 0; i--)
                    if (list[i] is null)
                        list.RemoveAt(i);
            if (value is not null || nulls.Value.Allows(null))
                Field.SetValue(record, value);
        }
    }

    public override bool IsShared => !type.IsValueType;

    public override bool IsObject(object value) => true;

    public override void Write(JsonWriter writer, object value)
    {
        writer.Text.Add('{');
        var isFirst = true;
        foreach (var member in members)
        {
            if (!isFirst)
                writer.Text.Add(',');
            if (member.Converter is { } converter)
            {
                writer.Text.Add(member.Prefix);
                converter.Write(writer, member.Field.GetValue(value)!);
                isFirst = false;
            }
            else if (writer.TryWrite(member.Prefix, member.Field.GetValue(value), member.Field.FieldType))
                isFirst = false;
            else if (!isFirst)
                writer.Text.CutTo(writer.Text.Length - 1);
        }
        writer.Text.Add('}');
    }

    public override object? Read(JsonReader reader, JsonValue json, object? place)
    {
        if (json.Kind != JsonKind.Object)
            throw new FormatException($"A {type.Name} was expected, not {json.Kind}.");
        if (type.IsAbstract)
            throw new FormatException($"The record does not name its type, and {type.Name} is abstract.");
        var record = isConstructed ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);
        reader.Created(record);
        for (var parts = json.GetEnumerator(); parts.MoveNext();)
        {
            byName.TryGetValue(parts.Current.Raw, out var member);
            parts.MoveNext();
            if (member is null)
                continue;
            var existing = member.Field.FieldType.IsValueType ? null : member.Field.GetValue(record);
            if (reader.TryRead(parts.Current, member.Field.FieldType, existing, out var read))
                member.Fill(record, read);
        }
        return record;
    }

    /// <summary>Returns the name that the field is saved under, or null if it is not saved.</summary>
    private static string? NameOf(FieldInfo field)
    {
        if (field.IsDefined(typeof(NotSerializedAttribute))
            || typeof(Delegate).IsAssignableFrom(field.FieldType)
            || IsOfScene(field.FieldType))
            return null;
        var name = field.Name;
        if (name is ['<', ..])
            return PropertyOf(field) is { } property ? Cased(field, property) : null;
        return field.IsPublic || field.IsDefined(typeof(SerializeFieldAttribute)) ? Cased(field, name) : null;
    }

    /// <summary>
    /// Returns the property of a compiler-generated field, if it has a public getter and any setter. Otherwise returns null.
    /// </summary>
    private static string? PropertyOf(FieldInfo field)
    {
        var name = field.Name[1..field.Name.IndexOf('>')];
        var property = field.DeclaringType!.GetProperty(name, Own);
        return property is { GetMethod.IsPublic: true, SetMethod: not null } ? name : null;
    }

    /// <summary>Returns the name as it is written in saves. Members of vectors, rotations and colours are in lower case.</summary>
    private static string Cased(FieldInfo field, string name) =>
        IsVector(field.DeclaringType!) ? name.ToLowerInvariant() : name;

    private static bool IsVector(Type type) => type.Namespace == "System.Numerics" || type == typeof(Color);

    /// <summary>Whether the type belongs to the scene and so can't be saved.</summary>
    private static bool IsOfScene(Type type) =>
        typeof(Component).IsAssignableFrom(type)
            || type == typeof(SceneObject)
            || type == typeof(Transform)
            || typeof(IBean).IsAssignableFrom(type);
}
