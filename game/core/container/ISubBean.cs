namespace Drelan.Bindwell.Core;

/// <summary>
/// Marks a class that is not a bean, but whose <see cref="InjectAttribute"/> fields
/// <see cref="BindwellContext.InjectDependenciesTo{T}(T)"/> can set.
/// </summary>
public interface ISubBean;
