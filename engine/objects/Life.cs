using System.Diagnostics.CodeAnalysis;

namespace Drelan.Engine;

public static class Life
{
    /// <summary>
    /// Whether the thing is there and not destroyed, whatever type the reference has. A destroyed object is gone at once,
    /// even while its callbacks still wait for the end of the frame.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? thing) => thing switch
    {
        null => false,
        Component component => !component.IsGone,
        SceneObject sceneObject => !sceneObject.IsGone,
        _ => true,
    };
}
