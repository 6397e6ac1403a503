/// <summary>
/// The field holds content tags of the named categories of <see cref="Drelan.SelectiveStrings.SelectiveStringTagsContainer"/>:
/// one, or a list of them. The check of the content reads it; the game does not.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SelectiveStringAttribute(params string[] categories) : Attribute
{
    /// <summary>For a field that means something only while a field beside it holds a value.</summary>
    public SelectiveStringAttribute(string conditionalSourceField, object neededFieldValue, params string[] categories)
        : this(categories) =>
        (ConditionalSourceField, NeededFieldValue) = (conditionalSourceField, neededFieldValue);

    public IReadOnlyList<string> ValidTagsContainerName { get; } = categories;

    public string? ConditionalSourceField { get; }

    public object? NeededFieldValue { get; }
}
