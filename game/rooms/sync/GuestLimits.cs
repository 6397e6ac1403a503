namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// Checks which changes of a collection a guest may ask the host for. Only a tampered game asks for others. Whether the records are still as
/// the guest has seen them is checked by the owner.
/// </summary>
/// <param name="held">The host's records.</param>
internal sealed class GuestLimits<T>(IReadOnlyDictionary<string, T> held, IRoomPropertiesSynchronizer<T> owner)
    where T : class, IHaveId<string>, ISyncEntity
{
    /// <summary>How far from the middle of the world a guest can build, in metres. Others can still walk there in an hour.</summary>
    private const float FarthestBuilt = 20_000;

    /// <summary>How high or deep a guest can build, in metres. What hangs in the air or is buried comes to the ground from there.</summary>
    private const float HighestBuilt = 900;

    /// <summary>
    /// Whether a request is not too large, has possible values, and changes no existing records but the expected ones, and only those that
    /// this guest may change.
    /// </summary>
    /// <param name="removed">Ids of the records to remove.</param>
    public bool Allow(RoomPlayer guest, T[] expected, T[] requested, string[] removed)
    {
        if (Math.Max(expected.Length, requested.Length + removed.Length) > RoomPropertiesMultySync<T>.MostRequested
            || !IsWhole(expected) || !IsWhole(requested))
            return false;
        var changed = requested.Select(element => element.GetId()).Concat(removed).ToArray();
        return changed.Distinct().Count() == changed.Length
            && changed.All(id => id is { Length: <= RoomPropertiesMultySync<T>.LongestId })
            && changed.Except(expected.Select(element => element.GetId())).All(id => !held.ContainsKey(id))
            && changed.All(id => !held.TryGetValue(id, out var element) || owner.MayChange(guest, element))
            && Array.TrueForAll(requested, element => owner.MayChange(guest, element) && IsWithinReach(element));
    }

    /// <summary>Whether a change puts up something where the collection had nothing.</summary>
    public bool PutsUp(string id, T? value) => value?.BuiltAt is not null && held.GetValueOrDefault(id)?.BuiltAt is null;

    /// <summary>Whether all records exist, have an id and hold possible values, so that owners can rely on it.</summary>
    private static bool IsWhole(T[] elements) => Array.TrueForAll(elements, element => element?.GetId() is not null && element.IsSound());

    /// <summary>
    /// Whether a guest can build there, or leaves the thing in its place. If a boundary post stood where nobody can go, nobody could take
    /// it down and found a village again. The guest's own place doesn't count, as a tampered game can tell any.
    /// </summary>
    private bool IsWithinReach(T element) => element.BuiltAt is not { } place
        || (Maths.Flat(place).Length() < FarthestBuilt && MathF.Abs(place.Y) < HighestBuilt)
        || held.GetValueOrDefault(element.GetId())?.BuiltAt == place;
}
