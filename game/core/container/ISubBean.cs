namespace Drelan.Bindwell.Core;

/// <summary>
/// Something that is no bean, but whose <see cref="InjectAttribute"/> fields can be set with
/// <see cref="BindwellContext.InjectDependenciesTo{T}(T)"/>.
/// </summary>
public interface ISubBean;
