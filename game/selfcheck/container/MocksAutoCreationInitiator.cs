using Drelan.Bindwell.Core;
using Drelan.Bindwell.Example;

namespace Drelan.Bindwell.Test.Integration.MocksAutoCreationTest;

public interface IMockCalculator : IBean
{
    T Add<T>(T first, T second);
}

public interface ITestMocksCreationInitiator : IPostResolved
{
    IMockCalculator Calculator { get; }

    void CreateObject(string name);

    void UndoAll();
}

/// <summary>Uses services that no bean provides, so that substitutes have to be created.</summary>
[PostResolveDependency]
public sealed class MocksAutoCreationInitiator : Component, ITestMocksCreationInitiator
{
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IMockCalculator calculator = null!;

    private List<SceneObject> createdObjects = null!;

    public IMockCalculator Calculator => calculator;

    public void PostResolved() => createdObjects = [];

    public void CreateObject(string name)
    {
        var created = poolManager.GetFromPool(name);
        if (!createdObjects.Contains(created))
            createdObjects.Add(created);
    }

    public void UndoAll()
    {
        createdObjects.ForEach(poolManager.ReturnToPool);
        createdObjects.Clear();
    }
}
