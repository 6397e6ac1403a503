using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Dependency.GlobalBeanIgnore;

/// <summary>A bean of the application and one of a scene that name each other: neither waits.</summary>
[PostResolveDependency(typeof(SceneBean))]
public sealed class GlobalBean : Component, IPostResolved
{
    public void PostResolved() { }
}

/// <inheritdoc cref="GlobalBean"/>
[PostResolveDependency(typeof(GlobalBean))]
public sealed class SceneBean : Component, IPostResolved
{
    public bool Postresolved { get; private set; }

    public void PostResolved() => Postresolved = true;
}
