using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>Calls methods of components by name, as clip events and state behaviours do.</summary>
public static class Messages
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<(Type, string), Receiver?> known = new();

    /// <summary>
    /// Calls the method of this name on every component of the object that has one, with the argument if the method takes one.
    /// Exceptions are logged. Returns whether any component has the method.
    /// </summary>
    public static bool Tell(this SceneObject target, string method, object? argument = null)
    {
        var told = false;
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (known.GetOrAdd((component.GetType(), method), Find) is not { } receiver)
                continue;
            told = true;
            try
            {
                receiver.Call(component, argument);
            }
            catch (Exception exception)
            {
                target.Engine.Log.Fault(component, exception);
            }
        }
        return told;
    }

    private static Receiver? Find((Type Type, string Method) key)
    {
        for (var type = key.Type; type is not null && type != typeof(Component); type = type.BaseType)
            if (Array.Find(type.GetMethods(Any | BindingFlags.DeclaredOnly), method =>
                method.Name == key.Method && method.GetParameters().Length < 2) is { } found)
                return new(MethodInvoker.Create(found), found.GetParameters().Length == 1);
        return null;
    }

    private sealed record Receiver(MethodInvoker Invoker, bool TakesArgument)
    {
        public void Call(Component component, object? argument)
        {
            if (TakesArgument)
                Invoker.Invoke(component, argument);
            else
                Invoker.Invoke(component);
        }
    }
}
