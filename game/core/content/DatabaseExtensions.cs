namespace Drelan.Kesh.Common.Database;

public static class DatabaseExtensions
{
    /// <summary>
    /// Returns the record with the name; null if there is none, or if it is no <typeparamref name="T"/>. Logs no error, unlike
    /// <see cref="IDatabaseManager.GetInfo{T}"/>: for names from saves and other players, which this version may not know.
    /// </summary>
    public static T? FindInfo<T>(this IDatabaseManager database, string? name) where T : class =>
        !string.IsNullOrEmpty(name) && database.ContainsInfo(name) ? database.GetInfo(name) as T : null;
}
