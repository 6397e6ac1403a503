namespace Drelan.Bindwell.Core;

public interface IPostResolved : IBean
{
    /// <summary>
    /// Called once, when all beans of the context are injected and those that this bean depends on have started
    /// (<see cref="PostResolveDependencyAttribute"/>). May run before <see cref="Component.OnCreated"/>.
    /// </summary>
    void PostResolved();
}
