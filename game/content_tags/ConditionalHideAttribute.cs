/// <summary>The field means something only while a field beside it holds a value. The game does not read it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ConditionalHideAttribute(string conditionalSourceField, bool hideInInspector, object neededFieldValue) : Attribute
{
    public ConditionalHideAttribute(string conditionalSourceField, object neededFieldValue)
        : this(conditionalSourceField, false, neededFieldValue) { }

    public string ConditionalSourceField { get; } = conditionalSourceField;

    public bool HideInInspector { get; } = hideInInspector;

    public object NeededFieldValue { get; } = neededFieldValue;
}
