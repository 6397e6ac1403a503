namespace Drelan.Engine;

public sealed class Button : Widget, IPointerClick
{
    /// <summary>Told at each click. Setting it to none removes all listeners.</summary>
    public Action? Clicked { get; set; }

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>Does what a click does.</summary>
    public void Click()
    {
        if (Interactable && IsActive)
            Clicked?.Invoke();
    }
}
