using System.Numerics;
using Drelan.Kesh.Common.UICamera;

namespace Drelan.Kesh.Global.VFX;

/// <summary>Where an effect stands on the layer of the interface: half way into the camera's view.</summary>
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

    /// <summary>0 to 1 across the view; the depth is always the effects' own.</summary>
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

/// <summary>An effect on the layer of the interface. Playing it again moves it.</summary>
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
