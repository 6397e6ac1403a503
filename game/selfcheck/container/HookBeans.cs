using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Integration.Hooks;

public interface IHookProcessor : IBean
{
    void PreReturned();

    void PostResolved();
}

public interface IHooksBean;

public interface IHooksProto;

/// <summary>Passes its hooks on to whoever checks them.</summary>
[PostResolveDependency(typeof(IHookProcessor))]
public class HooksBean : Component, IHooksBean, IPostResolved, IPreReturned
{
    [Inject] private readonly IHookProcessor processor = null!;

    public void PostResolved() => processor.PostResolved();

    public void PreReturned() => processor.PreReturned();
}

public sealed class HooksProto : HooksBean, IHooksProto;
