using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Plays visual effects by their keys. Unknown keys do nothing.</summary>
public interface IVFXManager : IBean
{
    void EmitEffect(VFXParameters parameters);

    void PlayEffect(VFXParameters parameters);

    /// <param name="timeShift">Seconds into the effect at which it starts.</param>
    void PlayEffect(VFXParameters parameters, float timeShift);

    void StopEffect(VFXParameters parameters);

    /// <summary>No new blood while it is set; what bleeds already can still be stopped.</summary>
    void HideBlood(bool value);
}
