namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>The attack button. The finger that holds it can turn the camera at the same time.</summary>
public sealed class InputShootButton : InputButton
{
    public InputShootButton()
    {
        Type = InputType.Attack;
        RaiseOnUp = true;
    }

    public InputTouchPad? TouchPad { get; set; }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        TouchPad?.OnDrag(pointer);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        TouchPad?.OnEndDrag(pointer);
    }
}
