namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>A button that sets its channel while it is pressed.</summary>
public class InputButton : InputCaller, IPointerDown, IPointerUp
{
    private Pointer? pointerEventData;

    public InputType Type { get; set; } = InputType.Jump;

    /// <summary>Whether to reset the channel on release. If not, the channel stays pressed until other code resets it.</summary>
    public bool RaiseOnUp { get; set; }

    public virtual void OnPointerDown(Pointer pointer)
    {
        pointerEventData = pointer;
        RaiseValue(true);
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        if (RaiseOnUp)
            RaiseValue(false);
        pointerEventData = null;
    }

    public override void ResetToDefaultState()
    {
        if (pointerEventData is not null)
            OnPointerUp(pointerEventData);
    }

    protected override bool DisableInStandaloneInputs() => false;

    protected override void OnDisabled() => ResetToDefaultState();

    private void RaiseValue(bool isPressed)
    {
        if (Sensitivity != 0)
            RaiseInput(Type, isPressed ? 1f : 0f);
        else
            RaiseInput(Type, isPressed);
    }
}
