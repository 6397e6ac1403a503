using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>Starts the service that tells by which advertisement a player came.</summary>
public interface IAttributionManager : IBean;

public interface IAttributionService
{
    void Start(string devKey, string appID);
}

[Singleton]
public sealed class AttributionManager : Component, IAttributionManager, IPostResolved
{
    /// <summary>None is set up: then nothing is started.</summary>
    public IAttributionService? Service { get; set; }

    public string DevKey { get; set; } = "";

    public string AppID { get; set; } = "";

    public void PostResolved() => Service?.Start(DevKey, AppID);
}
