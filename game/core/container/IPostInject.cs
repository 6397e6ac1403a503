namespace Drelan.Bindwell.Core;

public interface IPostInject : ISubBean
{
    /// <summary>Called right after <see cref="BindwellContext.InjectDependenciesTo{T}(T)"/> has set the fields.</summary>
    void PostInject();
}
