using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input;

/// <summary>Begins a scene with its on-screen controls in use and every channel at rest.</summary>
[Singleton]
[PostResolveDependency(typeof(IInputManager))]
public sealed class StandaloneInputsManager : Component, IPostResolved
{
    [Inject] private readonly IInputManager inputManager = null!;

    public void PostResolved() => inputManager.SetStandaloneInputsStatus(false);
}
