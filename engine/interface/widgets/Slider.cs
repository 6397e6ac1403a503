namespace Drelan.Engine;

/// <summary>Lets the player choose a value between two limits by clicking or dragging.</summary>
public sealed class Slider : Widget, IDrag, IPotentialDrag
{
    private float value;
    private float min;
    private float max = 1;
    private float valueBefore;

    /// <summary>Called when the value has changed, also by code.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>Called when the player has finished a change: when the pointer is released, or after each step by key.</summary>
    public Action<float>? Settled { get; set; }

    /// <summary>The bar that reaches from the start to the value.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>The handle at the value.</summary>
    public RectTransform? Handle { get; set; }

    public bool WholeNumbers { get; set; }

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Value = this.value;
            ShowValue();
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Value = this.value;
            ShowValue();
        }
    }

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, min, Math.Max(min, max));
            if (this.value == value)
                return;
            this.value = value;
            ShowValue();
            Changed?.Invoke(value);
        }
    }

    private float Share => Maths.Between(min, max, value);

    /// <summary>Changes the value like a short drag. Used by the keyboard.</summary>
    /// <param name="share">A share of the slider's length, negative to the left. Sliders with whole numbers always move by 1.</param>
    internal void Step(float share)
    {
        var before = value;
        share = RectTransform.IsMirrored ? -share : share;
        Value += WholeNumbers ? MathF.Sign(share) : share * (max - min);
        if (value != before)
            Settled?.Invoke(value);
    }

    public void OnPotentialDrag(Pointer pointer) => pointer.DragThreshold = 0;

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        valueBefore = value;
        OnDrag(pointer);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        if (value != valueBefore)
            Settled?.Invoke(value);
    }

    public void OnDrag(Pointer pointer)
    {
        if (!Interactable)
            return;
        var local = RectTransform.ToLocal(new(pointer.Position, RectTransform.Position.Z));
        var share = Maths.Between(RectTransform.Rect.Left, RectTransform.Rect.Right, local.X);
        Value = Maths.Lerp(min, max, RectTransform.IsMirrored ? 1 - share : share);
    }

    protected override void OnCreated()
    {
        PressedOffset = 0;
        ShowValue();
    }

    private void ShowValue()
    {
        if (Fill is not null)
            Fill.AnchorMax = Fill.AnchorMax with { X = Share };
        if (Handle is not null)
            Handle.AnchorMin = Handle.AnchorMax = new(Share, 0.5f);
    }
}
