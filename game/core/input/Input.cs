namespace Drelan.Kesh.Common.Input;

/// <summary>One channel.</summary>
internal sealed class Input(InputType type)
{
    private Action<float>? actions;
    private float lastValue;

    public InputType Type { get; } = type;

    public float GetLastValue() => lastValue;

    /// <summary>Tells every listener, whether or not the value is new.</summary>
    public void Raise(float value)
    {
        lastValue = value;
        actions?.Invoke(value);
    }

    public void Subscribe(Action<float> callback, bool callWithLastInput)
    {
        actions += callback;
        if (callWithLastInput)
            callback(lastValue);
    }

    /// <summary>Removes the listener once, the newest first.</summary>
    public void Unsubscribe(Action<float> callback) => actions -= callback;
}
