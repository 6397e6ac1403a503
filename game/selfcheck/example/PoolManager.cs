using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Example;

public interface IPoolManager : IBean
{
    SceneObject GetFromPool(string name);

    void ReturnToPool(SceneObject? pooled);
}

/// <summary>
/// The pool of the example <see cref="SectorManager"/>, which creates and destroys objects instead of reusing them. The game's own pool is
/// in game/core/pool.
/// </summary>
public sealed class PoolManager : Component, IPoolManager
{
    public SceneObject GetFromPool(string name) => Engine.Scenes.Active.Add(new SceneObject(name));

    public void ReturnToPool(SceneObject? pooled) => pooled?.Destroy();
}
