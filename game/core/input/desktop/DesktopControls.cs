namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Hides the on-screen controls of a group from sight and from pointers on a computer with keyboard and mouse. Their objects
/// stay active, because the sources of keyboard and mouse live beside them.
/// </summary>
public sealed class DesktopControls : Component
{
    private bool isShown;

    /// <summary>For displays that can be touched.</summary>
    public bool IsShown
    {
        get => isShown;
        set
        {
            isShown = value;
            Show();
        }
    }

    protected override void OnCreated() => Show();

    private void Show()
    {
        var group = SceneObject.Get<Group>() ?? SceneObject.Add<Group>();
        (group.Alpha, group.IsHit) = (isShown ? 1 : 0, isShown);
    }
}
