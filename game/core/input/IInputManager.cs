using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input;

/// <summary>Where controls write what the player does and services hear of it. They know the channels, never each other.</summary>
public interface IInputManager : IBean
{
    /// <summary>Whether controls that declare themselves disabled in standalone inputs are silent.</summary>
    bool GetStandaloneInputsStatus();

    /// <summary>Sets the mode and sends 0 on every channel, also where it already held 0.</summary>
    void SetStandaloneInputsStatus(bool status);

    /// <summary>Adds a listener, which has to be removed again, and returns it.</summary>
    /// <param name="callWithLastInput">Calls it at once with the channel's present value.</param>
    Action<float> SubscribeToInputEvent(InputType type, Action<float> callback, bool callWithLastInput = false);

    void UnsubscribeFromInputEvent(InputType type, Action<float> callback);

    /// <summary>Writes a value, held within -1 and 1. Listeners are told when it differs from the one before.</summary>
    void RaiseInputEvent(InputType type, float value);

    /// <summary>Writes 1 for a pressed button and 0 for a released one.</summary>
    void RaiseLogicalInputEvent(InputType type, bool value);
}
