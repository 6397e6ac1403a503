using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input;

/// <summary>The input channels of the game. Controls write to them and services listen, without knowing each other.</summary>
public interface IInputManager : IBean
{
    /// <summary>
    /// Whether standalone mode is on, in which some controls write nothing (<c>InputCaller.DisableInStandaloneInputs</c>).
    /// </summary>
    bool GetStandaloneInputsStatus();

    /// <summary>Turns standalone mode on or off and sends 0 on every channel, even if its value is already 0.</summary>
    void SetStandaloneInputsStatus(bool status);

    /// <summary>Adds a listener to a channel and returns it. The caller has to remove it again.</summary>
    /// <param name="callWithLastInput">Whether to call the listener at once with the channel's current value.</param>
    Action<float> SubscribeToInputEvent(InputType type, Action<float> callback, bool callWithLastInput = false);

    void UnsubscribeFromInputEvent(InputType type, Action<float> callback);

    /// <summary>
    /// Writes a value to a channel, clamped to -1 to 1. Listeners are called only if the value has changed. Ignores infinity and what is no
    /// number.
    /// </summary>
    void RaiseInputEvent(InputType type, float value);

    /// <summary>Writes 1 for a pressed button and 0 for a released one.</summary>
    void RaiseLogicalInputEvent(InputType type, bool value);
}
