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
    /// Has all that changed written at the end of this frame, and waits for nothing. For what another player's save depends on.
    /// </summary>
    void SaveSoon();

    /// <summary>Writes all that changed to the disk before it returns.</summary>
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
