namespace Drelan.Engine;

public enum WidgetState
{
    Normal,
    Hover,
    Pressed,
    Disabled,
}

/// <summary>
/// An element that reacts to the player. Everything below it is painted according to its state: a little lower while pressed, faded while
/// disabled. Sprites can read the state from <see cref="Painter.State"/>.
/// </summary>
public abstract class Widget : Component, IPointerDown, IPointerUp, IPointerOver
{
    private bool interactable = true;
    private bool isOver;
    private bool isPressed;

    /// <summary>Whether the player can use the widget. If false, it looks disabled and does nothing.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            ShowState();
        }
    }

    /// <summary>
    /// Whether the widget stands for what the player has chosen in a list. A click would change nothing, so Enter is left to the screen,
    /// which does something with the choice.
    /// </summary>
    public bool IsChosen { get; set; }

    public WidgetState State { get; private set; }

    /// <summary>How far the widget moves down while it is pressed, in canvas units.</summary>
    public float PressedOffset { get; set; } = 3;

    /// <summary>Opacity of the widget while it is not <see cref="Interactable"/>, 0 to 1.</summary>
    public float DisabledAlpha { get; set; } = 0.45f;

    public RectTransform RectTransform => (RectTransform)Transform;

    protected UserInterface Interface => RectTransform.Interface;

    public virtual void OnPointerDown(Pointer pointer)
    {
        isPressed = true;
        ShowState();
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        isPressed = false;
        ShowState();
    }

    public void OnPointerEnter(Pointer pointer)
    {
        isOver = true;
        ShowState();
    }

    public void OnPointerExit(Pointer pointer)
    {
        isOver = false;
        ShowState();
    }

    protected override void OnDisabled()
    {
        isOver = isPressed = false;
        ShowState();
    }

    private void ShowState()
    {
        var now = !interactable ? WidgetState.Disabled
            : isPressed ? WidgetState.Pressed
            : isOver ? WidgetState.Hover
            : WidgetState.Normal;
        if (State == now)
            return;
        State = now;
        Interface.Redraw();
    }
}
