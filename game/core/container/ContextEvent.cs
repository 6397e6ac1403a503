namespace Drelan.Bindwell.Core;

/// <summary>
/// Called with a prototype object that is about to return to its pool, and with the bean that the callback was registered for.
/// </summary>
public delegate void ContextEvent(SceneObject poolingObject, IBean? bean);
