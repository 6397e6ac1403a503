using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.RemoteConfig;

/// <summary>Raised when values from the configuration service have arrived.</summary>
public abstract class OnLoadRemoteConfigEvent : BaseEvent;

public readonly record struct OnLoadRemoteConfigEventParametrs;

/// <summary>
/// Returns values that an external service could set. There is no such service, so all methods return fixed default values. The game
/// itself does not ask for them.
/// </summary>
public interface IProxyRemoteConfigManager : IBean, IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>
{
    bool IsInit();

    /// <summary>Returns the value, or 1 if there is none.</summary>
    long GetLongValue(RemoteConfigParameterName name);

    /// <summary>Returns the value, or 1.0 if there is none.</summary>
    double GetDoubleValue(RemoteConfigParameterName name);

    /// <summary>Returns the value, or an empty string if there is none.</summary>
    string GetStringValue(RemoteConfigParameterName name);

    bool GetBoolValue(RemoteConfigParameterName name);

    /// <summary>Reports a message for a crash.</summary>
    void CrashLog(string message);

    /// <param name="addLoadedScenes">Whether to list the loaded scenes in the report.</param>
    void CrashLogException(Exception exception, bool addLoadedScenes);
}
