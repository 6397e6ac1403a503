namespace Drelan.Bindwell.Core;

public interface IPostResolved : IBean
{
    /// <summary>
    /// Once, when all beans of the context are injected, and after the hooks of the beans it depends on
    /// (<see cref="PostResolveDependencyAttribute"/>). It may run before <see cref="Component.OnCreated"/>.
    /// </summary>
    void PostResolved();
}
