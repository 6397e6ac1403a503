namespace Drelan.Bindwell.Core;

/// <summary>Marks a component that a context manages: found by its interfaces and classes, injected, and started in order.</summary>
public interface IBean;
