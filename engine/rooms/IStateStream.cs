namespace Drelan.Engine;

/// <summary>
/// A component on or below a <see cref="NetworkObject"/> that keeps its copies alike: several times a second the controller
/// writes its state and all others read it. Both must go through the same values in the same order.
/// </summary>
public interface IStateStream
{
    void WriteState(StateWriter state);

    void ReadState(StateReader state);
}
