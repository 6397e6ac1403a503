using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Dependency.DependencyInterface;

/// <summary>An interface that is not derived from <see cref="IBean"/>. Beans can wait for it nevertheless.</summary>
public interface IBeanB;

/// <inheritdoc cref="IBeanB"/>
public interface IBeanC;

[PostResolveDependency(typeof(IBeanB))]
public sealed class BeanA : Component, IPostResolved
{
    public bool Postresolved { get; private set; }

    public void PostResolved() => Postresolved = true;
}

[PostResolveDependency(typeof(IBeanC))]
public sealed class BeanB : Component, IBeanB, IPostResolved
{
    public void PostResolved() { }
}

public sealed class BeanC : Component, IBeanC, IPostResolved
{
    public void PostResolved() { }
}
