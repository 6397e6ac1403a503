namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Hides the on-screen controls of a group from sight and from pointers on a computer with keyboard and mouse. Their objects
/// stay active, because the sources of keyboard and mouse live beside them.
/// </summary>
public sealed class DesktopControls : Component
{
    private bool isShown;

    /// <summary>Told once they are seen, for those who stand in their way.</summary>
    public Action? Shown { get; set; }

    /// <summary>Becomes true with the first finger on the screen.</summary>
    public bool IsShown
    {
        get => isShown;
        set
        {
            isShown = value;
            Show();
            if (value)
                Shown?.Invoke();
        }
    }

    protected override void OnCreated() => Show();

    protected override void OnUpdate()
    {
        if (!isShown && Engine.Module<InputDevices>().Touches is [{ Id: not Touch.Mouse }, ..])
            IsShown = true;
    }

    private void Show()
    {
        var group = SceneObject.Get<Group>() ?? SceneObject.Add<Group>();
        (group.Alpha, group.IsHit) = (isShown ? 1 : 0, isShown);
    }
}
