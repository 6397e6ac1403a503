namespace Drelan.Engine;

/// <summary>
/// A component on or below a <see cref="NetworkObject"/> that sends its state to the other players. Several times a second, the controller
/// writes the state and all others read it. Both methods must handle the same values in the same order.
/// </summary>
public interface IStateStream
{
    void WriteState(StateWriter state);

    void ReadState(StateReader state);
}
