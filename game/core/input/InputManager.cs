using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input;

[Singleton]
public sealed class InputManager : Component, IInputManager
{
    /// <summary>The channels, indexed by <see cref="InputType"/>. Null where the enum has no value.</summary>
    private readonly Input?[] inputs = CreateInputs();

    private bool useStandaloneInputs;

    public bool GetStandaloneInputsStatus() => useStandaloneInputs;

    public void SetStandaloneInputsStatus(bool status)
    {
        useStandaloneInputs = status;
        foreach (var input in inputs)
            input?.Raise(0);
    }

    public Action<float> SubscribeToInputEvent(InputType type, Action<float> callback, bool callWithLastInput = false)
    {
        Find(type)?.Subscribe(callback, callWithLastInput);
        return callback;
    }

    public void UnsubscribeFromInputEvent(InputType type, Action<float> callback) => Find(type)?.Unsubscribe(callback);

    public void RaiseInputEvent(InputType type, float value)
    {
        // Listeners such as the camera would fail, and do nothing from then on.
        if (!float.IsFinite(value))
            return;
        value = Math.Clamp(value, -1, 1);
        if (Find(type) is { } input && input.GetLastValue() != value)
            input.Raise(value);
    }

    public void RaiseLogicalInputEvent(InputType type, bool value) => RaiseInputEvent(type, value ? 1 : 0);

    private static Input?[] CreateInputs()
    {
        var types = Enum.GetValues<InputType>();
        var inputs = new Input?[(int)types.Max() + 1];
        foreach (var type in types)
            if (type != InputType.None)
                inputs[(int)type] = new(type);
        return inputs;
    }

    private Input? Find(InputType type) => (uint)type < (uint)inputs.Length ? inputs[(int)type] : null;
}
