using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Sends players' requests to the host, and his answers back. Each message is sent only when its sender has saved what it says, so either
/// game may be killed at any moment.
/// </summary>
/// <param name="matter">The first value of each message, which tells these requests from others.</param>
/// <param name="owner">The object to which the requests belong. After it is destroyed, no more requests are sent.</param>
/// <param name="decide">
/// Called on the host. Does what a player asks for, or returns false. Also called for the host's own requests, which need no protection
/// against tampered games.
/// </param>
public sealed class HostRequests(string matter, object owner, Func<RoomPlayer, object?[], bool> decide) : ISubBean, IRoomEventTarget
{
    private const byte SyncCode = NetworkEventCodes.RoomPropertiesSync;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IHandOverManager handOverManager = null!;

    private readonly Dictionary<string, Action<bool>?> waiting = [];
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;

    /// <summary>Whether this is the player's own world, in which he decides. Stays true when the connection to the room is lost.</summary>
    public bool IsHosted { get; } = GameEngine.Current.Rooms.IsMaster;

    /// <summary>Sends a request to the host. In the player's own world, the answer comes inside this call.</summary>
    /// <param name="request">Values that can be sent to other players, see <see cref="RoomValues"/>.</param>
    /// <param name="handOver">The items and gems that the player gives and gets by the request; null if there are none.</param>
    public void Ask(object?[] request, Action<bool>? onAnswer, HandOver? handOver)
    {
        if (IsHosted)
        {
            var accepted = decide(rooms.LocalPlayer, request);
            if (handOver?.TrySettle(accepted) == false)
                handOverManager.Settle(handOver, accepted);
            onAnswer?.Invoke(accepted);
            return;
        }
        var id = Guid.NewGuid().ToString();
        if (handOver is not null)
            handOverManager.Begin(id, handOver);
        waiting[id] = onAnswer;
        object?[] message = [matter, true, id, .. request, handOver is not null];
        // Send the request only when this game has saved it, together with what the player has given away for it.
        preferenceManager.WhenSaved(() =>
        {
            if (owner.IsAlive() && rooms.Master is { IsLocal: false } host)
                rooms.RaiseTo(SyncCode, message, host.ActorNumber);
        });
    }

    public void OnEvent(RoomEvent raised)
    {
        // The services of a world that has failed to start are never told that it ends. They must not answer for the next world.
        if (!context.IsAlive()
            || raised.Code != SyncCode || raised.Content is not object?[] { Length: >= 4 } content || !matter.Equals(content[0]))
            return;
        if (content is [_, true, string asked, .. var request, bool handsOver])
            Answer(raised.Sender, asked, request, handsOver);
        else if (content is [_, false, string answered, bool accepted] && raised.SentByHost && waiting.Remove(answered, out var onAnswer))
        {
            handOverManager.End(answered, accepted);
            onAnswer?.Invoke(accepted);
        }
    }

    private void Answer(int sender, string id, object?[] request, bool handsOver)
    {
        if (!IsHosted || !rooms.Players.TryGetValue(sender, out var asker))
            return;
        var accepted = decide(asker, request);
        // A player who leaves before the answer comes asks again about requests that hand something over, so only those are remembered.
        if (accepted && handsOver)
            handOverManager.Accepted(asker.UserId, id);
        preferenceManager.WhenSaved(() => rooms.RaiseTo(SyncCode, new object?[] { matter, false, id, accepted }, sender));
    }
}
