using System.Numerics;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>What a guest's game remembers about a friend's world.</summary>
public sealed class Visit
{
    public string Host = "";

    /// <summary>User id of the host, which stays the same when he changes the code of his world. Empty in old saves.</summary>
    public string HostId = "";

    /// <summary>When the guest was last there, in milliseconds since 1970 (UTC).</summary>
    public long Time;

    /// <summary>Where the guest last stood.</summary>
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
}

/// <summary>Remembers the friends' worlds that this player has visited, by the names of their rooms.</summary>
public sealed class VisitBook(IPreferenceManager preferenceManager)
{
    private const string VisitsPreferenceKey = "Visits";

    private readonly Dictionary<string, Visit> visits = preferenceManager.LoadValue(VisitsPreferenceKey, new Dictionary<string, Visit>());

    public Visit? Find(string room) => visits.GetValueOrDefault(room);

    /// <summary>
    /// Returns the last visit to this room or, if there was none, to the same host under an earlier code. Null if he was never visited.
    /// </summary>
    public Visit? FindLast(string room, string hostId) =>
        Find(room) ?? visits.Values.Where(visit => hostId.Length > 0 && visit.HostId == hostId).MaxBy(visit => visit.Time);

    /// <summary>Whether the host has changed the code since, so that this room will never open again.</summary>
    public bool IsReplaced(string room) =>
        Find(room) is { HostId.Length: > 0 } visit && visits.Values.Any(other => other.HostId == visit.HostId && other.Time > visit.Time);

    public void Note(string room, Visit visit)
    {
        visits[room] = visit;
        preferenceManager.SaveValue(VisitsPreferenceKey, visits);
    }

    /// <summary>The host's name and the date of the visit; the room's name if no visit was noted.</summary>
    public string TitleOf(string room, IFormatProvider culture)
    {
        if (Find(room) is not { Host.Length: > 0 } visit)
            return room;
        var time = DateTimeOffset.FromUnixTimeMilliseconds(visit.Time).LocalDateTime;
        return $"{visit.Host}, {time.ToString("d", culture)}";
    }
}
