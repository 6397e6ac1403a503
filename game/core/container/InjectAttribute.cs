namespace Drelan.Bindwell.Core;

/// <summary>
/// Marks a field that the container sets: to the bean of its type, or to all such beans if the field is an array, an
/// <see cref="IList{T}"/> or an <see cref="ICollection{T}"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : Attribute;
