using System.Globalization;
using System.Numerics;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>What a guest remembers of a friend's world.</summary>
public sealed class Visit
{
    public string Host = "";

    /// <summary>Milliseconds since 1970.</summary>
    public long Time;

    /// <summary>Where he stood last.</summary>
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
}

/// <summary>The friends' worlds that the player has been to, by the codes of their rooms.</summary>
public sealed class VisitBook(IPreferenceManager preferenceManager)
{
    private const string VisitsPreferenceKey = "Visits";

    private readonly Dictionary<string, Visit> visits = preferenceManager.LoadValue(VisitsPreferenceKey, new Dictionary<string, Visit>());

    public Visit? Find(string room) => visits.GetValueOrDefault(room);

    public void Note(string room, Visit visit)
    {
        visits[room] = visit;
        preferenceManager.SaveValue(VisitsPreferenceKey, visits);
    }

    /// <summary>The host's name and the day, or the code of a room that was entered before there was a book.</summary>
    public string TitleOf(string room) => Find(room) is { Host.Length: > 0 } visit
        ? $"{visit.Host}, {DateTimeOffset.FromUnixTimeMilliseconds(visit.Time).LocalDateTime.ToString("d.M.yyyy", CultureInfo.InvariantCulture)}"
        : room;
}
