using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input;

/// <summary>Turns standalone mode off at the start of a scene, which also sets every input channel to 0.</summary>
[Singleton]
[PostResolveDependency(typeof(IInputManager))]
public sealed class StandaloneInputsManager : Component, IPostResolved
{
    [Inject] private readonly IInputManager inputManager = null!;

    public void PostResolved() => inputManager.SetStandaloneInputsStatus(false);
}
