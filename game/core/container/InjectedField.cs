using System.Collections;
using System.Reflection;
using System.Reflection.Emit;

namespace Drelan.Bindwell.Core;

/// <summary>A field that the container sets.</summary>
internal sealed class InjectedField
{
    /// <summary>Sets by reflection before a faster way is worth making: it pays for pooled objects alone.</summary>
    private const int Often = 100;

    private readonly FieldInfo info;
    private readonly Type? elementType;
    private Action<object, object?>? fastSetter;
    private int sets;

    public InjectedField(FieldInfo field)
    {
        info = field;
        Type = field.FieldType;
        if (Type.IsArray)
            elementType = Type.GetElementType();
        else if (Type.IsGenericType && Type.GetGenericTypeDefinition() is var kind && (kind == typeof(IList<>) || kind == typeof(ICollection<>)))
            elementType = Type.GetGenericArguments()[0];
    }

    /// <summary>As declared.</summary>
    public Type Type { get; }

    public bool IsPrivate => info.IsPrivate;

    /// <param name="target">Whose field it is.</param>
    /// <param name="beans">Where its value comes from.</param>
    /// <param name="own">The prototype the search begins at.</param>
    public void Set(object target, BeanLookup beans, Prototype? own) =>
        Set(target, elementType is null ? beans.One(Type, own) : Collect(elementType, beans.All<object>(elementType, own)));

    public void Clear(object target) => Set(target, null);

    private void Set(object target, object? value)
    {
        if (fastSetter is { } set)
            set(target, value);
        else
        {
            info.SetValue(target, value);
            if (++sets == Often)
                fastSetter = MakeSetter();
        }
    }

    /// <summary>It checks no types: what the container finds for a field fits it.</summary>
    private Action<object, object?> MakeSetter()
    {
        var method = new DynamicMethod($"Set {info.Name}", null, [typeof(object), typeof(object)], info.DeclaringType!, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Stfld, info);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object?>>();
    }

    private IList Collect(Type element, List<object> beans)
    {
        if (Type.IsArray)
        {
            var array = Array.CreateInstance(element, beans.Count);
            ((ICollection)beans).CopyTo(array, 0);
            return array;
        }
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        foreach (var bean in beans)
            list.Add(bean);
        return list;
    }
}
