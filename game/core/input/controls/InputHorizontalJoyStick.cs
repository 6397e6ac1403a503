using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>An on-screen joystick that moves to the left and right only.</summary>
public sealed class InputHorizontalJoyStick : InputCaller, IPostResolved, IPointerDown, IPointerUp, IPotentialDrag, IDrag, IEndDrag
{
    private RectTransform? thumb;
    private Vector3 startPosition;

    public Image Base { get; set; } = null!;

    public Image Thumb { get; set; } = null!;

    public InputType Horizontal { get; set; } = InputType.Horizontal;

    public bool InvertX { get; set; }

    /// <summary>How far the thumb can move to each side, in canvas units.</summary>
    public float MovementRange { get; set; } = 100;

    public void PostResolved()
    {
        thumb = Thumb.RectTransform;
        startPosition = thumb.LocalPosition;
    }

    public override void ResetToDefaultState()
    {
        if (thumb is null)
            return;
        thumb.LocalPosition = startPosition;
        RaiseInput(Horizontal, 0f);
    }

    public void OnPotentialDrag(Pointer pointer) => pointer.DragThreshold = 0;

    public void OnPointerDown(Pointer pointer) => Follow(pointer);

    public void OnDrag(Pointer pointer) => Follow(pointer);

    public void OnPointerUp(Pointer pointer) => ResetToDefaultState();

    public void OnEndDrag(Pointer pointer) => ResetToDefaultState();

    protected override void OnDisabled() => ResetToDefaultState();

    private void Follow(Pointer pointer)
    {
        if (thumb is null)
            return;
        var x = Base.RectTransform.ToLocal(new(pointer.Position, 0)).X;
        x = Math.Clamp(x, -MovementRange, MovementRange);
        thumb.LocalPosition = new(x, 0, 0);
        RaiseInput(Horizontal, x / MovementRange * (InvertX ? -1 : 1));
    }
}
