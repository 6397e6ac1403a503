namespace Drelan.Kesh.Common.Input;

/// <summary>One input channel: its last value and its listeners.</summary>
internal sealed class Input(InputType type)
{
    private Action<float>? actions;
    private float lastValue;

    public InputType Type { get; } = type;

    public float GetLastValue() => lastValue;

    /// <summary>Sets the value and calls every listener, even if the value has not changed.</summary>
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

    /// <summary>Removes the listener. If it was added more than once, only the newest entry goes.</summary>
    public void Unsubscribe(Action<float> callback) => actions -= callback;
}
