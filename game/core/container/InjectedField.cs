using System.Collections;
using System.Reflection;

namespace Drelan.Bindwell.Core;

/// <summary>A field that the container sets.</summary>
internal sealed class InjectedField
{
    private readonly FieldInfo info;
    private readonly Type? elementType;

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
        info.SetValue(target, elementType is null ? beans.One(Type, own) : Collect(elementType, beans.All<object>(elementType, own)));

    public void Clear(object target) => info.SetValue(target, null);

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
