using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Parameters of an effect that is attached to an object. Each object has its own instance.</summary>
public class ParentedVFXParameters : VFXParameters
{
    public Transform? Parent;
    public Vector3 Offset;

    /// <summary>The current position of a running effect in seconds, so that another instance can continue from there.</summary>
    public float TimeShift;

    public ParentedVFXParameters() { }

    public ParentedVFXParameters(string type, Transform parent, Vector3 offset) => Set(type, parent, offset);

    public void Set(string type, Transform? parent) => Set(type, parent, Vector3.Zero);

    public void Set(string type, Transform? parent, Vector3 offset)
    {
        if (parent is null)
            return;
        Set(type, parent.SceneObject.Id);
        (Parent, Offset) = (parent, offset);
    }
}

public class TireParentedVFXParameters : ParentedVFXParameters
{
    public Vector3 ParentVelocity;
    public Vector3 EmitPosition;

    public void Set(Vector3 parentVelocity, Vector3 emitPosition) => (ParentVelocity, EmitPosition) = (parentVelocity, emitPosition);
}

public class BoatEffectsParentedVFXParameters : ParentedVFXParameters
{
    public Vector3 ParentVelocity;

    public void Set(Vector3 parentVelocity) => ParentVelocity = parentVelocity;
}

public class SizedBoxEffectParametrs : ParentedVFXParameters
{
    public Vector3 Dimensions;
    public Vector3 PosOffset;

    public void Set(string type, Transform parent, Vector3 positionOffset, Vector3 dimensions)
    {
        Set(type, parent.SceneObject.Id);
        (Parent, PosOffset, Dimensions) = (parent, positionOffset, dimensions);
    }
}
