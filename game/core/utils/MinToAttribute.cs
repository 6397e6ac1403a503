namespace Drelan.Kesh.Common;

/// <summary>Marks a field as the upper end of a range, for editing tools. The game does not use it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MinToAttribute(string? minName = null) : Attribute
{
    public MinToAttribute(float max, string? minName = null) : this(0, max, minName) { }

    public MinToAttribute(float min, float max, string? minName = null) : this(minName) => (Min, Max) = (min, max);

    /// <summary>Name of the field with the lower end of the range.</summary>
    public string MinName { get; } = minName ?? "$Min";

    public float Min { get; }

    /// <summary>The largest value allowed. Null means no limit.</summary>
    public float? Max { get; }
}
