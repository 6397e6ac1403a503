/// <summary>
/// Marks a field with a content tag or a list of tags. The arguments are the allowed categories of
/// <see cref="Drelan.SelectiveStrings.SelectiveStringTagsContainer"/>. Only the check of the content reads this, not the game.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SelectiveStringAttribute(params string[] categories) : Attribute
{
    /// <summary>Marks a field that is used only while another field of the same object has a certain value.</summary>
    public SelectiveStringAttribute(string conditionalSourceField, object neededFieldValue, params string[] categories)
        : this(categories) =>
        (ConditionalSourceField, NeededFieldValue) = (conditionalSourceField, neededFieldValue);

    public IReadOnlyList<string> ValidTagsContainerName { get; } = categories;

    public string? ConditionalSourceField { get; }

    public object? NeededFieldValue { get; }
}
