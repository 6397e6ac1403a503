using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.VFX;

/// <summary>
/// Plays visual effects by their keys. Unknown keys are ignored. The game itself does not use this service; the self-check scenes do.
/// </summary>
public interface IVFXManager : IBean
{
    void EmitEffect(VFXParameters parameters);

    void PlayEffect(VFXParameters parameters);

    /// <param name="timeShift">The position in the effect to start from, in seconds.</param>
    void PlayEffect(VFXParameters parameters, float timeShift);

    void StopEffect(VFXParameters parameters);

    /// <summary>Whether to ignore new blood effects. Running ones can still be stopped.</summary>
    void HideBlood(bool value);
}
