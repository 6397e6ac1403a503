using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>A slider that writes to a channel, and follows when other code changes the channel.</summary>
public sealed class InputSlider : InputCaller, IPostResolved
{
    private const float Tolerance = 0.01f;

    private float currentValue;

    public Slider Slider { get; set; } = null!;

    public InputType InputType { get; set; } = InputType.MapZoom;

    public void PostResolved()
    {
        Slider.Changed += OnSliderMoved;
        Slider.Value = currentValue;
        inputManager.SubscribeToInputEvent(InputType, OnChannelChanged);
    }

    public override void ResetToDefaultState() => OnChannelChanged(0);

    protected override void OnDisabled() => ResetToDefaultState();

    protected override void OnDestroyed()
    {
        if (inputManager.IsAlive())
            inputManager.UnsubscribeFromInputEvent(InputType, OnChannelChanged);
    }

    private void OnSliderMoved(float value)
    {
        currentValue = value;
        RaiseInput(InputType, value);
    }

    private void OnChannelChanged(float value)
    {
        if (Math.Abs(currentValue - value) <= Tolerance)
            return;
        currentValue = value;
        if (Slider.IsAlive())
            Slider.Value = value;
    }
}
