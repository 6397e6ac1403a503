namespace Drelan.Bindwell.Core;

/// <summary>The callbacks that wait for prototypes to go back to their pools.</summary>
public sealed class ContextEventProcessor
{
    public delegate void ContextEvent(SceneObject poolingObject, IBean? bean);
}
