namespace Drelan.Bindwell.Core;

/// <summary>Called with a prototype that is about to go back to its pool, and the bean it was registered with.</summary>
public delegate void ContextEvent(SceneObject poolingObject, IBean? bean);
