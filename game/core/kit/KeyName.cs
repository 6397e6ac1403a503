namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows a key on the label of the same object, by the name that it has on the player's keyboard.</summary>
public sealed class KeyName : Component
{
    /// <summary>Name of the key on a US keyboard, or several names with spaces in between.</summary>
    public string Key
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "";

    /// <summary>The player may have switched to another keyboard since, or the window was not open yet.</summary>
    protected override void OnEnabled()
    {
        Engine.Module<InputDevices>().LettersChanged += Show;
        Show();
    }

    protected override void OnDisabled() => Engine.Module<InputDevices>().LettersChanged -= Show;

    private void Show()
    {
        if (IsActive)
            SceneObject.Get<Label>()!.Text = Engine.Module<InputDevices>().Printed(Key);
    }
}
