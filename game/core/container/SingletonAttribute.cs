namespace Drelan.Bindwell.Core;

/// <summary>
/// On a component of a scene's root object: all beans of that root belong to the scene's context. Only the mark on the
/// exact class counts.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SingletonAttribute : Attribute;
