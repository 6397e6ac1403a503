using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Example;

public interface ISectorManager : IBean
{
    bool IsInActiveSector(SceneObject? sceneObject);
}

/// <summary>
/// How services are written: behind an interface, with what it needs in injected fields, and wired up in its start hook, which
/// names whom it calls there. This one fills a sector with enemies that leave one by one.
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
