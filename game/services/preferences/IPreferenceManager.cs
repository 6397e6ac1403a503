using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>
/// Stores every value that the game keeps between runs, each under its own key. Values are held in memory and written to the disk
/// in the background. Call it on the main thread only.
/// </summary>
public interface IPreferenceManager : IBean
{
    /// <summary>Stores the value. Objects are held by reference: after changing one, save it again.</summary>
    void SaveValue<T>(string key, T value);

    /// <summary>
    /// Returns the value of the key. If there is none, the default value is saved and returned. If it has another type, the default
    /// value is returned and the stored value stays.
    /// </summary>
    T LoadValue<T>(string key, T defaultValue);

    /// <summary>
    /// Requests that all changes are written at the end of a frame, so that values which belong together are written together.
    /// Returns at once.
    /// </summary>
    void SaveSoon();

    /// <summary>
    /// Calls back when everything that <see cref="SaveSoon"/> was called for has been written, or has failed; at once if there is
    /// nothing to wait for. Callbacks keep the order of these calls. Use this before telling others what the game must not forget.
    /// </summary>
    void WhenSaved(Action then);

    /// <summary>
    /// Writes all changes to the disk and waits for it. Only for the start and the end of a game: in between, this could write half
    /// of what belongs together.
    /// </summary>
    void EmergencySave();
}

/// <summary>Stores the host's copy of its world, in the same store as all other values but under separate keys.</summary>
public interface ICloudPreferenceManager : IBean
{
    void SaveValue<T>(string key, T value);

    T LoadValue<T>(string key, T defaultValue);
}

/// <summary>Converts the keys of the game to the keys of the store on disk.</summary>
public interface ISerializationKeyBuilder : IBean
{
    string GetSerializationPostfix();

    string BuildKey(string incKey);
}
