namespace Drelan.Engine;

public sealed class Button : Widget, IPointerClick
{
    /// <summary>Called at each click. Setting it to null removes all listeners.</summary>
    public Action? Clicked { get; set; }

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>Acts like a click by the player, which is heard. Has no other effect if the button can't be used.</summary>
    public void Click()
    {
        if (!IsActive)
            return;
        Interface.OnClick(this);
        if (Interactable)
            Clicked?.Invoke();
    }
}
