namespace Drelan.Kesh.Common.Kit;

/// <summary>Highlights a slot while the pointer is over it, and reports clicks.</summary>
public sealed class SlotWidget : Widget, IPointerClick
{
    public SlotWidget() => PressedOffset = 0;

    public Action? Clicked { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if (Interactable)
            Clicked?.Invoke();
    }
}
