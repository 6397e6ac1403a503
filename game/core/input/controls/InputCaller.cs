using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>Base of the controls, which turn the player's use of a screen element or a device into values on input channels.</summary>
public abstract class InputCaller : Component, IBean
{
    [Inject] protected readonly IInputManager inputManager = null!;

    /// <summary>Factor for all values except those of pressed or released buttons. With the default 0, a control writes only 0.</summary>
    public float Sensitivity { get; set; }

    /// <summary>Puts the control into its idle state, as if the player had released it.</summary>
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

    /// <summary>
    /// True in standalone mode for controls that it disables, and for controls that were never injected and so have no channels.
    /// </summary>
    private bool IsSilent => !inputManager.IsAlive() || inputManager.GetStandaloneInputsStatus() && DisableInStandaloneInputs();
}
