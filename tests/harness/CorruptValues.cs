using System.Collections;
using System.Numerics;
using System.Reflection;
using Drelan.Kesh.Global.Network;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests;

/// <summary>Makes values that only a game that has been tampered with would send.</summary>
internal static class CorruptValues
{
    private const int Many = 3000;

    /// <summary>Returns copies of a record, each with one field that no game would write.</summary>
    public static IEnumerable<object> Of(object record)
    {
        foreach (var field in Fields(record.GetType()))
            if (field.FieldType is { IsValueType: true, IsPrimitive: false, IsEnum: false } type && Fields(type).Any() && !IsPlain(type))
                foreach (var inner in Of(field.GetValue(record)!))
                    yield return With(record, field, inner);
            else
                foreach (var value in Values(field.FieldType))
                    yield return With(record, field, value);
    }

    /// <summary>Returns impossible, extreme and foreign values of a type.</summary>
    public static IEnumerable<object?> Values(Type type)
    {
        if (type == typeof(string))
            return [null, "", "nobody's", new string('x', Many), "../{0}", "Player", BuildingType.Bonfire, ResourceType.Log, MobType.Wolf];
        if (type == typeof(int))
            return [-1, int.MinValue, int.MaxValue, 99];
        if (type == typeof(long))
            return [-1L, long.MinValue, long.MaxValue];
        if (type == typeof(float))
            return [-1f, float.NaN, float.PositiveInfinity, 1e30f];
        if (type == typeof(bool))
            return [true, false];
        if (type == typeof(Vector3))
            return [new Vector3(float.NaN), new Vector3(float.NegativeInfinity), new Vector3(1e30f), new Vector3(1e6f)];
        if (type == typeof(Quaternion))
            return [default(Quaternion), new Quaternion(float.NaN, 0, 0, 1), new Quaternion(1e30f, 0, 0, 1)];
        if (type == typeof(Guid))
            return [Guid.Empty, Guid.NewGuid()];
        if (type.IsEnum)
            return [Enum.ToObject(type, -1), Enum.ToObject(type, 99)];
        return typeof(IEnumerable).IsAssignableFrom(type) ? [null, .. Collections(type)] : [null];
    }

    private static bool IsPlain(Type type) => type == typeof(Vector3) || type == typeof(Quaternion) || type == typeof(Guid);

    private static IEnumerable<FieldInfo> Fields(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(field =>
            !field.IsDefined(typeof(NonSerializedAttribute)) && !field.IsInitOnly);

    private static object With(object record, FieldInfo field, object? value)
    {
        var copy = NrbfReader.Read(NrbfWriter.Write(record), record.GetType())!;
        field.SetValue(copy, value);
        return copy;
    }

    /// <summary>Returns a collection with far too many elements, and one with an empty element where something belongs.</summary>
    private static IEnumerable<object> Collections(Type type)
    {
        var kinds = type.IsArray ? [type.GetElementType()!] : type.GetGenericArguments();
        foreach (var count in new[] { 1, Many })
        {
            if (type.IsArray)
            {
                yield return Array.CreateInstance(kinds[0], count);
                continue;
            }
            var made = Activator.CreateInstance(type)!;
            var add = type.GetMethod("Add", kinds)!;
            for (var i = 0; i < count; i++)
                add.Invoke(made, [
                    .. kinds.Select((kind, at) => at == 0 && kinds.Length == 2 ? Key(kind, i) : count == 1 ? null : Values(kind).Last()),
                ]);
            yield return made;
        }
    }

    private static object? Key(Type type, int number) =>
        type == typeof(string) ? $"{number}"
            : type.IsEnum ? Enum.ToObject(type, number)
            : type == typeof(int) ? number
            : Activator.CreateInstance(type);
}
