namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Enter presses the button beside it, which a screen is there for: unless something lies above it, the player writes, or Tab has
/// taken him to another one.
/// </summary>
public sealed class PressedByEnter : Component
{
    protected override void OnUpdate()
    {
        var (keys, ui) = (Engine.Module<InputDevices>().Keys, Engine.Module<UserInterface>());
        if (!keys.WentDown(Key.Enter) || ui.IsTyping || ui.ElementAt(this.Rect().ScreenRect.Centre)?.GetAbove<Widget>()?.SceneObject != SceneObject)
            return;
        keys.Take(Key.Enter);
        SceneObject.Get<Button>()!.Click();
    }
}
