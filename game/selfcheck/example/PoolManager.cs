using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Example;

public interface IPoolManager : IBean
{
    SceneObject GetFromPool(string name);

    void ReturnToPool(SceneObject? pooled);
}

/// <summary>The simplest possible pool: it creates and destroys objects instead of reusing them.</summary>
public sealed class PoolManager : Component, IPoolManager
{
    public SceneObject GetFromPool(string name) => Engine.Scenes.Active.Add(new SceneObject(name));

    public void ReturnToPool(SceneObject? pooled) => pooled?.Destroy();
}
