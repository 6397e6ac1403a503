namespace Drelan.Kesh.Global.VFX;

/// <summary>Displays an instance of an effect. This component belongs on the template of the effect.</summary>
public abstract class BaseVFXRendererController : Component
{
    public virtual void Emit(VFXParameters parameters) { }

    public virtual void Play(VFXParameters parameters) { }

    /// <param name="timeShift">The position in the effect to start from, in seconds.</param>
    public virtual void Play(VFXParameters parameters, float timeShift) { }

    /// <summary>Called every frame if <see cref="BaseVFX.NeedUpdate"/> is true.</summary>
    public virtual void LateUpdateProcess() { }

    /// <summary>Called every physics step if <see cref="BaseVFX.NeedUpdate"/> is true.</summary>
    public virtual void FixedUpdateProcess() { }

    public virtual void Stop() { }
}
