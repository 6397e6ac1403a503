using System.Collections;
using System.Reflection;
using System.Reflection.Emit;

namespace Drelan.Bindwell.Core;

/// <summary>A field with <see cref="InjectAttribute"/>, which the container sets and clears.</summary>
internal sealed class InjectedField
{
    /// <summary>After this many uses of reflection, a faster setter is compiled. That is worth its cost only for pooled objects.</summary>
    private const int UsesBeforeCompiling = 100;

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
        else if (Type.IsGenericType
            && Type.GetGenericTypeDefinition() is var kind
            && (kind == typeof(IList<>) || kind == typeof(ICollection<>)))
            elementType = Type.GetGenericArguments()[0];
    }

    /// <summary>The type that the field is declared with.</summary>
    public Type Type { get; }

    public bool IsPrivate => info.IsPrivate;

    /// <param name="target">The object whose field is set.</param>
    /// <param name="beans">Finds the value.</param>
    /// <param name="own">The prototype where the search begins, or null for the context.</param>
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
            if (++sets == UsesBeforeCompiling)
                fastSetter = MakeSetter();
        }
    }

    /// <summary>Compiles a setter without type checks: a bean that the container finds for a field always fits its type.</summary>
    private Action<object, object?> MakeSetter()
    {
        var method = new DynamicMethod(
            $"Set {info.Name}", null, [typeof(object), typeof(object)], info.DeclaringType!, skipVisibility: true);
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
