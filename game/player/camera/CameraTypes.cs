namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Whether a camera behaviour moves the camera every frame or every physics step.</summary>
public enum UpdateLoop
{
    FrameLoop = 0,
    PhysicsLoop = 1,
}

public enum CameraEffectType
{
    None = 0,
    Shake = 100,
    Drunk = 200,
}
