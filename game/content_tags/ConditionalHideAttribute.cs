/// <summary>
/// Marks a field that is used only while another field of the same object has a certain value. For editing tools: the game does not
/// read it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ConditionalHideAttribute(string conditionalSourceField, bool hideInInspector, object neededFieldValue) : Attribute
{
    public ConditionalHideAttribute(string conditionalSourceField, object neededFieldValue)
        : this(conditionalSourceField, false, neededFieldValue) { }

    public string ConditionalSourceField { get; } = conditionalSourceField;

    public bool HideInInspector { get; } = hideInInspector;

    public object NeededFieldValue { get; } = neededFieldValue;
}
