namespace Drelan.Bindwell.Core;

/// <summary>
/// The container sets this field: with the bean of its type, or with all of them when it is an array, <see cref="IList{T}"/>
/// or <see cref="ICollection{T}"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : Attribute;
