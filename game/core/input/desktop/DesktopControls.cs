namespace Drelan.Kesh.Common.Input.Desktop;

/// <summary>
/// Hides a group of on-screen controls and makes them ignore pointers, as a computer has a keyboard and a mouse. Their objects stay
/// active, because the keyboard and mouse inputs are on the same group.
/// </summary>
public sealed class DesktopControls : Component
{
    private bool isShown;

    /// <summary>Called when the on-screen controls appear, so that elements in the same place can make room.</summary>
    public Action? Shown { get; set; }

    /// <summary>Whether the on-screen controls are visible. Becomes true when the player first touches the screen.</summary>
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
        if (!isShown && Engine.Module<InputDevices>().UsesFingers)
            IsShown = true;
    }

    private void Show()
    {
        var group = SceneObject.Get<Group>() ?? SceneObject.Add<Group>();
        (group.Alpha, group.IsHit) = (isShown ? 1 : 0, isShown);
    }
}
