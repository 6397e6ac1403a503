/*
 * Runs methods marked with RemoteCallAttribute on the components of a networked object, for calls
 * from the network and from this player alike. Invoke looks up the name in a table per component
 * type, which Find builds by reflection and known keeps, then checks the sender with MayCall and
 * the arguments with Prepare. A refusal comes back as text, which NetworkObjects logs as a
 * warning. RoomEvents applies MayCall to its events too.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>Finds the remote methods of an object, and calls them only if the sender may do so and the arguments fit.</summary>
internal static class RemoteCalls
{
    private const BindingFlags OwnMethods =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, Method>> known = new();

    /// <summary>Returns why the call was refused, or null if it was made.</summary>
    public static string? Invoke(NetworkObject networkObject, string name, object?[] arguments, CallInfo info, bool byController)
    {
        foreach (var component in networkObject.SceneObject.Components)
        {
            // The first living component that has the name decides: if it refuses the sender or
            // the arguments, later components are not tried.
            if (!component.IsAlive() || !known.GetOrAdd(component.GetType(), Find).TryGetValue(name, out var method))
                continue;
            if (!MayCall(method.Senders, info.SentByHost, byController))
                return $"only {method.Senders} may call {name}";
            if (method.Prepare(arguments, info) is not { } prepared)
                return $"{name} does not take {Describe(arguments)}";
            networkObject.Engine.Log.Guard(component, () => method.Invoker.Invoke(component, prepared.AsSpan()));
            return null;
        }
        return $"there is no remote call {name}";
    }

    public static bool MayCall(SentBy senders, bool byHost, bool byController) => senders switch
    {
        SentBy.Host => byHost,
        SentBy.Owner => byController,
        SentBy.OwnerOrHost => byController || byHost,
        _ => true,
    };

    private static Dictionary<string, Method> Find(Type type)
    {
        var methods = new Dictionary<string, Method>();
        // Climbs from the concrete type and stops before Component, asking each class for its own
        // methods, so private ones of base classes are found too. TryAdd keeps the first entry, so
        // a derived method hides a base method of the same name, and only one of several overloads
        // can be called.
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (var method in at.GetMethods(OwnMethods))
                if (method.GetCustomAttribute<RemoteCallAttribute>() is { } mark)
                    methods.TryAdd(method.Name, new(mark.Senders, method.GetParameters(), MethodInvoker.Create(method)));
        return methods;
    }

    private static string Describe(object?[] arguments) =>
        $"({string.Join(", ", arguments.Select(argument => argument?.GetType().Name ?? "nothing"))})";

    private sealed record Method(SentBy Senders, ParameterInfo[] Parameters, MethodInvoker Invoker)
    {
        private readonly bool takesInfo = Parameters.Length > 0 && Parameters[^1].ParameterType == typeof(CallInfo);

        /// <summary>Which parameters may be null, according to their declaration.</summary>
        private readonly bool[] mayBeNull = Array.ConvertAll(
            Parameters, parameter => new NullabilityInfoContext().Create(parameter).WriteState != NullabilityState.NotNull);

        public object?[]? Prepare(object?[] arguments, CallInfo info)
        {
            // For the parameters (int, CallInfo) the sender must give 2 - 1 = 1 argument, as the
            // CallInfo is appended below.
            if (arguments.Length != Parameters.Length - (takesInfo ? 1 : 0))
                return null;
            // Nothing is converted: an int for a float parameter is refused.
            for (var i = 0; i < arguments.Length; i++)
                if (arguments[i] is { } argument ? !Parameters[i].ParameterType.IsInstanceOfType(argument) : !mayBeNull[i])
                    return null;
            return takesInfo ? [.. arguments, info] : arguments;
        }
    }
}
