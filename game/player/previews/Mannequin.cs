using System.Numerics;

namespace Drelan.Kesh.Mission.Mannequin;

public enum CameraPointType : byte
{
    /// <summary>Shows the whole body.</summary>
    Main = 0,
    Head = 1,
}

/// <summary>A point from which the camera of a preview can show the figure.</summary>
public sealed record CameraPointContainer(CameraPointType CameraType, SceneObject CameraPoint);

public enum AnimationType
{
    Idle = 0,
    Bow = 1,
    Stand = 2,
}

/// <summary>A figure that a screen shows as a preview, with a camera of its own.</summary>
public interface IMannequin
{
    Camera? MannequinCamera { get; }

    /// <summary>Turning speed after the last input, as a share of the full speed, over the seconds since then.</summary>
    Curve HorizontalSpeedCurve { get; }

    Curve ResetSpeedCurve { get; }

    bool BlockRotation { get; set; }

    void Init();

    /// <param name="speed">Angle to turn by, in degrees.</param>
    void RotateMannequin(float speed);

    void SetMannequinRotation(Quaternion angle);

    void SetCameraPoint(CameraPointType type);
}

/// <summary>The base of all previews. They can't be turned before <see cref="Init"/>.</summary>
public class Mannequin : Component, IMannequin
{
    private static readonly int idle = AnimatorGraph.Id("idle");

    public Animator? MannequinAnimator { get; set; }

    /// <summary>The part of the figure that can be turned. By default, it is that of the animator.</summary>
    public Transform? MannequinTransform { get; set; }

    public IReadOnlyList<CameraPointContainer> CameraPoints { get; set; } = [];

    public Camera? MannequinCamera { get; set; }

    public Curve HorizontalSpeedCurve { get; set; } = Curve.Linear((0, 0), (1, 1));

    public Curve ResetSpeedCurve { get; set; } = Curve.Linear((0, 0), (1, 1));

    public bool BlockRotation { get; set; }

    protected bool Inited { get; private set; }

    public virtual void Init()
    {
        MannequinTransform ??= MannequinAnimator?.Transform;
        Inited = true;
    }

    public void RotateMannequin(float speed)
    {
        if (Inited && !BlockRotation && MannequinTransform is { } turned)
            turned.LocalRotation *= Maths.Yaw(speed);
    }

    public void SetMannequinRotation(Quaternion angle)
    {
        if (Inited && MannequinTransform is { } turned)
            turned.Rotation = angle;
    }

    public void SetCameraPoint(CameraPointType type)
    {
        if (MannequinCamera is { } camera && GetCameraPoint(type) is { } point)
            camera.Transform.SetPose(point.Transform.Position, point.Transform.Rotation);
    }

    public SceneObject? GetCameraPoint(CameraPointType type) => CameraPoints.FirstOrDefault(row => row.CameraType == type)?.CameraPoint;

    public void SetAnimation(AnimationType type) => SetAnimation(idle, (int)type);

    public void SetAnimation(int hash, float val) => MannequinAnimator?.SetFloat(hash, val);

    public void SetAnimationTrigger(int hash) => MannequinAnimator?.SetTrigger(hash);

    public void SetCameraStatus(bool active)
    {
        if (MannequinCamera is { } camera)
            camera.Enabled = active;
    }
}

/// <summary>A preview whose camera is set by the screen.</summary>
public interface IPetMannequin : IMannequin
{
    void SetCamera(Camera camera);
}

public sealed class PetMannequin : Mannequin, IPetMannequin
{
    public void SetCamera(Camera camera) => MannequinCamera = camera;
}
