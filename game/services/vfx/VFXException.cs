namespace Drelan.Kesh.Global.VFX;

public class VFXException : Exception
{
    public VFXException() { }

    public VFXException(string message) : base(message) { }

    public VFXException(string message, Exception inner) : base(message, inner) { }
}

/// <summary>Thrown when an effect gets the parameters of another type of effect.</summary>
public sealed class WrongVFXParametersException(Type effect) : VFXException($"Wrong parameters for VFX: {effect.Name}")
{
    /// <summary>Returns the parameters as the type that the effect needs. Throws if they have another type.</summary>
    public static T Require<T>(object effect, VFXParameters parameters) where T : VFXParameters =>
        parameters as T ?? throw new WrongVFXParametersException(effect.GetType());
}
