namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>The buttons of the menu that are not always there.</summary>
public sealed class MenuParts
{
    public SceneObject Pets { get; set; } = null!;

    public SceneObject Customization { get; set; } = null!;

    public SceneObject Shop { get; set; } = null!;

    public SceneObject Invite { get; set; } = null!;

    /// <summary>Leads to the journal.</summary>
    public SceneObject Phone { get; set; } = null!;

    public SceneObject CreateOnline { get; set; } = null!;

    public SceneObject ChangeRoom { get; set; } = null!;

    public SceneObject CreateOffline { get; set; } = null!;

    /// <summary>The code by which friends join, for a game that others can reach.</summary>
    public SceneObject Code { get; set; } = null!;
}
