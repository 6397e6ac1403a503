namespace Drelan.Bindwell.Core;

public interface IPostInject : ISubBean
{
    /// <summary>Right after the fields were set by <see cref="BindwellContext.InjectDependenciesTo{T}(T)"/>.</summary>
    void PostInject();
}
