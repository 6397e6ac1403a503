using System.Numerics;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>Base of the areas that a finger drags on. Their values are the movement of one finger in each frame.</summary>
public abstract class DragPad : InputCaller, IPointerDown, IPointerUp, IPotentialDrag, IDrag, IEndDrag
{
    private Pointer? pointerData;
    private Vector2 lastPosition;

    public InputType HorizontalType { get; set; } = InputType.Horizontal;

    /// <summary>The channel that is 1 while the pad is pressed. By default there is none.</summary>
    public InputType DownAndUpInputType { get; set; } = InputType.None;

    public bool ActiveInStandalone { get; set; }

    /// <summary>Follows each movement. A press on a button that lies on the pad stays a click unless the pointer moves far.</summary>
    public void OnPotentialDrag(Pointer pointer)
    {
        if (pointer.Pressed == SceneObject)
            pointer.DragThreshold = 0;
    }

    public void OnPointerDown(Pointer pointer) => RaisePress(1);

    public void OnPointerUp(Pointer pointer) => RaisePress(0);

    public void OnDrag(Pointer pointer)
    {
        if (pointerData is not null)
            return;
        pointerData = pointer;
        // A drag starts with its first movement already done: include it, so that the dragged thing stays under the finger. If a
        // button hands over its pointer, there has been no movement yet.
        lastPosition = pointer.IsDragging ? pointer.Position - pointer.Delta : pointer.Position;
    }

    public void OnEndDrag(Pointer pointer)
    {
        if (pointerData == pointer)
            ResetToDefaultState();
    }

    public override void ResetToDefaultState()
    {
        pointerData = null;
        RaiseInput(HorizontalType, 0f);
        RaiseInput(VerticalChannel, 0f);
    }

    protected abstract InputType VerticalChannel { get; }

    /// <summary>Converts a movement in screen pixels to the values of both channels.</summary>
    protected abstract Vector2 ValueOf(Vector2 movement);

    protected override bool DisableInStandaloneInputs() => !ActiveInStandalone;

    protected override void OnUpdate()
    {
        if (pointerData is null)
            return;
        var value = ValueOf(pointerData.Position - lastPosition);
        lastPosition = pointerData.Position;
        RaiseInput(HorizontalType, value.X);
        RaiseInput(VerticalChannel, value.Y);
    }

    protected override void OnDisabled() => ResetToDefaultState();

    private void RaisePress(float value)
    {
        if (DownAndUpInputType != InputType.None)
            RaiseInput(DownAndUpInputType, value);
    }
}
