namespace Drelan.Kesh.Common;

/// <summary>Shows a field in tools as the upper end of a range that begins at another one. The game does not read it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MinToAttribute(string? minName = null) : Attribute
{
    public MinToAttribute(float max, string? minName = null) : this(0, max, minName) { }

    public MinToAttribute(float min, float max, string? minName = null) : this(minName) => (Min, Max) = (min, max);

    /// <summary>The field with the lower end.</summary>
    public string MinName { get; } = minName ?? "$Min";

    public float Min { get; }

    /// <summary>None means no limit.</summary>
    public float? Max { get; }
}
