using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>
/// Starts the service of a social platform, if the player has agreed to it or need not be asked. The game comes without such a service.
/// </summary>
public interface ISocialSdkManager : IBean;

public interface ISocialService
{
    bool IsInitialized { get; }

    void Initialize(Action completed);

    /// <summary>Reports the start of the game. From now on the service may record events and advertising identifiers.</summary>
    void Activate();
}

[Singleton]
[PostResolveDependency(typeof(ISharedPreferencesManager))]
public sealed class SocialSdkManager : Component, ISocialSdkManager, IPostResolved
{
    private const string SocialVendorId = "89";

    [Inject] private readonly ISharedPreferencesManager sharedPreferencesManager = null!;

    private bool initializationEnabled;
    private bool isInitWasCalled;

    /// <summary>Null if there is no such service: nothing is started then.</summary>
    public ISocialService? Service { get; set; }

    public void PostResolved()
    {
        if (!Engine.IsEuropeanUser() || sharedPreferencesManager.GetNonIabVendorConsents().Contains(SocialVendorId))
            Init();
    }

    public void Init() => initializationEnabled = true;

    protected override void OnUpdate()
    {
        if (!initializationEnabled || isInitWasCalled || Service is not { } service)
            return;
        isInitWasCalled = true;
        if (service.IsInitialized)
            service.Activate();
        else
            service.Initialize(service.Activate);
    }
}
