using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Integration.Hooks;

public interface IHookProcessor : IBean
{
    void PreReturned();

    void PostResolved();
}

public interface IHooksBean;

public interface IHooksProto;

/// <summary>Forwards its hooks to a processor, with which tests observe them.</summary>
[PostResolveDependency(typeof(IHookProcessor))]
public class HooksBean : Component, IHooksBean, IPostResolved, IPreReturned
{
    [Inject] private readonly IHookProcessor processor = null!;

    public void PostResolved() => processor.PostResolved();

    public void PreReturned() => processor.PreReturned();
}

public sealed class HooksProto : HooksBean, IHooksProto;
