using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Consent;

namespace Drelan.Kesh.Global.OutsideServices;

/// <summary>Starts the service of a social platform, for players who agreed to it or need not be asked.</summary>
public interface ISocialSdkManager : IBean;

public interface ISocialService
{
    bool IsInitialized { get; }

    void Initialize(Action completed);

    /// <summary>Reports that the game is open, and lets the service note events and advertisers from now on.</summary>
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

    /// <summary>None is set up: then nothing is started.</summary>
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
