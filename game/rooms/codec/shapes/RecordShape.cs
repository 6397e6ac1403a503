using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Network;

/// <summary>
/// How a record of the game is written: its own fields in the order of their declaration, then those of its base classes.
/// </summary>
internal sealed class RecordShape : Shape
{
    private const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Action<object, object?>[] setters;
    private readonly NullRule[] rules;
    private readonly Func<object> create;

    public RecordShape(Type type) : this(type, [.. FieldsOf(type)]) { }

    private RecordShape(Type type, FieldInfo[] fields)
        : base(type, Array.ConvertAll(fields, field => new ShapeMember(NameOf(field), field.FieldType, Getter(field))))
    {
        setters = Array.ConvertAll(fields, Setter);
        rules = Array.ConvertAll(fields, NullRule.Of);
        var constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
        // Fields that are not sent keep the values from the constructor.
        create = constructor is null || type.IsValueType
            ? () => RuntimeHelpers.GetUninitializedObject(type)
            : Compile<Func<object>>(code => code.Emit(OpCodes.Newobj, constructor));
    }

    public override object Create() => create();

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        for (var i = 0; i < setters.Length; i++)
        {
            if (!rules[i].Allows(values[i]))
                throw new InvalidDataException($"The {Members[i].Name} of a {Type.Name} must not be or contain null.");
            setters[i](made, values[i]);
        }
        return made;
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var at = type; at is not null && at != typeof(object) && at != typeof(ValueType); at = at.BaseType)
            foreach (var field in at.GetFields(OwnFields))
                if (Travels(field))
                    yield return field;
    }

    /// <summary>Whether a field is sent. Services and objects of the scene mean nothing to other players.</summary>
    private static bool Travels(FieldInfo field) =>
        !field.IsDefined(typeof(NonSerializedAttribute)) && !field.IsDefined(typeof(InjectAttribute))
        && !typeof(Component).IsAssignableFrom(field.FieldType) && field.FieldType != typeof(SceneObject);

    private static Func<object, object?> Getter(FieldInfo field) => Compile<Func<object, object?>>(code =>
    {
        LoadOwner(code, field);
        code.Emit(OpCodes.Ldfld, field);
        if (field.FieldType.IsValueType)
            code.Emit(OpCodes.Box, field.FieldType);
    });

    private static Action<object, object?> Setter(FieldInfo field) =>
        field.IsInitOnly ? field.SetValue : Compile<Action<object, object?>>(code =>
        {
            LoadOwner(code, field);
            code.Emit(OpCodes.Ldarg_1);
            code.Emit(OpCodes.Unbox_Any, field.FieldType);
            code.Emit(OpCodes.Stfld, field);
        });

    private static void LoadOwner(ILGenerator code, FieldInfo field)
    {
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(field.DeclaringType!.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, field.DeclaringType);
    }

    /// <summary>
    /// Compiles an accessor for a field. Records are read and written by the thousand, and reflection would be too slow for that.
    /// </summary>
    private static T Compile<T>(Action<ILGenerator> write) where T : Delegate
    {
        var call = typeof(T).GetMethod("Invoke")!;
        var method = new DynamicMethod("", call.ReturnType, Array.ConvertAll(call.GetParameters(), parameter => parameter.ParameterType),
            typeof(RecordShape).Module, skipVisibility: true);
        var code = method.GetILGenerator();
        write(code);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<T>();
    }

    /// <summary>The name under which a field is written. The hidden field of a property gets the property's name.</summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}

/// <summary>How an enumeration is written: as its number.</summary>
internal sealed class EnumShape(Type type)
    : Shape(type, [new("value__", type.GetEnumUnderlyingType(), value => Convert.ChangeType(value, type.GetEnumUnderlyingType(), null))])
{
    public override object Create() => Activator.CreateInstance(Type)!;

    public override object Fill(object made, ReadOnlySpan<object?> values) => Enum.ToObject(Type, values[0]!);
}
