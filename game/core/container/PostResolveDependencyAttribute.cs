namespace Drelan.Bindwell.Core;

/// <summary>
/// Lists the types of the beans whose <see cref="IPostResolved.PostResolved"/> runs before that of this class. Without this
/// attribute, a bean waits for all beans that are injected into it; with an empty list, for none.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PostResolveDependencyAttribute(params Type[] dependencies) : Attribute
{
    public IReadOnlyList<Type> Dependencies { get; } = dependencies;
}
