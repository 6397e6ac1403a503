namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>When a behaviour moves the camera.</summary>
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
