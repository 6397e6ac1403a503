using System.Numerics;
using Drelan.Kesh.Common.UICamera;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Position of an effect in front of the user interface camera. The distance is half of the camera's range.</summary>
public class BaseUIVFXParameters : VFXParameters
{
    private readonly IUICameraManager uiCameraManger;
    private readonly float halfFar;
    private Vector3 viewPosition;

    public BaseUIVFXParameters(string type, RectTransform targetRect, Vector3 viewPosition, IUICameraManager uiCameraManger)
        : base(type, targetRect.SceneObject.Id)
    {
        TargetRect = targetRect;
        this.uiCameraManger = uiCameraManger;
        halfFar = uiCameraManger.GetFarClipPlane() * 0.5f;
        ViewPosition = viewPosition;
    }

    public RectTransform TargetRect { get; }

    /// <summary>Position in the camera's view: x and y go from 0 to 1, and z is always replaced by the fixed distance.</summary>
    public Vector3 ViewPosition
    {
        get => viewPosition;
        set
        {
            viewPosition = value with { Z = halfFar };
            WorldPosition = uiCameraManger.ViewportToWorldPoint(viewPosition);
        }
    }

    public Vector3 WorldPosition { get; private set; }
}

/// <summary>An effect in front of the user interface camera. Playing it again moves it to the new position.</summary>
public class BaseUIVFX : BaseVFX
{
    public override void PlayEffect(VFXParameters parameters)
    {
        var place = WrongVFXParametersException.Require<BaseUIVFXParameters>(this, parameters).WorldPosition;
        var renderer = Begin(parameters);
        renderer.Transform.Position = place;
        renderer.Play(parameters);
    }

    protected override SceneObject CreateVFXInstance(VFXParameters parameters)
    {
        var place = WrongVFXParametersException.Require<BaseUIVFXParameters>(this, parameters);
        var made = base.CreateVFXInstance(parameters);
        made.SetParent(place.TargetRect.SceneObject);
        made.Transform.Position = place.WorldPosition;
        return made;
    }
}
