namespace Drelan.Bindwell.Core;

/// <summary>A component that a context manages: known by its interfaces and classes, injected, and started in order.</summary>
public interface IBean;
