using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>The hooks that a component class overrides. <see cref="HookTable"/> finds the methods by these names, after "On".</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Created = 1,
    Enabled = 2,
    Start = 4,
    Update = 8,
    LateUpdate = 16,
    PhysicsStep = 32,
    Disabled = 64,
    Destroyed = 128,

    TriggerEntered = 512,
    TriggerStayed = 1024,
    TriggerLeft = 2048,
    CollisionEntered = 4096,
    CollisionLeft = 8192,

    /// <summary>No hook: the class is marked with <see cref="StartsSceneAttribute"/>.</summary>
    StartsScene = 256,
}

/// <summary>Finds out once per class which hooks it overrides, so that no empty one is ever called.</summary>
internal static class HookTable
{
    private static readonly ConcurrentDictionary<Type, Hooks> known = new();

    public static Hooks Of(Type type) => known.GetOrAdd(type, Find);

    private static Hooks Find(Type type)
    {
        var hooks = type.IsDefined(typeof(StartsSceneAttribute), inherit: true) ? Hooks.StartsScene : Hooks.None;
        foreach (var hook in Enum.GetValues<Hooks>())
            if (hook is not (Hooks.None or Hooks.StartsScene) && Overrides(type, $"On{hook}"))
                hooks |= hook;
        return hooks;
    }

    private static bool Overrides(Type type, string name) =>
        type.GetMember(name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)
            .Any(method => ((MethodInfo)method).GetBaseDefinition() is { DeclaringType: var first } && first == typeof(Component)
                && method.DeclaringType != typeof(Component));
}
