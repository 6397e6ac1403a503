namespace Drelan.Kesh.Bench;

/// <summary>
/// Marks a public static method without arguments that measures something and returns its figures. The filter of the
/// command line looks at "Class.Method".
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class BenchmarkAttribute : Attribute;

/// <param name="Name">What was measured.</param>
/// <param name="Value">The median.</param>
/// <param name="Unit">Such as "ms" or "bytes".</param>
/// <param name="Target">The most it may be.</param>
internal readonly record struct Figure(string Name, double Value, string Unit, double? Target = null);
