using System.Reflection;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

namespace Drelan.Kesh.Tour.Belongings;

/// <summary>Stands for services that a picture does not need: it does nothing, and answers with nothing.</summary>
internal class Quiet : DispatchProxy
{
    public static IBean For(Type type) => (IBean)Create(type, typeof(Quiet));

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        var type = method!.ReturnType;
        foreach (var parameter in method.GetParameters())
            if (parameter.IsOut && parameter.ParameterType.GetElementType() is { IsValueType: true } given)
                arguments![parameter.Position] = Activator.CreateInstance(given);
        if (type == typeof(InteractMenuController))
            return new SceneObject("Menu").Add<InteractMenuController>();
        if (type == typeof(string))
            return "";
        if (type.IsInterface && type.IsGenericType && type.IsAssignableFrom(type.GenericTypeArguments[0].MakeArrayType()))
            return Array.CreateInstance(type.GenericTypeArguments[0], 0);
        return type != typeof(void)
            && (type.IsValueType || type.GetConstructor([]) is not null && typeof(System.Collections.IEnumerable).IsAssignableFrom(type))
            ? Activator.CreateInstance(type)
            : null;
    }
}
