using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Somebody in a room.</summary>
public sealed class RoomPlayer
{
    private readonly Action? renamed;
    private string nickname = "";

    internal RoomPlayer(PropertyTable properties, Action? renamed = null) => (Properties, this.renamed) = (properties, renamed);

    /// <summary>Counts up from 1 in every room and is never given twice; 0 outside.</summary>
    public int ActorNumber { get; internal set; }

    /// <summary>The same for one installation in every room.</summary>
    public string UserId { get; internal set; } = "";

    public bool IsLocal => renamed is not null;

    /// <summary>Can be set for the local player only; the others in the room see it.</summary>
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

    /// <summary>Set for guests in the room of this player.</summary>
    internal GuestLine? Line { get; init; }

    /// <summary>
    /// Asked by a host before he does for a guest what adds new records to his world. False for somebody who is no builder, but wants
    /// to fill it.
    /// </summary>
    public bool MayAdd(int records) => Line?.MayAdd(records, GameEngine.Current.Clock.RealTime) != false;

    public override string ToString() => $"{nickname} (#{ActorNumber})";

    internal void SetNickname(string name) => nickname = name;
}
