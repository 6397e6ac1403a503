namespace Drelan.Kesh.Global.VFX;

/// <summary>Which effect is meant, and which instance of it. The kinds add what they need to know.</summary>
public abstract class VFXParameters
{
    public string EffectType = VisualEffectType.None;

    public int InstanceIdentificator;

    protected VFXParameters() { }

    protected VFXParameters(string type) => EffectType = type;

    protected VFXParameters(string type, int identificator) => Set(type, identificator);

    public string Type => EffectType;

    public int Identificator => InstanceIdentificator;

    public void Set(string type) => EffectType = type;

    public void Set(string type, int identificator) => (EffectType, InstanceIdentificator) = (type, identificator);
}
