using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>Turns what the player does on one element, or with one device, into values on input channels.</summary>
public abstract class InputCaller : Component, IBean
{
    [Inject] protected readonly IInputManager inputManager = null!;

    /// <summary>Every value is multiplied with it: a control whose sensitivity was never set writes only 0.</summary>
    public float Sensitivity { get; set; }

    /// <summary>Puts the control at rest, as when it is let go.</summary>
    public virtual void ResetToDefaultState() { }

    protected virtual void RaiseInput(InputType type, float value)
    {
        if (!IsSilent)
            inputManager.RaiseInputEvent(type, Sensitivity * value);
    }

    protected virtual void RaiseInput(InputType type, bool value)
    {
        if (!IsSilent)
            inputManager.RaiseLogicalInputEvent(type, value);
    }

    protected virtual bool DisableInStandaloneInputs() => true;

    /// <summary>A control that never reached the container has no channels.</summary>
    private bool IsSilent => !inputManager.IsAlive() || inputManager.GetStandaloneInputsStatus() && DisableInStandaloneInputs();
}
