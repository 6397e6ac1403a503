namespace Drelan.Kesh.Global.VFX;

/// <summary>Selects an effect and one of its instances. Subclasses add the parameters of a type of effect.</summary>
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
