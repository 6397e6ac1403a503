using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Dependency.GlobalBeanIgnore;

/// <summary>
/// <see cref="GlobalBean"/> belongs to the application and <see cref="SceneBean"/> to a scene. They depend on each other, but
/// neither waits.
/// </summary>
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
