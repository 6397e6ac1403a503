using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Example;

public interface ISectorManager : IBean
{
    bool IsInActiveSector(SceneObject? sceneObject);
}

/// <summary>
/// An example of a service. It has an interface, gets other services through injected fields, and lists those that its start hook
/// calls in <see cref="PostResolveDependencyAttribute"/>. This service fills a sector with enemies that leave one by one. The
/// game itself does not use it.
/// </summary>
[PostResolveDependency(typeof(IPoolManager))]
public sealed class SectorManager : Component, ISectorManager, IPostResolved
{
    private const float Staying = 0.99f;

    [Inject] private readonly IPoolManager poolManager = null!;

    private readonly List<SceneObject?> controlledObjects = [];

    public void PostResolved()
    {
        for (var i = 0; i < 10; i++)
            controlledObjects.Add(poolManager.GetFromPool($"Enemy {i}"));
    }

    public bool IsInActiveSector(SceneObject? sceneObject) => Random.Shared.NextSingle() < Staying;

    protected override void OnUpdate()
    {
        for (var i = controlledObjects.Count - 1; i >= 0; i--)
            if (!IsInActiveSector(controlledObjects[i]))
            {
                poolManager.ReturnToPool(controlledObjects[i]);
                controlledObjects.RemoveAt(i);
            }
    }
}
