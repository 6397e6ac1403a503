using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>Finds content that is marked with attributes. Searches each assembly only once for each attribute.</summary>
internal static class AttributeScanner
{
    private static readonly ConcurrentDictionary<(Assembly Assembly, Type Mark), object> found = [];

    /// <summary>Returns the static methods with this attribute, as delegates, each with the name that its attribute gives.</summary>
    public static IReadOnlyList<(string Name, TDelegate Method)> Find<TMark, TDelegate>(Assembly assembly, Func<TMark, string> name)
        where TMark : Attribute
        where TDelegate : Delegate =>
        Once<TMark, (string, TDelegate)>(assembly, type =>
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where method.IsDefined(typeof(TMark), inherit: false)
            from mark in method.GetCustomAttributes<TMark>()
            select (name(mark), method.CreateDelegate<TDelegate>()));

    /// <summary>Returns the values of the static properties with this attribute.</summary>
    public static IEnumerable<T> FindProperties<TMark, T>(Assembly assembly) where TMark : Attribute =>
        Once<TMark, Func<T>>(assembly, type =>
            from property in type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where property.IsDefined(typeof(TMark), inherit: false)
            select property.GetMethod!.CreateDelegate<Func<T>>()).Select(value => value());

    private static T[] Once<TMark, T>(Assembly assembly, Func<Type, IEnumerable<T>> search) =>
        (T[])found.GetOrAdd((assembly, typeof(TMark)), _ =>
            assembly.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true }).SelectMany(search).ToArray());
}
