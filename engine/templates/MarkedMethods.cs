using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Engine;

/// <summary>Finds authored content by its marks. An assembly is searched once for each mark, however many games run.</summary>
internal static class MarkedMethods
{
    private static readonly ConcurrentDictionary<(Assembly Assembly, Type Mark), object> found = [];

    /// <summary>The static methods that carry the mark, as delegates with the name their mark gives.</summary>
    public static IReadOnlyList<(string Name, TDelegate Method)> Find<TMark, TDelegate>(Assembly assembly, Func<TMark, string> name)
        where TMark : Attribute
        where TDelegate : Delegate =>
        Once<TMark, (string, TDelegate)>(assembly, type =>
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where method.IsDefined(typeof(TMark), inherit: false)
            from mark in method.GetCustomAttributes<TMark>()
            select (name(mark), method.CreateDelegate<TDelegate>()));

    /// <summary>The values of the static properties that carry the mark.</summary>
    public static IEnumerable<T> FindProperties<TMark, T>(Assembly assembly) where TMark : Attribute =>
        Once<TMark, Func<T>>(assembly, type =>
            from property in type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where property.IsDefined(typeof(TMark), inherit: false)
            select property.GetMethod!.CreateDelegate<Func<T>>()).Select(value => value());

    private static T[] Once<TMark, T>(Assembly assembly, Func<Type, IEnumerable<T>> search) =>
        (T[])found.GetOrAdd((assembly, typeof(TMark)), _ => assembly.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true }).SelectMany(search).ToArray());
}
