using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Performance;

/// <summary>Switches between a window and the whole screen. The choice is saved, and there is a key for it that works everywhere.</summary>
public interface IFullscreenManager : IBean
{
    bool IsFullscreen { get; set; }
}

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager))]
public sealed class FullscreenManager : Component, IFullscreenManager, IPostResolved
{
    public const Key SwitchKey = Key.F11;

    private const string FullscreenPreferenceKey = "Fullscreen";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private Screen Screen => Engine.Module<Screen>();

    public bool IsFullscreen
    {
        get => Screen.Fullscreen;
        set
        {
            Screen.Fullscreen = value;
            preferenceManager.SaveValue(FullscreenPreferenceKey, value);
        }
    }

    public void PostResolved() => Screen.Fullscreen = preferenceManager.LoadValue(FullscreenPreferenceKey, false);

    protected override void OnUpdate()
    {
        if (Engine.Module<InputDevices>().Keys.WentDown(SwitchKey))
            IsFullscreen = !IsFullscreen;
    }
}
