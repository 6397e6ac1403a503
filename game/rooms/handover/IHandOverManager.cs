using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Sees to it that what players and worlds hand to each other is on one side and never on both. Collections call it: their owners
/// pass a <see cref="HandOver"/> to <see cref="RoomPropertiesMultySync{T}.ConcurrentChange"/>.
/// </summary>
public interface IHandOverManager : IBean
{
    /// <summary>The local player is about to ask for it.</summary>
    void Begin(string requestId, HandOver handOver);

    /// <summary>The local player has his answer. What he gets by it is his when the call returns.</summary>
    void End(string requestId, bool accepted);

    /// <summary>Gives the player what the answer brings him: into his bag, his purse or, without room, at his feet.</summary>
    void Settle(HandOver handOver, bool accepted);

    /// <summary>On the host: the request of that user was accepted, and its changes are made.</summary>
    void Accepted(string userId, string requestId);
}
