namespace Drelan.Kesh.Bench;

/// <summary>
/// Marks a public static method without arguments that measures something and returns its figures. The words of the command line
/// are compared with "Class.Method".
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class BenchmarkAttribute : Attribute;

/// <param name="Name">What was measured.</param>
/// <param name="Value">The median of all measured values.</param>
/// <param name="Unit">The unit, such as "ms" or "bytes".</param>
/// <param name="Target">The highest value that is acceptable, or null.</param>
internal readonly record struct Figure(string Name, double Value, string Unit, double? Target = null);
