using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>
/// Starts the service that finds out which advertisement a player has come from. The game comes without such a service.
/// </summary>
public interface IAttributionManager : IBean;

public interface IAttributionService
{
    void Start(string devKey, string appID);
}

[Singleton]
public sealed class AttributionManager : Component, IAttributionManager, IPostResolved
{
    /// <summary>Null if there is no such service: nothing is started then.</summary>
    public IAttributionService? Service { get; set; }

    public string DevKey { get; set; } = "";

    public string AppID { get; set; } = "";

    public void PostResolved() => Service?.Start(DevKey, AppID);
}
