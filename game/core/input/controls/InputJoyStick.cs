using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>An on-screen joystick for two channels. Its thumb stays within a circle, and its base fades in when it is touched.</summary>
public sealed class InputJoyStick : InputCaller, IPostResolved, IPointerDown, IPointerUp, IPotentialDrag, IDrag, IEndDrag
{
    private RectTransform? thumb;
    private Vector3 startPosition;

    public Image Base { get; set; } = null!;

    public Image Thumb { get; set; } = null!;

    public InputType Horizontal { get; set; } = InputType.HorizontalMove;

    public InputType Verticle { get; set; } = InputType.VerticalMove;

    public bool InvertX { get; set; }

    public bool InvertY { get; set; }

    /// <summary>Radius of the circle that the thumb can move in, in canvas units.</summary>
    public float MovementRange { get; set; } = 100;

    public bool RotateJoyStick { get; set; }

    public void PostResolved()
    {
        thumb = Thumb.RectTransform;
        startPosition = thumb.LocalPosition;
        Base.Enabled = false;
    }

    public void SetStatus(bool status)
    {
        SceneObject.SetActive(status);
        Release();
    }

    /// <summary>Whether the joystick's own object is switched on, even if one of its parents is not.</summary>
    public new bool IsActive() => SceneObject.ActiveSelf;

    public override void ResetToDefaultState()
    {
        if (thumb is null)
            return;
        thumb.LocalPosition = startPosition;
        RaiseInput(Horizontal, 0f);
        RaiseInput(Verticle, 0f);
    }

    public void OnPotentialDrag(Pointer pointer) => pointer.DragThreshold = 0;

    public void OnPointerDown(Pointer pointer)
    {
        Follow(pointer);
        FadeIn();
    }

    public void OnDrag(Pointer pointer)
    {
        Follow(pointer);
        if (Base.Color != Color.White)
            FadeIn();
    }

    public void OnPointerUp(Pointer pointer) => Release();

    public void OnEndDrag(Pointer pointer) => Release();

    protected override void OnDisabled() => ResetToDefaultState();

    private void Follow(Pointer pointer)
    {
        if (thumb is null)
            return;
        thumb.Position = new(pointer.Position, 0);
        thumb.LocalPosition = Maths.Shorten(thumb.LocalPosition, MovementRange);
        var value = thumb.LocalPosition / MovementRange;
        RaiseInput(Horizontal, InvertX ? -value.X : value.X);
        RaiseInput(Verticle, InvertY ? -value.Y : value.Y);
        if (RotateJoyStick)
            Base.RectTransform.Rotation = Maths.Euler(0, 0, AngleTo(thumb.Position - Base.RectTransform.Position));
    }

    private static float AngleTo(Vector3 direction) => MathF.Atan2(direction.Y, direction.X) * Maths.ToDegrees - 90;

    private void FadeIn()
    {
        Base.Enabled = true;
        Base.Color = Color.Lerp(Base.Color, Color.White, 0.5f);
    }

    private void Release()
    {
        ResetToDefaultState();
        Base.Enabled = false;
        Base.Color = Color.Clear;
    }
}
