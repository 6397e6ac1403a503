namespace Drelan.Bindwell.Core;

/// <summary>
/// The beans whose <see cref="IPostResolved.PostResolved"/> runs before that of this class. Without the mark a bean waits
/// for all beans it has injected; with an empty list, for none.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PostResolveDependencyAttribute(params Type[] dependencies) : Attribute
{
    public IReadOnlyList<Type> Dependencies { get; } = dependencies;
}
