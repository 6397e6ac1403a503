using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.Preferences;

[Singleton]
public sealed class CloudPreferenceManager : Component, ICloudPreferenceManager
{
    private const string CloudPrefix = "cloud-";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    public void SaveValue<T>(string key, T value) => preferenceManager.SaveValue(CloudPrefix + key, value);

    public T LoadValue<T>(string key, T defaultValue) => preferenceManager.LoadValue(CloudPrefix + key, defaultValue);
}
