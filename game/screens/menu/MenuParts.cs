namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>The elements of the menu that aren't always shown.</summary>
public sealed class MenuParts
{
    public SceneObject CreateOnline { get; set; } = null!;

    /// <summary>
    /// Opens the panel for inviting friends. Hidden in a world that isn't open to them, as the panel would only ask whether to open it.
    /// </summary>
    public SceneObject Invite { get; set; } = null!;

    public SceneObject ChangeRoom { get; set; } = null!;

    public SceneObject CreateOffline { get; set; } = null!;

    /// <summary>The code with which friends can join. Shown only if others can reach the game.</summary>
    public SceneObject Code { get; set; } = null!;
}
