namespace Drelan.Engine;

public sealed class Button : Widget, IPointerClick
{
    private readonly ClickTimer sinceChange = new();

    /// <summary>Called at each click. Setting it to null removes all listeners.</summary>
    public Action? Clicked { get; set; }

    public void OnPointerClick(Pointer pointer) => Click();

    /// <summary>
    /// Has to be called when a click now does something else than before, such as pay another price. The second click of a double click
    /// then has no effect: players can't have meant what they had not seen yet.
    /// </summary>
    public void NoteChange() => sinceChange.Restart();

    /// <summary>Acts like a click by the player, which is heard. Has no other effect if the button can't be used.</summary>
    public void Click()
    {
        if (!IsActive)
            return;
        Interface.OnClick(this);
        if (Interactable && !sinceChange.IsDoubleClick)
            Clicked?.Invoke();
    }
}
