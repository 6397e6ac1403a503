using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>Shows and hides scenery by its name.</summary>
[Singleton]
public sealed class ObjectsOnSceneControlManager : Component, IObjectsOnSceneControlManager
{
    public SceneModelHelper? SceneModelHelper { get; set; }

    public void PostResolved() { }

    public void SetObjectOnSceneActive(SwitchObjectName objectName, bool val) => SceneModelHelper?.SetObjectActive(objectName, val);
}

public readonly record struct SimpleSceneDecoration(SwitchObjectName switchObjectName, SceneObject ObjectToDisable);

/// <summary>Maps the names of scenery to objects in the scene.</summary>
public sealed class SceneModelHelper : Component
{
    public IReadOnlyList<SimpleSceneDecoration> SimpleSceneDecorations { get; set; } = [];

    public void SetObjectActive(SwitchObjectName name, bool value)
    {
        foreach (var decoration in SimpleSceneDecorations)
            if (decoration.switchObjectName == name)
            {
                decoration.ObjectToDisable.SetActive(value);
                return;
            }
    }
}
