namespace Drelan.Kesh.Global.VFX;

public class VFXException : Exception
{
    public VFXException() { }

    public VFXException(string message) : base(message) { }

    public VFXException(string message, Exception inner) : base(message, inner) { }
}

/// <summary>An effect was given the parameters of another kind.</summary>
public sealed class WrongVFXParametersException(Type effect) : VFXException($"Wrong parameters for VFX: {effect.Name}")
{
    /// <summary>The parameters as the kind that the effect needs.</summary>
    public static T Require<T>(object effect, VFXParameters parameters) where T : VFXParameters =>
        parameters as T ?? throw new WrongVFXParametersException(effect.GetType());
}
