using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>Scenery that the story can take away and put back.</summary>
public enum SwitchObjectName
{
    None = 0,
    PrisonJailBar = 1,
    PrisonDoor = 2,
}

public interface IObjectsOnSceneControlManager : IPostResolved
{
    /// <summary>Nothing happens when the scene has no such thing.</summary>
    void SetObjectOnSceneActive(SwitchObjectName objectName, bool val);
}
