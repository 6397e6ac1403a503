using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>
/// Every value the game keeps between runs, each under its own key. Reads and writes are served from memory; what changed
/// reaches the disk in the background. For the main thread only.
/// </summary>
public interface IPreferenceManager : IBean
{
    /// <summary>Keeps the value. The store holds records by reference: one that changes has to be saved again.</summary>
    void SaveValue<T>(string key, T value);

    /// <summary>
    /// The value under the key. A missing one is saved with the default; one of another type gives the default and stays.
    /// </summary>
    T LoadValue<T>(string key, T defaultValue);

    /// <summary>
    /// Has all that changed written, as it is at the end of a frame: what belongs together reaches the disk together. Waits for nothing.
    /// </summary>
    void SaveSoon();

    /// <summary>
    /// Runs it once all that was to be saved soon is on the disk, or has failed to get there; inside the call when nothing is on its
    /// way. In the order of the calls. For what others may only learn when this game can no longer forget it.
    /// </summary>
    void WhenSaved(Action then);

    /// <summary>
    /// Writes all that changed to the disk before it returns. For the beginning and the end of a game: in the midst of it, this could
    /// save half of what belongs together.
    /// </summary>
    void EmergencySave();
}

/// <summary>The host's copy of its world: the same store, under keys of its own.</summary>
public interface ICloudPreferenceManager : IBean
{
    void SaveValue<T>(string key, T value);

    T LoadValue<T>(string key, T defaultValue);
}

/// <summary>Turns the game's keys into those of the store on disk.</summary>
public interface ISerializationKeyBuilder : IBean
{
    string GetSerializationPostfix();

    string BuildKey(string incKey);
}
