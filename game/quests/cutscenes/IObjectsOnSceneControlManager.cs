using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>Scenery that the story can hide and show again.</summary>
public enum SwitchObjectName
{
    None = 0,
    PrisonJailBar = 1,
    PrisonDoor = 2,
}

/// <summary>Hides scenery and shows it again. The game itself does not use this service.</summary>
public interface IObjectsOnSceneControlManager : IPostResolved
{
    /// <summary>Shows or hides a piece of scenery. Does nothing if the scene doesn't have it.</summary>
    void SetObjectOnSceneActive(SwitchObjectName objectName, bool val);
}
