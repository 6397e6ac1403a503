namespace Drelan.Kesh.Global.VFX;

/// <summary>Shows one instance of an effect. It sits on the effect's template.</summary>
public abstract class BaseVFXRendererController : Component
{
    public virtual void Emit(VFXParameters parameters) { }

    public virtual void Play(VFXParameters parameters) { }

    /// <param name="timeShift">Seconds into the effect at which it starts.</param>
    public virtual void Play(VFXParameters parameters, float timeShift) { }

    /// <summary>Every frame, for effects that are driven.</summary>
    public virtual void LateUpdateProcess() { }

    /// <summary>Every physics step, for effects that are driven.</summary>
    public virtual void FixedUpdateProcess() { }

    public virtual void Stop() { }
}
