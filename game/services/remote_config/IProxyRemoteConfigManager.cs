using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.RemoteConfig;

/// <summary>Told when values from outside have arrived.</summary>
public abstract class OnLoadRemoteConfigEvent : BaseEvent;

public readonly record struct OnLoadRemoteConfigEventParametrs;

/// <summary>Values that a service outside could set. There is none, so each answers its plain fallback.</summary>
public interface IProxyRemoteConfigManager : IBean, IEventController<OnLoadRemoteConfigEvent, OnLoadRemoteConfigEventParametrs>
{
    bool IsInit();

    /// <summary>The value, or 1.</summary>
    long GetLongValue(RemoteConfigParameterName name);

    /// <summary>The value, or 1.0.</summary>
    double GetDoubleValue(RemoteConfigParameterName name);

    /// <summary>The value, or an empty text.</summary>
    string GetStringValue(RemoteConfigParameterName name);

    bool GetBoolValue(RemoteConfigParameterName name);

    /// <summary>A message for a crash report.</summary>
    void CrashLog(string message);

    /// <param name="addLoadedScenes">Whether the report should list them.</param>
    void CrashLogException(Exception exception, bool addLoadedScenes);
}
