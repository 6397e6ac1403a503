namespace Drelan.Engine;

/// <summary>Marks a static property that lists templates made from a table: <c>static IEnumerable&lt;Template&gt; Name</c>.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class TemplateFamilyAttribute : Attribute;
