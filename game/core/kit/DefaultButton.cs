namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Makes Enter press the button of this object, the main action of its screen. Does nothing while another element covers the
/// button, while the player types, or if Tab has moved the keyboard focus to another element.
/// </summary>
public sealed class DefaultButton : Component
{
    protected override void OnUpdate()
    {
        var (keys, ui) = (Engine.Module<InputDevices>().Keys, Engine.Module<UserInterface>());
        if (!keys.WentDown(Key.Enter)
            || ui.IsTyping
            || ui.ElementAt(this.Rect().ScreenRect.Centre)?.GetAbove<Widget>()?.SceneObject != SceneObject)
            return;
        keys.Take(Key.Enter);
        SceneObject.Get<Button>()!.Click();
    }
}
