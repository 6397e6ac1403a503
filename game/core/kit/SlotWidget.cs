namespace Drelan.Kesh.Common.Kit;

/// <summary>Lets a slot light up under the pointer; what a press means is up to others.</summary>
public sealed class SlotWidget : Widget, IPointerClick
{
    public SlotWidget() => Sinks = 0;

    public Action? Clicked { get; set; }

    public void OnPointerClick(Pointer pointer)
    {
        if (Interactable)
            Clicked?.Invoke();
    }
}
