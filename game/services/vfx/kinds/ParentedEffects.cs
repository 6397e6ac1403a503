/*
 * Attaches new effect instances to a parent object at a local offset. Both effects check the
 * parameter type before the base class creates the instance, then share Hang to place it.
 */
using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>An effect that is attached to its parent when its instance is created.</summary>
public class SimpleParentedEffect : BaseVFX
{
    protected override SceneObject CreateVFXInstance(VFXParameters parameters)
    {
        var own = WrongVFXParametersException.Require<ParentedVFXParameters>(this, parameters);
        return Hang(base.CreateVFXInstance(parameters), own.Parent, own.Offset);
    }

    internal static SceneObject Hang(SceneObject instance, Transform? parent, Vector3 offset)
    {
        // The parent comes first because the pose set next is relative to it.
        instance.SetParent(parent?.SceneObject, keepWorldPose: false);
        (instance.Transform.LocalPosition, instance.Transform.LocalRotation) = (offset, Quaternion.Identity);
        return instance;
    }
}

public class SizedBoxEffect : BaseVFX
{
    protected override SceneObject CreateVFXInstance(VFXParameters parameters)
    {
        var own = WrongVFXParametersException.Require<SizedBoxEffectParametrs>(this, parameters);
        // SizedBoxEffectParametrs has its own Set that fills PosOffset and leaves the inherited
        // Offset alone, so PosOffset is used here.
        return SimpleParentedEffect.Hang(base.CreateVFXInstance(parameters), own.Parent, own.PosOffset);
    }
}
