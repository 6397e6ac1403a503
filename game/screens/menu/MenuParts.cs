namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>The buttons of the menu that are not always there.</summary>
public sealed class MenuParts
{
    public SceneObject CreateOnline { get; set; } = null!;

    /// <summary>For a world that is open: alone, it would only ask whether to open it.</summary>
    public SceneObject Invite { get; set; } = null!;

    public SceneObject ChangeRoom { get; set; } = null!;

    public SceneObject CreateOffline { get; set; } = null!;

    /// <summary>The code by which friends join, for a game that others can reach.</summary>
    public SceneObject Code { get; set; } = null!;
}
