using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>A player in a room. The local player exists outside a room too.</summary>
public sealed class RoomPlayer
{
    /// <summary>The most characters that the name of another player can have.</summary>
    private const int LongestNickname = 32;

    private readonly Action? renamed;
    private string nickname = "";

    internal RoomPlayer(PropertyTable properties, Action? renamed = null) => (Properties, this.renamed) = (properties, renamed);

    /// <summary>The player's number in the room, counted from 1 and never reused; 0 outside a room.</summary>
    public int ActorNumber { get; internal set; }

    /// <summary>Identifies the player's installation of the game; the same in every room.</summary>
    public string UserId { get; internal set; } = "";

    public bool IsLocal => renamed is not null;

    /// <summary>The name that other players see. Only the local player's can be set.</summary>
    public string Nickname
    {
        get => nickname;
        set
        {
            if (renamed is null)
                throw new InvalidOperationException("Only the local player can be renamed.");
            nickname = value;
            renamed();
        }
    }

    public PropertyTable Properties { get; internal set; }

    /// <summary>Limits how much this player may add to the host's world; null for the local player.</summary>
    internal GuestQuota? Quota { get; init; }

    /// <summary>
    /// Whether this guest may add that many new records to the host's world now, which uses up his allowance. The host asks before each
    /// such request of a guest, so that nobody can fill the saved world.
    /// </summary>
    public bool MayAdd(int records) => Quota?.MayAdd(records, GameEngine.Current.Clock.RealTime) != false;

    public override string ToString() => $"{nickname} (#{ActorNumber})";

    /// <summary>Takes over a name from another machine, which may have sent anything. It becomes a single short line.</summary>
    internal void SetNickname(string name) =>
        nickname = string.Concat(name.Where(letter => !char.IsControl(letter)).Take(LongestNickname));
}
