using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Makes sure that nothing is lost or doubled when players and the host's world exchange items. Synchronised collections call this: their
/// owners pass a <see cref="HandOver"/> to <see cref="RoomPropertiesMultySync{T}.ConcurrentChange"/>.
/// </summary>
public interface IHandOverManager : IBean
{
    /// <summary>Raised on a guest when the host has accepted a request from an earlier visit.</summary>
    event Action<HandOver>? AcceptedLater;

    /// <summary>
    /// Saves a request of the local player. Must be called before the request is sent. In the player's own world, nothing has to be sent:
    /// if the world ends before <see cref="End"/> is called, he gets back what he has given as soon as he is in a world again.
    /// </summary>
    void Begin(string requestId, HandOver handOver);

    /// <summary>Gives the player back what he has given as soon as he is in the next world. Called when this world ends.</summary>
    void ReturnLater(HandOver handOver);

    /// <summary>Handles the answer to a request of the local player. When this returns, he has what the answer brings.</summary>
    void End(string requestId, bool accepted);

    /// <summary>
    /// Gives the player the items and gems that an answer brings. Items that don't fit into the bag are dropped at his feet.
    /// </summary>
    void Settle(HandOver handOver, bool accepted);

    /// <summary>Remembers that a request of that user was accepted. Called on the host, after it has made the changes.</summary>
    void Accepted(string userId, string requestId);

    /// <summary>
    /// Lets a request of that user count as accepted while the condition is true. Called on the host, and ends with his world.
    /// </summary>
    void AcceptWhile(string userId, string requestId, Func<bool> condition);
}
