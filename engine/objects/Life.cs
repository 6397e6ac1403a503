using System.Diagnostics.CodeAnalysis;

namespace Drelan.Engine;

public static class Life
{
    /// <summary>
    /// Whether the reference is neither null nor a destroyed object or component, whatever its declared type. A destroyed object counts as
    /// dead at once, even if its hooks only run at the end of the frame.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? thing) => thing switch
    {
        null => false,
        Component component => !component.IsGone,
        SceneObject sceneObject => !sceneObject.IsGone,
        _ => true,
    };
}
