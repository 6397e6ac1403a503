using System.Reflection;

namespace Drelan.Engine;

internal static class MarkedMethods
{
    /// <summary>The static methods that carry the mark, as delegates with the name their mark gives.</summary>
    public static IEnumerable<(string Name, TDelegate Method)> Find<TMark, TDelegate>(Assembly assembly, Func<TMark, string> name)
        where TMark : Attribute
        where TDelegate : Delegate =>
        from type in assembly.GetTypes()
        where type is { IsAbstract: true, IsSealed: true }
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from mark in method.GetCustomAttributes<TMark>()
        select (name(mark), method.CreateDelegate<TDelegate>());

    /// <summary>The values of the static properties that carry the mark.</summary>
    public static IEnumerable<T> FindProperties<TMark, T>(Assembly assembly) where TMark : Attribute =>
        from type in assembly.GetTypes()
        where type is { IsAbstract: true, IsSealed: true }
        from property in type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        where property.GetCustomAttribute<TMark>() is not null
        select (T)property.GetValue(null)!;
}
