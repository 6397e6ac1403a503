using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Dependency.InjectLoop;

public sealed class InjectLoopBean1 : Component, IPostResolved
{
    [Inject] public readonly InjectLoopBean2 Bean2 = null!;

    public void PostResolved() { }
}

public sealed class InjectLoopBean2 : Component, IPostResolved
{
    [Inject] public readonly InjectLoopBean3 Bean3 = null!;

    public void PostResolved() { }
}

public sealed class InjectLoopBean3 : Component, IPostResolved
{
    [Inject] public readonly InjectLoopBean1 Bean1 = null!;

    public void PostResolved() { }
}
