using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// What players ask their host for in one matter, and his answers. Each of them speaks when his own disk knows what he says, so either
/// game may be killed at any moment.
/// </summary>
/// <param name="matter">What the messages begin with.</param>
/// <param name="owner">Who asks and decides. When he is gone, nobody does.</param>
/// <param name="decide">
/// On the host: does what somebody asks for, or refuses. Also called for the host's own wishes, which need no checks that keep
/// tampered games out.
/// </param>
public sealed class HostRequests(string matter, object owner, Func<RoomPlayer, object?[], bool> decide) : ISubBean, IRoomEventTarget
{
    private const byte SyncCode = NetworkEventCodes.RoomPropertiesSync;

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IHandOverManager handOverManager = null!;

    private readonly Dictionary<string, Action<bool>?> waiting = [];
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;

    /// <summary>This is the player's own world, in which he decides. It stays so when the room is lost.</summary>
    public bool IsHosted { get; } = GameEngine.Current.Rooms.IsMaster;

    /// <summary>In the player's own world the answer comes inside the call.</summary>
    /// <param name="request">Values that can travel.</param>
    /// <param name="handOver">What the player gets and gives by it. See there.</param>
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
        // The host hears of it when this game can no longer forget that it has asked, and what it has given away.
        preferenceManager.WhenSaved(() =>
        {
            if (owner.IsAlive() && rooms.Master is { IsLocal: false } host)
                rooms.RaiseTo(SyncCode, message, host.ActorNumber);
        });
    }

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code != SyncCode || raised.Content is not object?[] { Length: >= 4 } content || !matter.Equals(content[0]))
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
        // Whoever leaves before his answer comes asks again about what he has handed over, and about nothing else.
        if (accepted && handsOver)
            handOverManager.Accepted(asker.UserId, id);
        preferenceManager.WhenSaved(() => rooms.RaiseTo(SyncCode, new object?[] { matter, false, id, accepted }, sender));
    }
}
