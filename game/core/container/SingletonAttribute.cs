namespace Drelan.Bindwell.Core;

/// <summary>
/// Put on a component of a root object, adds all beans of that root to the scene's context. Only an attribute on the exact class
/// counts.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SingletonAttribute : Attribute;
